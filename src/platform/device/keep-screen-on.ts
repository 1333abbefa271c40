import { log } from '../log'

/**
 * Keeps the screen on. Browsers release the lock when the page is hidden, so it is requested again afterwards. Returns
 * the function that ends it.
 */
export function keepScreenOn(): () => void {
  let isWanted = true
  let lock: WakeLockSentinel | undefined
  const ask = async () => {
    if (document.visibilityState !== 'visible' || !navigator.wakeLock) return
    try {
      const granted = await navigator.wakeLock.request('screen')
      if (isWanted) lock = granted
      else await granted.release()
    } catch (error) {
      log(`The screen may go dark: ${error}`)
    }
  }
  void ask()
  document.addEventListener('visibilitychange', ask)
  return () => {
    isWanted = false
    document.removeEventListener('visibilitychange', ask)
    void lock?.release()
  }
}
