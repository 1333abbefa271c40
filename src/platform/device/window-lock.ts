/** Callbacks of a window for something that only one window may have at a time. */
interface Holder {
  /** True while the user works with it. Another window then gets it only if the user insists. */
  readonly isInUse: () => boolean
  /** Stores the work, so that the next window can continue it. */
  readonly store: () => Promise<unknown>
  /**
   * Called when another window has taken the lock. `wasSuspended` is true when this window did not answer, so that it
   * could not store anything before.
   */
  readonly lost: (wasSuspended: boolean) => unknown
}

interface WindowLock {
  readonly isHeld: () => boolean
  /**
   * Returns true when this window has the lock. False while it is in use in another window, unless the user insists.
   */
  readonly take: (insists: boolean) => Promise<boolean>
}

type Question = 'may I?' | 'I must'
type Answer = 'busy' | 'storing'

/** A window that has not answered within this time is suspended. */
const answerTimeoutMs = 1000
const storingTimeoutMs = 10_000

/** Without the browser's lock manager, for example at an address without https, every window counts as the holder. */
export function windowLock(name: string, holder: Holder): WindowLock {
  const locks = globalThis.navigator?.locks
  if (!locks) return { isHeld: () => true, take: async () => true }

  const otherWindows = new BroadcastChannel(name)
  let receiveAnswer = (_: Answer) => {}
  /** Set while this window has the lock. */
  let release: (() => void) | null = null

  otherWindows.onmessage = ({ data }: MessageEvent<Question | Answer>) => {
    if (data === 'busy' || data === 'storing') receiveAnswer(data)
    else if (release) void handOver(data === 'I must')
  }

  async function handOver(insists: boolean): Promise<void> {
    if (holder.isInUse() && !insists) return otherWindows.postMessage('busy')
    otherWindows.postMessage('storing')
    await holder.store()
    const releaseNow = release
    release = null
    if (!releaseNow) return
    await holder.lost(false)
    releaseNow()
  }

  const request = (options: LockOptions) =>
    new Promise<'granted'>((resolve, reject) => {
      let ownRelease: (() => void) | undefined
      const hold = () =>
        new Promise<void>((resolveLock) => {
          ownRelease = release = resolveLock
          resolve('granted')
        })
      locks.request(name, options, hold).catch((error) => {
        const isStolen = ownRelease !== undefined && ownRelease === release
        if (isStolen) {
          release = null
          void holder.lost(true)
        }
        reject(error)
      })
    })

  async function take(insists: boolean): Promise<boolean> {
    if (release) return true
    const waiting = new AbortController()
    // Waits for the lock itself too, because a window that is closed or reloaded releases it without an answer.
    const granted = request({ signal: waiting.signal }).catch(() => 'refused' as const)
    const answered = new Promise<Answer>((resolve) => (receiveAnswer = resolve))
    otherWindows.postMessage(insists ? 'I must' : 'may I?')

    let answer = await Promise.race([granted, answered, silence(answerTimeoutMs)])
    if (answer === 'storing') answer = await Promise.race([granted, silence(storingTimeoutMs)])
    waiting.abort() // has no effect on a lock that was already granted
    if (!release && answer !== 'busy') await request({ steal: true })
    return release !== null
  }

  let lastTake: Promise<unknown> = Promise.resolve()
  return {
    isHeld: () => release !== null,
    take(insists) {
      const taken = lastTake.then(() => take(insists))
      lastTake = taken.catch(() => {})
      return taken
    },
  }
}

const silence = (timeoutMs: number) =>
  new Promise<'silence'>((resolve) => setTimeout(resolve, timeoutMs, 'silence'))
