/*
 * Checks how the state of the tracing photograph reacts to locking, stretching, seeing through the
 * beads and a change of photograph. The tests share one store, so a new one-byte photograph before
 * each test puts its fields back to their defaults. They then call the setters and read the store
 * or the grid opacity derived from it.
 */
import { beforeEach, expect, test } from 'vitest'
import { eyeDropperModeProvider, setEyeDropperMode, setHuefindMode } from './tool-modes'
import {
  clearTracingImage,
  effectiveGridOpacity,
  endPeek,
  setTracingImageFromBytes,
  setTracingImageLocked,
  stretchTracingImage,
  toggleGridOpacity,
  toggleTracingImage,
  tracingImageProvider,
} from './tracing-image'

const tracing = tracingImageProvider.getState

beforeEach(() => setTracingImageFromBytes(Uint8Array.of(1)))

test('who locks the photograph picks no more colours from it, unless beads are sought', () => {
  setEyeDropperMode(true)
  setTracingImageLocked(true)
  expect(eyeDropperModeProvider.getState()).toBe(false)
  setTracingImageLocked(false)
  setHuefindMode(true)
  setTracingImageLocked(true)
  expect(eyeDropperModeProvider.getState()).toBe(true)
  // The setup before each test resets only the photograph's store, so this mode would otherwise
  // stay on for later tests.
  setHuefindMode(false)
})

test('fingers stretch in the chosen direction only, and not without end', () => {
  stretchTracingImage(2)
  tracingImageProvider.setState({ stretchMode: 'vertical' })
  // Halving gives 0.5, 0.25 and then 0.125, which is raised to the lower limit of 0.2 and stays
  // there.
  for (let pinch = 0; pinch < 9; pinch++) stretchTracingImage(0.5)
  expect([tracing().stretchX, tracing().stretchY]).toEqual([1, 0.2])
})

test('beads are seen through only while there is a photograph to see, and until they get its colours', () => {
  toggleGridOpacity()
  const seen = () => effectiveGridOpacity(tracing())
  const opacities = [seen()]
  toggleTracingImage()
  opacities.push(seen())
  toggleTracingImage()
  endPeek()
  expect([...opacities, seen()]).toEqual([0.3, 1, 1])
  tracingImageProvider.setState({ gridOpacity: 0.5 })
  // Only an opacity of exactly 0.3 counts as a peek, so 0.5 stays.
  endPeek()
  expect(seen()).toBe(0.5)
})

test('another photograph comes as if nothing had been done to the one before', () => {
  tracingImageProvider.setState({ gridOpacity: 0.5 })
  toggleGridOpacity()
  expect(tracing().gridOpacity).toBe(1)
  toggleGridOpacity()
  clearTracingImage()
  setTracingImageFromBytes(Uint8Array.of(2))
  expect(tracing()).toMatchObject({
    isVisible: true,
    isLocked: false,
    opacity: 1,
    gridOpacity: 1,
    place: null,
  })
})
