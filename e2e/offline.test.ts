import { cp, mkdtemp, readFile, rm, writeFile } from 'node:fs/promises'
import { tmpdir } from 'node:os'
import { join } from 'node:path'
import { expect, type Page, test } from '@playwright/test'
import { serveFolder } from '../scripts/static-server.mjs'

const keptOnDevice = (page: Page) =>
  page.waitForFunction(() => navigator.serviceWorker.controller?.state === 'activated')

test('after one visit a person can begin without a connection', { tag: '@browser-cloud' }, async ({
  page,
  context,
}) => {
  await page.goto('/')
  await keptOnDevice(page)
  await context.setOffline(true)
  await page.reload()
  await page.getByRole('button', { name: 'Create an account' }).click()
  await page.getByLabel('Email address').fill('ann@example.com')
  await page.getByRole('textbox', { name: /password/i }).fill('needle')
  await page.getByRole('button', { name: 'Create an account' }).click()
  await page.waitForURL('/onboarding')
  await page.reload()
  await expect(page).toHaveURL('/onboarding')
})

test('a new version waits until the user takes it', async ({ page }) => {
  const folder = await mkdtemp(join(tmpdir(), 'orvane-'))
  await cp('dist', folder, { recursive: true })
  const port = await serveFolder(folder, { port: 4700, host: '127.0.0.1' })
  await page.goto(`http://localhost:${port}`)
  await keptOnDevice(page)

  await replaceIn(join(folder, 'index.html'), '<html lang="en">', '<html lang="en" data-version="new">')
  await replaceIn(join(folder, 'service-worker.js'), /"":"\w+"/, '"":"new"')
  await replaceIn(join(folder, 'service-worker.js'), /"orvane-\w+"/, '"orvane-new"')
  await page.reload()
  await expect(page.getByText('A new version of Orvane is ready.')).toBeVisible()
  await expect(page.locator('html')).not.toHaveAttribute('data-version')
  await page.getByRole('button', { name: 'Use it' }).click()
  await expect(page.locator('html')).toHaveAttribute('data-version', 'new')
  await rm(folder, { recursive: true })
})

async function replaceIn(file: string, old: string | RegExp, text: string) {
  await writeFile(file, (await readFile(file, 'utf8')).replace(old, text))
}
