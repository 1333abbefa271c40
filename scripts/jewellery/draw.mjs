// Draws the jewellery pictures anew: node scripts/jewellery/draw.mjs [names ...]
import { mkdirSync, writeFileSync } from 'node:fs'
import { availableParallelism } from 'node:os'
import { Worker } from 'node:worker_threads'
import { chromium } from '@playwright/test'
import { browserLaunch } from '../browser.mjs'
import { clothOf, pieces } from './pieces.mjs'

const folder = process.env.PICTURE_FOLDER ?? 'public/assets/ai_categories'
const width = Number(process.env.PICTURE_WIDTH ?? 900)
const height = Math.round((width * 16) / 9)
const samples = Number(process.env.SAMPLES ?? 96)
const workers = Number(process.env.WORKERS ?? availableParallelism())

function photograph({ beads, camera, cloth }) {
  const picture = new Uint8ClampedArray(width * height * 4)
  const shares = Array.from({ length: workers }, (_, first) =>
    Array.from({ length: height }, (_, row) => row).filter((row) => row % workers === first),
  )
  const shifts = shares.map(
    (rows) =>
      new Promise((resolve, reject) => {
        const worker = new Worker(new URL('./tracer.mjs', import.meta.url), {
          workerData: { beads, camera, ground: clothOf(cloth), width, height, samples, rows },
        })
        worker.on('message', ({ row, line }) => picture.set(line, row * width * 4))
        worker.on('error', reject)
        worker.on('exit', resolve)
      }),
  )
  return Promise.all(shifts).then(() => picture)
}

const browser = await chromium.launch(browserLaunch)
const page = await browser.newPage()
mkdirSync(folder, { recursive: true })
for (const name of process.argv.length > 2 ? process.argv.slice(2) : Object.keys(pieces)) {
  const picture = await photograph(pieces[name])
  const jpeg = await page.evaluate(
    async ({ bytes, width, height }) => {
      const pixels = Uint8ClampedArray.from(atob(bytes), (character) => character.charCodeAt(0))
      const canvas = new OffscreenCanvas(width, height)
      canvas.getContext('2d').putImageData(new ImageData(pixels, width, height), 0, 0)
      const blob = await canvas.convertToBlob({ type: 'image/jpeg', quality: 0.78 })
      return [...new Uint8Array(await blob.arrayBuffer())]
    },
    { bytes: Buffer.from(picture).toString('base64'), width, height },
  )
  writeFileSync(`${folder}/${name}.jpg`, Buffer.from(jpeg))
  console.log(`${name}: ${Math.round(jpeg.length / 1000)} kB`)
}
await browser.close()
