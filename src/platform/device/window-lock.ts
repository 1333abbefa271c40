/** Something that only one window of the application has at a time. */
interface Holder {
  /** Somebody is at work with it: another window gets it only when the user insists. */
  readonly isInUse: () => boolean
  /** Stores what the next window goes on from. */
  readonly store: () => Promise<unknown>
  /** Another window has it from now on. It was taken without a question from a window that slept. */
  readonly lost: (hasSlept: boolean) => unknown
}

interface WindowLock {
  readonly isHeld: () => boolean
  /** Whether this window has it now. False while it is in use elsewhere, unless the user insists. */
  readonly take: (insists: boolean) => Promise<boolean>
}

type Question = 'may I?' | 'I must'
type Answer = 'busy' | 'storing'

/** A window that has not answered by then is asleep. */
const answerTimeoutMs = 1000
const storingTimeoutMs = 10_000

/** Where the browser has no locks, as at an address without https, every window counts as the holder. */
export function windowLock(name: string, holder: Holder): WindowLock {
  const locks = globalThis.navigator?.locks
  if (!locks) return { isHeld: () => true, take: async () => true }

  const otherWindows = new BroadcastChannel(name)
  let hearAnswer = (_: Answer) => {}
  /** While this window has the lock. */
  let release: (() => void) | null = null

  otherWindows.onmessage = ({ data }: MessageEvent<Question | Answer>) => {
    if (data === 'busy' || data === 'storing') hearAnswer(data)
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
        new Promise<void>((letGo) => {
          ownRelease = release = letGo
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
    // A window that is closed or loaded again leaves the lock without a word.
    const granted = request({ signal: waiting.signal }).catch(() => 'refused' as const)
    const answered = new Promise<Answer>((resolve) => (hearAnswer = resolve))
    otherWindows.postMessage(insists ? 'I must' : 'may I?')

    let answer = await Promise.race([granted, answered, silence(answerTimeoutMs)])
    if (answer === 'storing') answer = await Promise.race([granted, silence(storingTimeoutMs)])
    waiting.abort() // a lock that was granted stays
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
