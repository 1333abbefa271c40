import { createStore } from '../../basics/store'
import { log, logError } from '../log'
import { storeEverything } from './page-life'

/** Changes to the new version. What is being worked on is stored before the page reloads. */
type TakeNewVersion = () => Promise<void>

/** There while a newer version has arrived. It waits until the user takes it or has closed every page. */
export const waitingVersion = createStore<TakeNewVersion | null>(null)

/** Keeps the application on the device, so that it starts without a connection. */
export async function keepApplicationOffline(): Promise<void> {
  if (!import.meta.env.PROD || !navigator.serviceWorker) return
  try {
    const registration = await navigator.serviceWorker.register(
      `${import.meta.env.BASE_URL}service-worker.js`,
    )
    const tell = (worker: ServiceWorker) => waitingVersion.setState(() => () => takeOver(worker), true)
    const awaitArrival = () => {
      const arriving = registration.installing
      arriving?.addEventListener('statechange', () => {
        if (arriving.state === 'installed' && navigator.serviceWorker.controller) tell(arriving)
      })
    }
    if (registration.waiting) tell(registration.waiting)
    awaitArrival() // the browser may have begun by itself
    registration.addEventListener('updatefound', awaitArrival)
    const lookForNewVersion = () => {
      if (document.visibilityState === 'visible') registration.update().catch(() => {}) // offline
    }
    document.addEventListener('visibilitychange', lookForNewVersion)
    if (registration.active) lookForNewVersion() // the browser itself takes its time
  } catch (error) {
    logError('The application cannot be kept for use without a connection: ', error)
  }
}

async function takeOver(worker: ServiceWorker): Promise<void> {
  await storeEverything()
  if (worker.state !== 'installed') return location.reload() // another tab has taken it already
  navigator.serviceWorker.addEventListener('controllerchange', () => location.reload(), { once: true })
  worker.postMessage('take-over')
  log('Changing to the new version.')
}
