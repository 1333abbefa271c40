/*
 * Draws real pixels in a browser to check that pictures come out of the sheet unchanged. Each key
 * gives its own colour, so a picture copied from the wrong place would show.
 */
import { expect, test } from 'vitest'
import { hiddenCanvas } from './canvas'
import { SpriteSheet } from './sprite-sheet'

test('each picture is drawn once and copied as it is, also after more have joined', () => {
  let painted = 0
  const sheet = new SpriteSheet({ width: 7, height: 4 }, (canvas, key) => {
    painted += 1
    canvas.fillStyle = `rgb(${key} 0 ${255 - key})`
    canvas.fillRect(0, 0, 7, 4)
  })
  const canvas = hiddenCanvas(7, 4)
  const copyOf = (key: number) => {
    sheet.copy(canvas, key, 0, 0, 7, 4)
    return [...canvas.getImageData(3, 2, 1, 1).data]
  }
  const keys = Array.from({ length: 200 }, (_, key) => key)
  sheet.prepare(keys.slice(0, 50))
  sheet.prepare(keys.slice(0, 50))
  // The second call finds all 50 keys in place and paints nothing.
  expect(painted).toBe(50)
  sheet.prepare(keys)
  expect(keys.map(copyOf)).toEqual(keys.map((key) => [key, 0, 255 - key, 255]))
  // Key 201 was never prepared, so it is painted straight onto the canvas.
  expect(copyOf(201)).toEqual([201, 0, 54, 255])
})
