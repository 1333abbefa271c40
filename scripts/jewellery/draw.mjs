// Draws the jewellery pictures anew: node scripts/jewellery/draw.mjs [names ...]
import { mkdirSync } from 'node:fs'
import { photograph, storePicture } from './photograph.mjs'
import { clothOf, pieces } from './pieces.mjs'

const folder = process.env.PICTURE_FOLDER ?? 'public/assets/ai_categories'
const width = Number(process.env.PICTURE_WIDTH ?? 900)
/**
 * Pictures stand upright at 9 to 16: a width of 900 gives 1600 rows, and rounding keeps the height
 * whole for other widths.
 */
const size = { width, height: Math.round((width * 16) / 9) }
const samples = Number(process.env.SAMPLES ?? 96)

mkdirSync(folder, { recursive: true })
for (const name of process.argv.length > 2 ? process.argv.slice(2) : Object.keys(pieces)) {
  // A name that is no key of `pieces` throws here, after the pictures before it were stored.
  const { beads, camera, cloth } = pieces[name]
  const pixels = await photograph({ beads, camera, ground: clothOf(cloth) }, { ...size, samples })
  await storePicture(`${folder}/${name}.jpg`, pixels, size)
}
