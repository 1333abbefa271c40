/** Every address of the application, by the name of its page. */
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
  /** Fills the ":id" of a path. */
  readonly id?: string
  readonly query?: Readonly<Record<string, string | undefined>>
  /** Handed over in memory: gone after a reload. */
  readonly extra?: unknown
}

/** What the router must be able to do. `state` stays with the entry in the browser's history. */
interface Navigator {
  go(location: string, options: { replace: boolean; state?: unknown }): void
  back(pages: number): void
  canGoBack(pages: number): boolean
  location(): { readonly pathname: string; readonly search: string; readonly state?: unknown }
}

let navigator: Navigator | null = null

/** Objects handed over with a page, by a number in its history entry: "back" finds the right one again. */
const handedOver = new Map<number, unknown>()
const handoversKept = 8
// After a reload old entries must not meet new objects.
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

/** Goes to a page in place of the present one. */
export function goToLocation(path: string): void {
  const { below } = entryState()
  connected().go(path, { replace: true, ...(below && { state: { below } }) })
}

/** What stays with an entry in the browser's history. */
interface EntryState {
  readonly handover?: number
  /** The page that it was opened over. */
  readonly below?: string
}

const entryState = () => (connected().location().state ?? {}) as EntryState

/** Closes pages down to one that lies right below, so that "back" does not lead to it again. */
export function returnToLocation(path: string): void {
  if (entryState().below !== path || !closePages(1)) goToLocation(path)
}

/** Opens a page over the present one: "back" returns here. */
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

/** Closes the page; where there is nothing below it, goes to the designers' home. */
export function closePage(): void {
  if (!closePages(1)) goToLocation(routePaths['/designers'])
}

/** Closes pages that lie over each other. False when there is nothing below them: then they stay. */
export function closePages(count: number): boolean {
  if (!connected().canGoBack(count)) return false
  connected().back(count)
  return true
}

export function routeQueryParameters(): URLSearchParams {
  return new URLSearchParams(connected().location().search)
}

/** The object that was handed over with this page. Gone after a reload. */
export function routeExtra<T>(): T | undefined {
  return handedOver.get(entryState().handover ?? 0) as T | undefined
}
