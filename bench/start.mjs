import { gzipSync } from 'node:zlib'

const firstPage = () => !document.querySelector('#splash') && performance.now()

/** In milliseconds, from opening the address to the first page, with a full library on the device. */
export async function startWithFullLibrary({ openPage, inPage }) {
  const page = await openPage()
  await inPage(page, 'fillLibrary', 500, 50)
  const times = []
  for (let run = 0; run < 5; run += 1) {
    await page.reload()
    times.push(await (await page.waitForFunction(firstPage)).jsonValue())
  }
  return `${Math.round(times.sort((a, b) => a - b)[2])} ms`
}

/** The size of all scripts that are loaded before the first page can be used, with a Firebase project or without. */
export const firstVisitScripts =
  (installation) =>
  async ({ openPage }) => {
    const scripts = []
    const page = await openPage(
      (opened) =>
        opened.on('response', (response) => {
          if (response.request().resourceType() === 'script') scripts.push(response.body())
        }),
      installation,
    )
    await page.waitForFunction(firstPage)
    const sizes = (await Promise.all([...scripts])).map((body) => gzipSync(body).length)
    return `${Math.round(sizes.reduce((sum, size) => sum + size, 0) / 1000)} kB`
  }
