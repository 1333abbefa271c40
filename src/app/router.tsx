/*
 * Builds the router and guards every navigation with one loader on a parent route, which asks
 * routerRedirect whether to continue. The same loader runs again when the session changes or the
 * remote values arrive, so a sign-out or a required update moves the user without a tap. Pages are
 * lazy components inside RoutedPage, which handles their language, announcement and fade. The
 * first page or the error page removes the splash screen.
 */
import { Box } from '@mui/material'
import { type ComponentType, lazy, type ReactNode, Suspense, useEffect, useState } from 'react'
import {
  createBrowserRouter,
  Outlet,
  type RouteObject,
  replace,
  ScrollRestoration,
  useLocation,
  useRouteError,
} from 'react-router'
import { authSession, startAuthSession } from '../account/sign-in/auth-session'
import { isOnboardingComplete } from '../onboarding/one-time-flags'
import { cloud } from '../platform/cloud/current-cloud'
import { isSignedIn } from '../platform/cloud/session'
import { isMissingScript } from '../platform/device/missing-scripts'
import { reloadPage } from '../platform/device/page-life'
import { log } from '../platform/log'
import { ownerChangeCount } from '../platform/storage/own-entries'
import { isCurrentUserAdmin } from '../services/administrators'
import { remoteConfigFetch, remoteValuesFetched } from '../services/remote-config'
import { checkAppVersion } from '../services/version-check'
import { appLocale, translateKey } from '../ui/language/language'
import { followHistory, leavePage, useShownPage } from '../ui/layers'
import { closeAllDialogs } from '../ui/messages/dialogs'
import { connectNavigator, type RouteName, routePaths } from '../ui/navigation'
import { useStore } from '../ui/use-store'
import { usePageAnnouncement } from './page-announcement'
import { type RedirectHost, routerRedirect } from './redirect'
import { isSplashShown, releaseSplash } from './splash'
import { UnknownAddressPage } from './unknown-address-page'

type Page = () => Promise<ComponentType>

/** Each page is loaded when it is first opened. */
const pages: Readonly<Record<RouteName, Page>> = {
  root: async () => (await import('../account/sign-in/login-screen')).LoginScreen,
  updateApp: async () => (await import('../account/update-app-page')).UpdateAppPage,
  onboarding: async () => (await import('../onboarding/onboarding-screen')).OnboardingScreen,
  // The delay lets the picker's own script go first. A failed preload is ignored, because opening
  // the home page imports the editor again.
  designPicker: async () => {
    // The picked design opens in the editor, so the editor is loaded in advance.
    setTimeout(() => void import('../editor/screen/editor-page').catch(() => {}), 1000)
    return (await import('../library/picker/design-picker-screen')).DesignPickerScreen
  },
  designerDesigns: async () => (await import('../library/my-designs-screen')).MyDesignsScreen,
  preview3d: async () => (await import('../preview3d/projected-preview-screen')).ProjectedPreviewScreen,
  threeJSViewer: async () => (await import('../preview3d/viewer-3d-screen')).Viewer3dScreen,
  aiProductEditor: async () =>
    (await import('../ai/product-editor/product-editor-screen')).ProductEditorScreen,
  home: async () => (await import('../editor/screen/editor-page')).EditorPage,
  inventory: async () => (await import('../inventory/inventory-screen')).InventoryScreen,
  settings: async () => (await import('./settings-screen')).SettingsScreen,
  profile: async () => (await import('../account/profile/profile-screen')).ProfileScreen,
  '/delete-account': async () =>
    (await import('../account/profile/delete-account-screen')).DeleteAccountScreen,
  designerProfile: async () => (await import('../community/designers/designer-screen')).DesignerScreen,
  collectionDetail: async () => (await import('../community/collections/collection-screen')).CollectionScreen,
  corvelBeads: async () => (await import('../community/showcase/showcase-screen')).ShowcaseScreen,
  sharingContacts: async () => (await import('../community/sharing/contacts-screen')).SharingContactsScreen,
  admin: async () => (await import('../community/admin/admin-screen')).AdminScreen,
  '/designers': async () => (await import('../community/home/designers-home-screen')).DesignersHomeScreen,
}

/**
 * One object serves all navigations, because signOutReason has to survive from the navigation that
 * signs out to the one that shows the login page. cloud() is called inside the functions, so it is
 * not needed when the module loads.
 */
const redirectHost: RedirectHost = {
  isSignedIn,
  hasSessionEnded: () => cloud().accounts.hasEnded(),
  isAdministrator: isCurrentUserAdmin,
  isOnboardingComplete: async () => isOnboardingComplete(),
  needsUpdate: checkAppVersion,
  signOut: () => cloud().accounts.signOut(),
  signOutReason: null,
}

/** The path of the application on its host: "/", or for example "/beads/". */
const basename = import.meta.env.BASE_URL
/** A page's path without the path of the application. */
const pathInApplication = (pathname: string) => pathname.slice(basename.length - 1)

export function startRouter() {
  // Closes dialogs when the user leaves their page with the browser's buttons.
  followHistory({ shownKey: () => router.state.location.key, onBrowserNavigation: closeAllDialogs })
  const routes: RouteObject[] = [
    {
      loader: async ({ request }) => {
        const target = new URL(request.url)
        // Redirect rules know paths without the basename. With "/beads/", which has 7 characters,
        // slice(6) turns "/beads/home" into "/home"; with "/", slice(0) changes nothing.
        target.pathname = pathInApplication(target.pathname)
        const instead = await routerRedirect(target, redirectHost)
        // Replaces the history entry, so the Back button does not lead to the refused address
        // again.
        if (instead !== null) throw replace(instead)
        return null
      },
      // The parent route stays matched when the user moves between pages, and by default the
      // router may then skip its loader. Without this line the guard would miss such navigations.
      shouldRevalidate: () => true,
      HydrateFallback: () => null,
      element: (
        <>
          <Outlet />
          <ScrollRestoration />
        </>
      ),
      errorElement: <RoutingErrorPage />,
      children: [
        ...Object.entries(routePaths).map(([name, path]) => ({
          path,
          element: <RoutedPage name={name as RouteName} page={pageView(name as RouteName)} />,
        })),
        { path: '*', element: <RoutedPage name="unknown" page={UnknownAddressPage} /> },
      ],
    },
  ]
  // shownKey above reads this constant, so it must not be called before this statement has
  // finished: until then the access throws.
  const router = createBrowserRouter(routes, { basename })

  connectNavigator({
    go: (location, options) => leavePage(0, () => void router.navigate(location, options)),
    back: (pages) => leavePage(pages),
    // React Router numbers its entries in history.state.idx. At idx 2 the user can go back 2 pages
    // but not 3; an entry without a number counts as 0.
    canGoBack: (pages) => (window.history.state?.idx ?? 0) >= pages,
    location: () => {
      const { location } = router.state
      return { ...location, pathname: pathInApplication(location.pathname) }
    },
  })
  startAuthSession()
  // Revalidating runs the loader for the current address. This is what takes the user to the login
  // page after a sign-out and away from it after a sign-in.
  authSession.subscribe(() => void router.revalidate())
  void remoteConfigFetch().then(() => router.revalidate()) // they may require an update
  return router
}

/**
 * Called once per route while the routes are built. A lazy component created during rendering
 * would be a new type each time, and React would discard the page's state.
 */
const pageView = (name: RouteName): ComponentType => lazy(async () => ({ default: await pages[name]() }))

/** Renders the page again when the language or the remote values change. Its state is kept. */
function RoutedPage({ name, page: PageView }: { name: RouteName | 'unknown'; page: ComponentType }) {
  useStore(appLocale)
  useStore(remoteValuesFetched)
  useShownPage(useLocation().key)
  usePageAnnouncement()
  // The count is part of the key below, so "home 0" becomes "home 1" when it changes, and the page
  // is mounted anew without the state it held before.
  const ownerChanges = useStore(ownerChangeCount)
  return (
    <Suspense fallback={null}>
      <FadingIn key={`${name} ${ownerChanges}`}>
        <PageView />
        <ReleaseSplash />
      </FadingIn>
    </Suspense>
  )
}

/** Every page fades in except the first, which is already there when the splash screen goes. */
function FadingIn({ children }: { children: ReactNode }) {
  // Kept from the first rendering, because ReleaseSplash removes the splash screen soon after.
  // Reading it again later would make the first page fade in at its next rendering.
  const [isFirst] = useState(isSplashShown)
  return <Box sx={isFirst ? undefined : fadeIn}>{children}</Box>
}

const fadeIn = { animation: 'page-appears 300ms', '@keyframes page-appears': { from: { opacity: 0 } } }

/** Rendered beside the page, so that its effect runs when the page has been loaded. */
function ReleaseSplash() {
  useEffect(releaseSplash, [])
  return null
}

/**
 * Replaces the layout when the loader or a page throws. The link to the start is a plain anchor,
 * so it loads the whole application again instead of using the router.
 */
function RoutingErrorPage() {
  const error = useRouteError()
  // The failed page has not mounted its ReleaseSplash, so the splash screen would otherwise stay.
  useEffect(releaseSplash, [])
  const isMissing = isMissingScript(error)
  // Error responses of the router are not Errors but carry a statusText; anything else is turned
  // into a string.
  const text =
    error instanceof Error ? error.message : ((error as { statusText?: string }).statusText ?? String(error))
  log(`Routing error: ${text}`)
  return (
    <main style={{ display: 'grid', placeContent: 'center', gap: 24, minHeight: '100dvh', padding: 24 }}>
      {isMissing ? translateKey('app.part_not_loaded') : `Routing Error: ${text}`}
      {isMissing && (
        <button type="button" onClick={reloadPage}>
          {translateKey('app.load_anew')}
        </button>
      )}
      <a href={basename}>{translateKey('app.to_start')}</a>
    </main>
  )
}
