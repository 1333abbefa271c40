/*
 * Describes three touch modes as Tool objects that keep no state: isOn reads the mode's store
 * whenever it is asked. The two that need a touch bring their own stroke, while huefind needs a
 * panel and names the eyedropper as its parent.
 */
import {
  eyeDropperModeProvider,
  fillModeProvider,
  huefindModeProvider,
  setHuefindMode,
} from '../state/tool-modes'
import { fillStroke } from '../view/fill-stroke'
import { pickStroke } from '../view/pick-stroke'
import type { Tool } from './tool'

export const eyeDropper: Tool = {
  isOn: eyeDropperModeProvider.getState,
  turnOff: () => setHuefindMode(false),
  needs: ['touch'],
  stroke: pickStroke,
}

/** Finds beads that are similar to the touched one. */
export const huefind: Tool = {
  isOn: huefindModeProvider.getState,
  turnOff: () => setHuefindMode(false),
  needs: ['panel'],
  parent: 'eyeDropper',
}

export const fill: Tool = {
  isOn: fillModeProvider.getState,
  turnOff: () => fillModeProvider.setState(false),
  needs: ['touch'],
  stroke: fillStroke,
}
