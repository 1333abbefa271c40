/*
 * Paints a gift card whose picture is opaque only in its left half and checks that the label moves
 * to the empty right corner.
 */
import { expect, test } from 'vitest'
import { hiddenCanvas } from '../../ui/pictures/canvas'
import { designerGround } from '../pictures/grounds'
import { giftPicture, paintGiftCard, pixelsPerUnit } from './shared-cards'

test('the label of a gift card does not cover an ear wire', async () => {
  const [width, height] = [giftPicture.width * pixelsPerUnit, giftPicture.height * pixelsPerUnit]
  const canvas = hiddenCanvas(width, height)
  canvas.fillStyle = '#c99a3f'
  canvas.fillRect(0, 0, width / 2, height)
  const picture = canvas.canvas.transferToImageBitmap()
  const card = await paintGiftCard({ picture, ground: designerGround(null), name: 'Dusk kite' })
  // This point lies inside the left label area, 16 to 128 across and 16 to 54 down, so a label
  // there would whiten it.
  const { data } = card.getContext('2d')!.getImageData(30 * pixelsPerUnit, 20 * pixelsPerUnit, 1, 1)
  expect([...data]).toEqual([0xc9, 0x9a, 0x3f, 0xff])
})
