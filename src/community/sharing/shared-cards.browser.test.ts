import { expect, test } from 'vitest'
import { hiddenCanvas } from '../../ui/pictures/canvas'
import { groundOf } from '../pictures/grounds'
import { giftPicture, paintGiftCard, pixels } from './shared-cards'

test('the label of a gift card leaves the corner free in which an ear wire hangs', async () => {
  const [width, height] = [giftPicture.width * pixels, giftPicture.height * pixels]
  const canvas = hiddenCanvas(width, height)
  canvas.fillStyle = '#c99a3f'
  canvas.fillRect(0, 0, width / 2, height)
  const picture = canvas.canvas.transferToImageBitmap()
  const card = await paintGiftCard({ picture, ground: groundOf(null), name: 'Dusk kite' })
  const { data } = card.getContext('2d')!.getImageData(30 * pixels, 20 * pixels, 1, 1)
  expect([...data]).toEqual([0xc9, 0x9a, 0x3f, 0xff])
})
