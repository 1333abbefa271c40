/** The path of every page, by name. */
export const routePaths = {
  root: '/',
  updateApp: '/updateApp',
  onboarding: '/onboarding',
  inventory: '/inventory',
  corvelBeads: '/corvel-beads',
  designPicker: '/design-picker',
  preview3d: '/preview3d',
  designerDesigns: '/designer/:id',
  '/delete-account': '/delete-account',
  sharingContacts: '/sharing-contacts',
  home: '/home',
  settings: '/home/settings',
  profile: '/home/settings/profile',
  collectionDetail: '/collections/:id',
  threeJSViewer: '/threeJSViewer',
  aiProductEditor: '/product-picture',
  admin: '/admin',
  '/designers': '/designers',
  designerProfile: '/designers/:id/profile',
} as const

export type RouteName = keyof typeof routePaths

interface RouteTarget {
  /** Replaces ":id" in the path. */
  readonly id?: string
  readonly query?: Readonly<Record<string, string | undefined>>
  /** Passed to the page in memory, so it is lost on reload. */
  readonly extra?: unknown
}

/** What the router must provide. `state` is stored in the browser's history entry. */
interface Navigator {
  go(location: string, options: { replace: boolean; state?: unknown }): void
  back(pages: number): void
  canGoBack(pages: number): boolean
  location(): { readonly pathname: string; readonly search: string; readonly state?: unknown }
}

let navigator: Navigator | null = null

/**
 * Objects that were passed to pages. The history entry of a page stores the number of its object, so "back" finds it.
 */
const handedOver = new Map<number, unknown>()
const handoversKept = 8
// Starts with the time, so that entries from before a reload never match a new object.
let lastHandover = Date.now()

export function connectNavigator(connected: Navigator): void {
  navigator = connected
}

function connected(): Navigator {
  if (!navigator) throw new Error('The router has not started yet.')
  return navigator
}

export function routeLocation(name: RouteName, { id, query = {} }: RouteTarget = {}): string {
  const path = routePaths[name].replace(':id', encodeURIComponent(id ?? ''))
  const given = Object.entries(query).filter((entry): entry is [string, string] => entry[1] !== undefined)
  return given.length > 0 ? `${path}?${new URLSearchParams(given)}` : path
}

/** Navigates to a page. It replaces the current one in the history. */
export function goToLocation(path: string): void {
  const { below } = entryState()
  connected().go(path, { replace: true, ...(below && { state: { below } }) })
}

/** The state of an entry in the browser's history. */
interface EntryState {
  readonly handover?: number
  /** The path of the page from which this one was opened. */
  readonly below?: string
}

const entryState = () => (connected().location().state ?? {}) as EntryState

/** Goes back if the previous page has this path, so that it is not in the history twice. Else navigates to it. */
export function returnToLocation(path: string): void {
  if (entryState().below !== path || !closePages(1)) goToLocation(path)
}

/** Opens a page on top of the current one: "back" returns here. */
export function pushNamedRoute(name: RouteName, target: RouteTarget = {}): void {
  const below = connected().location().pathname
  const state = { below, ...handOver(target.extra) }
  connected().go(routeLocation(name, target), { replace: false, state })
}

function handOver(extra: unknown): Pick<EntryState, 'handover'> {
  if (extra === undefined) return {}
  lastHandover += 1
  handedOver.set(lastHandover, extra)
  for (const old of handedOver.keys()) if (old <= lastHandover - handoversKept) handedOver.delete(old)
  return { handover: lastHandover }
}

export function goHomeReplacing(query: RouteTarget['query'] = {}): void {
  goToLocation(routeLocation('home', { query }))
}

export function isOnPage(name: RouteName): boolean {
  return connected().location().pathname === routePaths[name]
}

/** Goes back to the previous page, or to the designers page if there is none. */
export function closePage(): void {
  if (!closePages(1)) goToLocation(routePaths['/designers'])
}

/** Goes back by some pages. Returns false and does nothing when the history is too short. */
export function closePages(count: number): boolean {
  if (!connected().canGoBack(count)) return false
  connected().back(count)
  return true
}

export function routeQueryParameters(): URLSearchParams {
  return new URLSearchParams(connected().location().search)
}

/** The object that was passed to this page. Undefined after a reload. */
export function routeExtra<T>(): T | undefined {
  return handedOver.get(entryState().handover ?? 0) as T | undefined
}
