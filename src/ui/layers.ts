import { useEffectEvent, useLayoutEffect } from 'react'
import { flushSync } from 'react-dom'

/*
 * Dialogs, menus and sheets are layers above a page: "back" closes the top layer instead of the page. To make that
 * possible, an opening layer adds an entry to the browser's history, with the address and state of its page. A closing
 * layer leaves its entry there, because going back would race with the next navigation. The next layer reuses the
 * entry, and "back" skips it when no layer is open.
 */

/** The state of an entry in the browser's history. All entries of a page are equal except for `layer`. */
interface HistoryEntry {
  /** The router's number of the page in the history. */
  readonly idx?: number
  /** The router's key for the page. */
  readonly key?: string
  /** Missing in the page's own entry. The entries of layers are numbered from 1. */
  readonly layer?: number
}

const entryNow = (): HistoryEntry => window.history.state ?? {}
const layerOf = ({ layer = 0 }: HistoryEntry) => layer

/** The current entry as this module last saw it. When a popstate event arrives, it is still the previous entry. */
let lastEntry: HistoryEntry = {}

/** Changes the history state of the current page. */
export function changePageEntry(changes: object): void {
  lastEntry = { ...entryNow(), ...changes }
  window.history.replaceState(lastEntry, '')
}

/** The functions that close the open layers. The top layer is last. */
const openLayers: (() => void)[] = []

/** While the layer is open, "back" calls `close` instead of leaving the page. `close` may keep the layer open. */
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

/** True while the application navigates: an entry that a layer adds now would end up between the two pages. */
let isLeavingPage = false

function addMissingEntries(): void {
  if (isLeavingPage) return
  while (layerOf(entryNow()) < openLayers.length) {
    lastEntry = { ...entryNow(), layer: layerOf(entryNow()) + 1 }
    window.history.pushState(lastEntry, '')
  }
}

/** Called by the component that renders all pages. Layers then belong to the page with this key. */
export function useShownPage(key: string): void {
  // biome-ignore lint/correctness/useExhaustiveDependencies: each page is a new place for entries.
  useLayoutEffect(() => {
    isLeavingPage = false
    addMissingEntries()
  }, [key])
}

interface Pages {
  /** The router's key for the current page. */
  readonly shownKey: () => string
  /** Called when the user has navigated with the browser's back or forward button. */
  readonly onBrowserNavigation: () => void
}

/** Must be called before the router starts, because it hides steps between the entries of one page from the router. */
export function followHistory({ shownKey, onBrowserNavigation }: Pages): void {
  // After a reload, entries of the lost layers may be below this one, or not: a browser that reloads while a layer opens
  // writes that layer's number into the page's only entry. So this entry counts as the page's own.
  changePageEntry({ layer: 0 })
  const onPopState = (event: PopStateEvent) => {
    const isSamePage = (entryNow().key ?? 'default') === shownKey()
    const isBack = layerOf(entryNow()) <= layerOf(lastEntry) // equal for entries from before a reload
    if (isSamePage) {
      event.stopImmediatePropagation()
      changePageEntry({ ...lastEntry, layer: layerOf(entryNow()) })
    } else {
      lastEntry = entryNow()
    }
    if (finishStepBack) {
      finishStepBack()
    } else if (!isSamePage) {
      isLeavingPage = false // the user navigated before the application did
      onBrowserNavigation()
    } else if (isBack) {
      closeTopLayer()
    }
  }
  window.addEventListener('popstate', onPopState, { capture: true })
}

function closeTopLayer(): void {
  const close = openLayers.at(-1)
  if (close) {
    flushSync(close)
    addMissingEntries() // the layer stayed open and needs a new entry
  } else {
    window.history.back()
  }
}

/** Set while the application itself goes back. Called when the browser has arrived. */
let finishStepBack: (() => void) | null = null

function stepBack(entries: number): Promise<void> | undefined {
  if (entries === 0) return
  return new Promise((resolve) => {
    finishStepBack = () => {
      finishStepBack = null
      resolve()
    }
    window.history.go(-entries)
  })
}

/** Going through the history is asynchronous, so each step waits for the previous one. */
let lastStep: Promise<void> = Promise.resolve()

/**
 * Navigates to another page: back by some pages, or forward to the one that `openPage` opens. It first goes back over
 * the entries of layers, so that each page in the history has exactly one entry.
 */
export function leavePage(pagesBack: number, openPage?: () => void): void {
  isLeavingPage = true
  lastStep = lastStep.then(async () => {
    const target = (entryNow().idx ?? 0) - pagesBack
    await stepBack(layerOf(entryNow()) + pagesBack)
    // Entries from before a reload are not counted in `layer`.
    while (pagesBack > 0 && (entryNow().idx ?? target) > target) await stepBack(1)
    openPage?.()
  })
}
