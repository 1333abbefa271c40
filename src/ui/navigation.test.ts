import { expect, test } from 'vitest'
import { connectNavigator, pushNamedRoute, routeExtra, routeLocation } from './navigation'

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

test('each page finds its own object again on the way back', () => {
  const history: { state?: unknown }[] = [{}]
  connectNavigator({
    go: (_, { state }) => history.push({ state }),
    back: () => history.pop(),
    canGoBack: () => history.length > 1,
    location: () => ({ pathname: '/', search: '', state: history.at(-1)!.state }),
  })
  pushNamedRoute('preview3d', { extra: 'grid' })
  pushNamedRoute('settings')
  expect(routeExtra()).toBeUndefined()
  history.pop()
  expect(routeExtra()).toBe('grid')
})
