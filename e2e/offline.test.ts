/*
 * Checks the built application without a connection, in a folder of a site, and while its files
 * change on the server. Tests that change files work on a copy from publishCopy(), which needs a
 * finished build in "dist". Those about updates first wait for waitForServiceWorker(), then edit
 * the files and the service worker, because a changed worker file is how the browser notices a new
 * version. updateResult() then tells what the device made of it.
 */
import { cp, mkdtemp, readFile, rename, rm, writeFile } from 'node:fs/promises'
import { tmpdir } from 'node:os'
import { join } from 'node:path'
import { expect, type Page, test } from '@playwright/test'
import { build } from 'vite'
import { writeServiceWorker } from '../scripts/offline-files.mjs'
import { serveFolder } from '../scripts/static-server.mjs'
import { answerQuestions, createAccount } from './steps'

/**
 * A page that no worker controls sends its requests straight to the network, so going offline
 * before this point could leave a reload unanswered.
 */
const waitForServiceWorker = (page: Page) =>
  page.waitForFunction(() => navigator.serviceWorker.controller?.state === 'activated')

test('after one visit a person can begin without a connection', { tag: '@browser-cloud' }, async ({
  page,
  context,
}) => {
  await page.goto('/')
  await waitForServiceWorker(page)
  await context.setOffline(true)
  await page.reload()
  await createAccount(page)
  await page.waitForURL('/onboarding')
  // This address was never loaded from the server as a page, so the device has to answer it by
  // itself.
  await page.reload()
  await expect(page).toHaveURL('/onboarding')
})

test('all of it works in a folder of a site, too', { tag: '@browser-cloud' }, async ({ page, context }) => {
  const site = await mkdtemp(join(tmpdir(), 'orvane-'))
  const folder = join(site, 'beads')
  // The base goes before the addresses of the scripts, so it has to match the name of the folder,
  // "beads".
  await build({ base: '/beads/', logLevel: 'error', build: { outDir: folder } })
  await cp(join(folder, 'index.html'), join(site, 'index.html')) // what the server returns for missing files
  const address = `http://localhost:${await serveFolder(site, { port: 4720, host: '127.0.0.1' })}/beads`

  await page.goto(`${address}/`)
  await waitForServiceWorker(page)
  await context.setOffline(true)
  await createAccount(page)
  await answerQuestions(page)
  await page.waitForURL(`${address}/designers`)
  await page.getByRole('button', { name: 'To my patterns' }).click()
  await page.waitForURL(`${address}/home`)
  await page.reload()
  await page.getByRole('application', { name: 'Your design' }).waitFor()
  await rm(site, { recursive: true })
})

/** Serves a copy of the built application that a test can change, like an operator who publishes a new version. */
async function publishCopy() {
  // The copy keeps the changes of one test away from "dist", which the others use.
  const folder = await mkdtemp(join(tmpdir(), 'orvane-'))
  await cp('dist', folder, { recursive: true })
  const port = await serveFolder(folder, { port: 4700, host: '127.0.0.1' })
  return { address: `http://localhost:${port}`, folder, page: join(folder, 'index.html') }
}

/**
 * Gives the path up to the closing quote, such as "code/index-abc.js". A page without such a
 * script makes this throw.
 */
const firstScript = (page: string) => /code\/index-[^"]+/.exec(page)![0]

test('a page that comes before its scripts tries again by itself', async ({ page }) => {
  const site = await publishCopy()
  const code = join(site.folder, firstScript(await readFile(site.page, 'utf8')))
  await rename(code, `${code}.late`)
  // The wait is set up before the page loads, so the refusal cannot be missed. The script is put
  // back only after it, which makes sure that a first attempt has failed.
  const refused = page.waitForResponse((answer) => answer.status() === 404)
  await page.goto(site.address)
  await refused
  await rename(`${code}.late`, code)
  await expect(page.getByRole('button', { name: 'Create an account' })).toBeVisible()
  await rm(site.folder, { recursive: true })
})

test('a new version waits until the user takes it', async ({ page }) => {
  const site = await publishCopy()
  await page.goto(site.address)
  await waitForServiceWorker(page)

  // The attribute marks the new version, so the test can see which page is shown.
  await replaceIn(site.page, '<html lang="en">', '<html lang="en" data-version="new">')
  writeServiceWorker(site.folder)
  await page.reload()
  await expect(page.getByText('A new version of Orvane is ready.')).toBeVisible()
  // The server already has the new page, yet the reload still shows the one on the device.
  await expect(page.locator('html')).not.toHaveAttribute('data-version')
  await page.getByRole('button', { name: 'Use it' }).click()
  await expect(page.locator('html')).toHaveAttribute('data-version', 'new')
  await rm(site.folder, { recursive: true })
})

/** Looks for a new version. Returns "installed", or "redundant" when the device has rejected it. */
const updateResult = (page: Page) =>
  page.evaluate(async () => {
    const registration = await navigator.serviceWorker.ready
    // Listens before asking for the update, since the event could otherwise pass unheard.
    const arriving = new Promise<ServiceWorker>((resolve) =>
      registration.addEventListener('updatefound', () => resolve(registration.installing!)),
    )
    // A failure here is ignored, because the state of the worker gives the result. If no worker
    // arrives at all, the test runs into its time limit.
    registration.update().catch(() => {})
    // The application may have found the update already.
    const worker = registration.waiting ?? registration.installing ?? (await arriving)
    // Ends with "installed" while the old worker still controls the page and the new one waits, or
    // with "redundant" when the installation failed.
    while (worker.state === 'installing') await new Promise((resolve) => setTimeout(resolve, 50))
    return worker.state
  })

// Two ways to spoil a new version: the script turns into a page, or the old page comes back and
// asks for a script that is gone.
for (const [story, damage] of [
  [
    'a host or a café that answers everything with a page',
    (code: string) => writeFile(code, '<!doctype html><title>Welcome to our café</title>'),
  ],
  [
    'a cache that still hands out the old page',
    (_: string, { page }: { page: string }, oldPage: string) => writeFile(page, oldPage),
  ],
] as const) {
  test(`${story} does not spoil what is on the device`, async ({ page, context }) => {
    const site = await publishCopy()
    await page.goto(site.address)
    await waitForServiceWorker(page)

    const oldPage = await readFile(site.page, 'utf8')
    const first = firstScript(oldPage)
    const code = join(site.folder, 'code/index-newer.js')
    await rename(join(site.folder, first), code)
    await replaceIn(site.page, first, 'code/index-newer.js')
    writeServiceWorker(site.folder)
    // Kept as bytes before the damage, so that the good version can be put back unchanged.
    const [newPage, newCode] = [await readFile(site.page), await readFile(code)]

    // The damage comes after the service worker was written, so the worker expects files that the
    // server no longer gives.
    await damage(code, site, oldPage)
    expect(await updateResult(page)).toBe('redundant')
    await context.setOffline(true)
    await page.reload()
    await expect(page.getByRole('button', { name: 'Create an account' })).toBeVisible()

    await context.setOffline(false)
    await Promise.all([writeFile(site.page, newPage), writeFile(code, newCode)])
    // The worker file is the same as in the failed attempt: a rejected version has to be accepted
    // once its files are right.
    expect(await updateResult(page)).toBe('installed')
    await rm(site.folder, { recursive: true })
  })
}

test('a host that goes back to an earlier version does not end the use without a connection', async ({
  page,
  context,
}) => {
  const site = await publishCopy()
  await page.goto(site.address)
  await waitForServiceWorker(page)
  // Makes caches with names as other versions might have left them. The new worker has to remove
  // "orvane-later" without losing the files it needs itself.
  await page.evaluate(() => Promise.all(['orvane-later', 'orvane-latest'].map((name) => caches.open(name))))
  // The pattern matches the end of the file, so the text is appended. The changed bytes are enough
  // for the browser to see a new worker.
  await replaceIn(join(site.folder, 'service-worker.js'), /$/, '// once more')
  expect(await updateResult(page)).toBe('installed')
  // The result "installed" above means that a worker is waiting, so there is one to receive the
  // message.
  await page.evaluate(async () => (await navigator.serviceWorker.ready).waiting!.postMessage('take-over'))
  await page.waitForFunction(async () => !(await caches.has('orvane-later')))
  await context.setOffline(true)
  await page.reload()
  await expect(page.getByRole('button', { name: 'Create an account' })).toBeVisible()
  await rm(site.folder, { recursive: true })
})

/**
 * Replaces the first match only. When nothing matches, the file keeps its content and no error
 * tells of it.
 */
async function replaceIn(file: string, old: string | RegExp, text: string) {
  await writeFile(file, (await readFile(file, 'utf8')).replace(old, text))
}
