/*
 * Turns on one touch tool after another and checks that only the latest is still waiting. The
 * state carries over from step to step, so the order of the calls matters.
 */
import { expect, test } from 'vitest'
import { toggleMirrorAxisPick } from './mirror-state'
import { toggleRepeatTool } from './repeat-tool'
import {
  gridLocationOperationProvider,
  setEyeDropperMode,
  setFillMode,
  setSelectMode,
  tapToPasteMode,
} from './tool-modes'
import { waitingTools } from './touch-tools'

test('the tool that was asked for last has the next touch, and no other waits behind it', () => {
  setFillMode(true)
  toggleRepeatTool()
  expect(waitingTools()).toEqual(['repeat'])
  gridLocationOperationProvider.setState('insertRow', true)
  expect(waitingTools()).toEqual(['line'])
  toggleMirrorAxisPick()
  setEyeDropperMode(true)
  expect(waitingTools()).toEqual(['eyeDropper'])

  toggleRepeatTool()
  // Selecting ends the repeat tool, and pasting can then wait beside select mode.
  setSelectMode(true)
  tapToPasteMode.setState(true)
  expect(waitingTools()).toEqual(['paste'])
  // Pasting ends together with selecting.
  setSelectMode(false)
  expect(waitingTools()).toEqual([])
})
