import { createStore } from '../../basics/store'
import { log, logError } from '../log'
import { storeEverything } from './page-life'

/** Stores all unsaved work, activates the new version and reloads the page. */
type TakeNewVersion = () => Promise<void>

/** Set when a newer version has been downloaded. It waits until the user accepts it or closes every page. */
export const waitingVersion = createStore<TakeNewVersion | null>(null)

/** Installs the service worker, so that the application starts without a connection. */
export async function installServiceWorker(): Promise<void> {
  if (!import.meta.env.PROD || !navigator.serviceWorker) return
  try {
    const registration = await navigator.serviceWorker.register(
      `${import.meta.env.BASE_URL}service-worker.js`,
    )
    const showWaitingVersion = (worker: ServiceWorker) =>
      waitingVersion.setState(() => () => activateVersion(worker), true)
    const watchInstallation = () => {
      const arriving = registration.installing
      arriving?.addEventListener('statechange', () => {
        if (arriving.state === 'installed' && navigator.serviceWorker.controller) showWaitingVersion(arriving)
      })
    }
    if (registration.waiting) showWaitingVersion(registration.waiting)
    watchInstallation() // the browser may already have started an update
    registration.addEventListener('updatefound', watchInstallation)
    const lookForNewVersion = () => {
      if (document.visibilityState === 'visible') registration.update().catch(() => {}) // offline
    }
    document.addEventListener('visibilitychange', lookForNewVersion)
    if (registration.active) lookForNewVersion() // the browser itself checks only now and then
  } catch (error) {
    logError('The application cannot be kept for use without a connection: ', error)
  }
}

async function activateVersion(worker: ServiceWorker): Promise<void> {
  await storeEverything()
  if (worker.state !== 'installed') return location.reload() // another tab has already activated it
  navigator.serviceWorker.addEventListener('controllerchange', () => location.reload(), { once: true })
  worker.postMessage('take-over')
  log('Changing to the new version.')
}
