import { createStore } from '../../basics/store'
import { claimForThisTab } from '../../platform/storage/one-tab-at-a-time'

/** Whether another tab keeps the session, so that nothing done here outlives the page. */
export const isKeptElsewhere = createStore(false)

/** A page that is loaded again waits until its old self has let go. In milliseconds. */
const timeoutMs = 1000

let answer: Promise<boolean> | undefined
type Successor = () => unknown
const successors: Successor[] = []

/** Of several tabs, the first that has something to keep keeps its session; after it, whoever is left. */
export function keepsSession(): Promise<boolean> {
  answer ??= askForSession()
  return answer
}

async function askForSession(): Promise<boolean> {
  const claim = claimForThisTab('orvane-editor').then(() => true)
  const isOurs = await Promise.race([
    claim,
    new Promise<boolean>((resolve) => setTimeout(resolve, timeoutMs)),
  ])
  if (isOurs) return true
  isKeptElsewhere.setState(true)
  void claim.then(takeOver)
  return false
}

async function takeOver(): Promise<void> {
  for (const successor of successors) await successor()
  answer = Promise.resolve(true)
  isKeptElsewhere.setState(false)
}

/** Runs when the tab that kept the session is gone and this one will keep it from now on. */
export function onSessionTakenOver(successor: Successor): void {
  successors.push(successor)
}
