import { useEffect, useEffectEvent } from 'react'
import { logError } from '../platform/log'

/**
 * Dialogs, menus and sheets lie over a page. Each open one is an entry of the browser's history, with the address and
 * the state of its page: "back" closes what lies on top, and leaves the page and what was done on it alone.
 */
type Layer = () => void

const layers: Layer[] = []

interface HistoryEntry {
  /** Of the page, as its router names it. */
  readonly key?: string
  /** How many layers lie over the page here. */
  readonly layer?: number
}

const entry = (): HistoryEntry => window.history.state ?? {}
const layersInHistory = () => entry().layer ?? 0

/** The page that is shown, by the router's name for it. Null until there is a router: then the history is not touched. */
let shownPage: (() => string) | null = null

/** While it is open, "back" closes this layer in place of the page. One that does not close then stays. */
export function useLayer(close: () => void, isOpen = true): void {
  const closeNow = useEffectEvent(close)
  useEffect(() => {
    if (!isOpen) return
    const layer = () => closeNow()
    layers.push(layer)
    settleSoon()
    return () => {
      layers.splice(layers.indexOf(layer), 1)
      settleSoon()
    }
  }, [isOpen])
}

const leaveListeners = new Set<() => void>()

/** Tells when the user, and not the application, went to another page through the browser's history. */
export function watchBrowserBack(listener: () => void): () => void {
  leaveListeners.add(listener)
  return () => leaveListeners.delete(listener)
}

/** Must come before the router: it never hears of steps between the layers of one page. */
export function followLayers(page: () => string): void {
  shownPage = page
  window.addEventListener('popstate', hearStep, { capture: true })
  window.addEventListener('beforeunload', letPageGo)
  settleSoon() // a page that was loaded again has lost its layers
}

/** Ends the waiting for a step of the application's own. */
let arrive: (() => void) | null = null

function hearStep(event: PopStateEvent): void {
  const isSamePage = (entry().key ?? 'default') === shownPage!()
  if (isSamePage) event.stopImmediatePropagation()
  if (arrive) arrive()
  else if (!isSamePage) for (const listener of leaveListeners) listener()
  else if (layersInHistory() < layers.length) layers.at(-1)!()
  settleSoon(slowFarewell)
}

/** A drawer glides out before it is gone. In milliseconds. */
const slowFarewell = 300

/** A busy phone takes its time, and a browser that refuses to go back says nothing. In milliseconds. */
const patience = 10_000

function stepBack(entries: number, go = () => window.history.go(-entries)): Promise<void> {
  if (entries === 0) return Promise.resolve()
  return new Promise((resolve) => {
    const timer = setTimeout(() => arrive?.(), patience)
    arrive = () => {
      arrive = null
      clearTimeout(timer)
      resolve()
    }
    go()
  })
}

/** Steps through the history take a moment. Each waits for the one before. */
let lastStep: Promise<void> = Promise.resolve()

function inTurn(step: () => Promise<void>): void {
  lastStep = lastStep
    .then(step)
    .catch(logStep)
    .finally(() => settleSoon())
}

const logStep = (error: unknown) => logError('The history could not follow: ', error)

let isLeaving = false

/** A step through the history would call back a page that is being left or loaded anew. A download leaves nothing. */
function letPageGo(): void {
  isLeaving = true
  setTimeout(() => {
    isLeaving = false
    settleSoon()
  }, patience)
}

let pagesOnTheWay = 0

/** Goes on to another page: no layer stays in the history between the two. */
export function leaveLayersFor(openPage: () => void | Promise<void>): void {
  if (!shownPage) return void openPage()
  inTurn(async () => {
    await stepBack(layersInHistory())
    pagesOnTheWay += 1
    // Whoever goes elsewhere meanwhile does not wait for a page that is slow to come.
    void Promise.resolve(openPage()).finally(() => {
      pagesOnTheWay -= 1
      settleSoon()
    })
  })
}

/** Goes back to a page that lies below this one. */
export function leaveLayersBack(pages: number, back: () => void): void {
  if (!shownPage) back()
  else
    inTurn(async () => {
      await stepBack(layersInHistory())
      await stepBack(pages, back)
    })
}

let timer: ReturnType<typeof setTimeout> | undefined

/** Where one dialog follows another, the history need not move. */
function settleSoon(wait = 0): void {
  if (!shownPage) return
  clearTimeout(timer)
  timer = setTimeout(() => {
    const isTime = pagesOnTheWay === 0 && !isLeaving
    if (isTime && layersInHistory() !== layers.length) inTurn(settle)
  }, wait)
}

/** Makes the history agree with what lies over the page. Meanwhile more may open or close. */
async function settle(): Promise<void> {
  if (pagesOnTheWay > 0 || isLeaving) return
  while (layersInHistory() > layers.length) {
    const before = layersInHistory()
    await stepBack(before - layers.length)
    const isRefused = layersInHistory() === before
    if (isRefused) window.history.replaceState({ ...window.history.state, layer: layers.length }, '')
  }
  for (let layer = layersInHistory() + 1; layer <= layers.length; layer++) {
    window.history.pushState({ ...window.history.state, layer }, '')
  }
}
