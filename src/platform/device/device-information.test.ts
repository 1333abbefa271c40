/*
 * Checks the browser and system names that currentDeviceModel finds in typical user agents, and
 * null for an empty one.
 */
import { expect, test } from 'vitest'
import { currentDeviceModel } from './device-information'

const chrome = 'Mozilla/5.0 (Linux; Android 10; K) AppleWebKit/537.36 (KHTML, like Gecko) Chrome/140.0.0.0'

// The Edge row also contains Chrome and Safari, and Android rows contain Linux, so they depend on
// the pattern order.
test.each([
  ['Chrome on Android', `${chrome} Mobile Safari/537.36`],
  ['Edge on Android', `${chrome} Mobile Safari/537.36 EdgA/140.0.0.0`],
  [
    'Safari on iPhone',
    'Mozilla/5.0 (iPhone; CPU iPhone OS 18_5 like Mac OS X) AppleWebKit/605.1.15 (KHTML, like Gecko) Version/18.5 Mobile/15E148 Safari/604.1',
  ],
  ['Firefox on Windows', 'Mozilla/5.0 (Windows NT 10.0; Win64; x64; rv:140.0) Gecko/20100101 Firefox/140.0'],
  [null, ''],
])('recognises %s', (name, userAgent) => {
  expect(currentDeviceModel(userAgent)).toBe(name)
})
