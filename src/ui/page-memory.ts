import { changePageEntry } from './layers'

/*
 * Remembers the state of a page, such as an open tab or a filter, for when the user comes back to it. It is stored in
 * the page's entry in the browser's history, so a newly opened page starts without it.
 */

interface HistoryEntry {
  readonly key?: string
  readonly remembered?: Readonly<Record<string, unknown>>
}

const entry = (): HistoryEntry => window.history.state ?? {}

export const rememberedOnPage = <Value>(name: string, fallback: Value): Value =>
  (entry().remembered?.[name] as Value | undefined) ?? fallback

export function rememberOnPage(name: string, value: unknown): void {
  changePageEntry({ remembered: { ...entry().remembered, [name]: value } })
}

/** Identifies a visit to a page: the same after "back", different when the page is opened again. */
export const pageVisit = () => entry().key ?? 'first'
