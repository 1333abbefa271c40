/*
 * Checks how locations are built and how the entries of the history lead back, using an array in
 * place of the browser's history. The navigator is shared by the whole module, so a test must
 * connect its own before it navigates.
 */
import { expect, test } from 'vitest'
import {
  connectNavigator,
  goHomeReplacing,
  pushNamedRoute,
  returnToLocation,
  routeExtra,
  routeLocation,
} from './navigation'

test.each([
  [routeLocation('designerProfile', { id: 'a/b c' }), '/designers/a%2Fb%20c/profile'],
  [
    routeLocation('home', { query: { loadDesignId: 'x&y', skipRestore: undefined } }),
    '/home?loadDesignId=x%26y',
  ],
  [routeLocation('settings'), '/home/settings'],
])('%s', (location, expected) => {
  expect(location).toBe(expected)
})

/**
 * The last element is the current page. Replacing pops it before the push, so the length stays the
 * same.
 */
function browserHistory(start = '/') {
  const history: { pathname: string; state?: unknown }[] = [{ pathname: start }]
  connectNavigator({
    go: (location, { replace, state }) => {
      if (replace) history.pop()
      history.push({ pathname: location.split('?')[0], state })
    },
    back: () => history.pop(),
    canGoBack: () => history.length > 1,
    location: () => ({ search: '', state: null, ...history.at(-1)! }),
  })
  return history
}

test('the way back to the page below leaves no second one behind', () => {
  const history = browserHistory('/designers')
  pushNamedRoute('home', { query: { loadDesignId: 'rose' } })
  // Replacing keeps the entry's `below`, here '/designers'. That lets the next call go back, where
  // a plain replacement would leave '/designers' twice.
  goHomeReplacing()
  returnToLocation('/designers')
  expect(history.map(({ pathname }) => pathname)).toEqual(['/designers'])
})

test('each page finds its own object again on the way back', () => {
  const history = browserHistory()
  pushNamedRoute('preview3d', { extra: 'grid' })
  pushNamedRoute('settings')
  // Settings was pushed without an object, so its entry holds no number, while the entry below
  // keeps the one for 'grid'.
  expect(routeExtra()).toBeUndefined()
  history.pop()
  expect(routeExtra()).toBe('grid')
})
