import { useEffectEvent, useLayoutEffect } from 'react'
import { flushSync } from 'react-dom'

/*
 * Dialogs, menus and sheets are layers over a page: "back" closes the top one and leaves the page alone. For that, an
 * opening layer adds an entry to the browser's history, with the address and the state of its page. A closing layer
 * leaves its entry where it is, since a step back would race with whatever comes next: the next layer uses the entry
 * again, and "back" passes over it when no layer is open.
 */

/** What the browser's history keeps with an entry. All entries of a page agree, except for `layer`. */
interface HistoryEntry {
  /** Of the page, as its router names it. */
  readonly key?: string
  /** The page's own entry has none. Those of layers count from 1. */
  readonly layer?: number
}

const entryNow = (): HistoryEntry => window.history.state ?? {}
const layerOf = ({ layer = 0 }: HistoryEntry) => layer

/** The entry as it was last seen here. After a step it tells what was left. */
let lastEntry: HistoryEntry = {}

/** Changes what the history keeps with the page that is shown. */
export function changePageEntry(changes: object): void {
  lastEntry = { ...entryNow(), ...changes }
  window.history.replaceState(lastEntry, '')
}

/** What closes each open layer, the top one last. */
const openLayers: (() => void)[] = []

/** While it is open, "back" closes this layer instead of the page. It may also ask first, or stay. */
export function useLayer(close: () => void, isOpen = true): void {
  const closeNow = useEffectEvent(close)
  useLayoutEffect(() => {
    if (!isOpen) return
    const layer = () => closeNow()
    openLayers.push(layer)
    addMissingEntries()
    return () => void openLayers.splice(openLayers.indexOf(layer), 1)
  }, [isOpen])
}

/** While the application goes to another page, an entry added for a layer would lie between the two. */
let isLeavingPage = false

function addMissingEntries(): void {
  if (isLeavingPage) return
  while (layerOf(entryNow()) < openLayers.length) {
    lastEntry = { ...entryNow(), layer: layerOf(entryNow()) + 1 }
    window.history.pushState(lastEntry, '')
  }
}

/** For the view of all pages: from now on, layers lie over the page with this key. */
export function useShownPage(key: string): void {
  // biome-ignore lint/correctness/useExhaustiveDependencies: each page is a new place for entries.
  useLayoutEffect(() => {
    isLeavingPage = false
    addMissingEntries()
  }, [key])
}

interface Pages {
  /** The router's name for the page that is shown. */
  readonly shownKey: () => string
  /** The user, and not the application, went to another page through the browser's history. */
  readonly onBrowserLeft: () => void
}

/** Must come before the router, which never hears of steps between the entries of one page. */
export function followHistory({ shownKey, onBrowserLeft }: Pages): void {
  lastEntry = entryNow()
  const hearStep = (event: PopStateEvent) => {
    const isSamePage = (entryNow().key ?? 'default') === shownKey()
    const isBack = layerOf(entryNow()) < layerOf(lastEntry)
    if (isSamePage) {
      event.stopImmediatePropagation()
      changePageEntry({ ...lastEntry, layer: layerOf(entryNow()) })
    } else {
      lastEntry = entryNow()
    }
    if (arrive) {
      arrive()
    } else if (!isSamePage) {
      isLeavingPage = false // whatever page was on its way, the user has gone back
      onBrowserLeft()
    } else if (isBack) {
      closeTopLayer()
    }
  }
  window.addEventListener('popstate', hearStep, { capture: true })
}

function closeTopLayer(): void {
  const close = openLayers.at(-1)
  if (close) {
    flushSync(close)
    addMissingEntries() // it asks first, or stays
  } else {
    window.history.back()
  }
}

/** Ends the waiting for a step of the application's own. */
let arrive: (() => void) | null = null

function stepBack(entries: number): Promise<void> | undefined {
  if (entries === 0) return
  return new Promise((resolve) => {
    arrive = () => {
      arrive = null
      resolve()
    }
    window.history.go(-entries)
  })
}

/** Steps through the history take a moment. Each waits for the one before. */
let lastStep: Promise<void> = Promise.resolve()

/**
 * The application's own way to another page: back by so many pages, or on to the one that `openPage` opens. It first
 * steps back over the entries of layers, so that each page below has one entry.
 */
export function leavePage(pagesBack: number, openPage?: () => void): void {
  isLeavingPage = true
  lastStep = lastStep.then(() => stepBack(layerOf(entryNow()) + pagesBack)).then(openPage)
}
