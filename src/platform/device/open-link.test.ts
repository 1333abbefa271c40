/*
 * Checks which addresses isOpenableAddress accepts. URL parsing trims spaces and lowercases the
 * scheme, and rejects relative paths such as '/home'.
 */
import { expect, test } from 'vitest'
import { isOpenableAddress } from './open-link'

test.each([
  ['https://orvane.example/a?b=c', true],
  ['mailto:beads@orvane.example', true],
  ['javascript:alert(1)', false],
  [' JavaScript:alert(1)', false],
  ['data:text/html,<script>alert(1)</script>', false],
  ['/home', false],
  ['', false],
])('%j can be opened: %s', (address, expected) => {
  expect(isOpenableAddress(address)).toBe(expected)
})
