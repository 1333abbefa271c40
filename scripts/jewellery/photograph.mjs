// Photographs beads with all processors, and stores the pictures.
import { writeFileSync } from 'node:fs'
import { availableParallelism } from 'node:os'
import { Worker } from 'node:worker_threads'
import { chromium } from '@playwright/test'
import { browserLaunch } from '../browser.mjs'

const workers = Number(process.env.WORKERS ?? availableParallelism())

/** A scene has beads, a camera and a ground; `samples` is how often each pixel is looked at. */
export async function photograph(scene, { width, height, samples }) {
  const pixels = new Uint8ClampedArray(width * height * 4)
  const shifts = Array.from({ length: workers }, (_, first) => {
    // Rows are dealt out in turn, so that costly and cheap parts of the picture spread over the
    // workers: with 8 workers, the third gets rows 2, 10, 18 and so on.
    const rows = Array.from({ length: height }, (_, row) => row).filter((row) => row % workers === first)
    return new Promise((resolve, reject) => {
      const worker = new Worker(new URL('./tracer.mjs', import.meta.url), {
        workerData: { ...scene, width, height, samples, rows },
      })
      // Rows may arrive in any order; the row number gives the place, at four bytes for each
      // pixel.
      worker.on('message', ({ row, line }) => pixels.set(line, row * width * 4))
      worker.on('error', reject)
      // The exit follows an error too, but by then the promise is already rejected, so
      // `photograph` fails instead of returning a picture with empty rows.
      worker.on('exit', resolve)
    })
  })
  await Promise.all(shifts)
  return pixels
}

/** The ending of the path names the format: jpeg or webp. */
export async function storePicture(path, pixels, { width, height }) {
  const browser = await chromium.launch(browserLaunch())
  const page = await browser.newPage()
  // What passes in and out of the page has to survive serialisation, hence base64 text on the way
  // in and a plain list of numbers on the way back.
  const file = await page.evaluate(
    async ({ bytes, width, height, type }) => {
      const pixels = Uint8ClampedArray.from(atob(bytes), (character) => character.charCodeAt(0))
      const canvas = new OffscreenCanvas(width, height)
      canvas.getContext('2d').putImageData(new ImageData(pixels, width, height), 0, 0)
      const blob = await canvas.convertToBlob({ type, quality: 0.78 })
      return [...new Uint8Array(await blob.arrayBuffer())]
    },
    {
      bytes: Buffer.from(pixels).toString('base64'),
      width,
      height,
      type: path.endsWith('.webp') ? 'image/webp' : 'image/jpeg',
    },
  )
  await browser.close()
  writeFileSync(path, Buffer.from(file))
  console.log(`${path}: ${Math.round(file.length / 1000)} kB`)
}
