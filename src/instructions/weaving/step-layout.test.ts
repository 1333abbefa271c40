/*
 * Checks how the height of a step grows when its label wraps beside a single line of beads.
 */
import { expect, test } from 'vitest'
import { chartOf, letterPiece } from '../word-chart/letter-chart.fixture'
import { cardHeading, heightOfStep } from './step-layout'

const display = { classicReadingMode: true, stepSize: 0, pickupGrouping: false }

// Ten letters of 9.5 px fit into 95 px. Two lines give 36 + 2 * 17.6 = 71.2, rounded up to 72,
// which exceeds the 44 px of one bead line.
test.each([
  ['an arrow and one word', 'R1', 54],
  ['a heading of two lines beside them', 'Row 4 · Corner &', 72],
  ['a heading of three', 'Row 2 - Increasing slowly', 89],
])('a step has room for %s', (_, label, height) => {
  const [step] = chartOf(letterPiece('AAB'))
  const room = { width: 280, textSize: 28, headingWidth: 95, heading: cardHeading }
  expect(heightOfStep({ ...step, label }, room, display)).toBe(height)
})
