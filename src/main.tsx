/*
 * Renders the app or, when bootstrapping fails, the failure page with the details of that result;
 * after a good start, the remaining work waits for firstPageShown.
 */
import '@fontsource-variable/roboto'
import { createRoot } from 'react-dom/client'
import { bootstrapApp } from './app/bootstrap'
import { OrvaneApp } from './app/orvane-app'
import { firstPageShown } from './app/splash'
import { StartupFailureApp } from './app/startup-failure-app'

const started = await bootstrapApp()
createRoot(document.getElementById('root')!).render(
  started.ok ? <OrvaneApp /> : <StartupFailureApp {...started} />,
)
if (started.ok) {
  await firstPageShown
  const { finishStart } = await import('./app/finish-start')
  finishStart()
}
