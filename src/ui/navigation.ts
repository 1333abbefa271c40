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
  collectionDetail: '/collections/:id',
  threeJSViewer: '/threeJSViewer',
  admin: '/admin',
  '/designers': '/designers',
  designerProfile: '/designers/:id/profile',
} as const

export type RouteName = keyof typeof routePaths

export interface RouteTarget {
  /** Fills the ":id" of a path. */
  readonly id?: string
  readonly query?: Readonly<Record<string, string | undefined>>
  /** Handed over in memory: gone after a reload. */
  readonly extra?: unknown
}

/** What the router must be able to do. */
export interface Navigator {
  go(location: string, options: { replace: boolean }): void
  back(): void
  canGoBack(): boolean
  location(): { readonly pathname: string; readonly search: string }
}

let navigator: Navigator | null = null
let handedOver: unknown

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
  connected().go(path, { replace: true })
}

/** Opens a page over the present one: "back" returns here. */
export function pushNamedRoute(name: RouteName, target: RouteTarget = {}): void {
  handedOver = target.extra
  connected().go(routeLocation(name, target), { replace: false })
}

export function goHomeReplacing(query: RouteTarget['query'] = {}): void {
  goToLocation(routeLocation('home', { query }))
}

/** Closes the page; where there is nothing below it, goes to the designers' home. */
export function closePage(): void {
  if (connected().canGoBack()) connected().back()
  else goToLocation(routePaths['/designers'])
}

export function routeQueryParameters(): URLSearchParams {
  return new URLSearchParams(connected().location().search)
}

/** The object that came with the last `pushNamedRoute`. */
export function routeExtra<T>(): T | undefined {
  return handedOver as T | undefined
}
