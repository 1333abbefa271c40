import { changePageEntry } from './layers'

/*
 * A page that somebody comes back to looks as they left it: an open tab, a filter. That stays with the page's own entry
 * in the browser's history, so that the same page opened anew begins from the start.
 */

interface HistoryEntry {
  readonly key?: string
  readonly remembered?: Readonly<Record<string, unknown>>
}

const entry = (): HistoryEntry => window.history.state ?? {}

export const rememberedOnPage = <Value>(name: string, otherwise: Value): Value =>
  (entry().remembered?.[name] as Value | undefined) ?? otherwise

export function rememberOnPage(name: string, value: unknown): void {
  changePageEntry({ remembered: { ...entry().remembered, [name]: value } })
}

/** Identifies the page's entry in the browser's history: the same after "back", another when it is opened anew. */
export const pageVisit = () => entry().key ?? 'first'
