/*
 * Follows the editor's AI button and two buttons of the 3D preview to the same notice that no
 * image model is set up. The locator for the notice is evaluated anew at each use, so one constant
 * serves all three places.
 */
import { expect, test } from '@playwright/test'
import { openEditor } from './steps'

test('without an image model every way to a product picture says so at its first page', {
  tag: '@browser-cloud',
}, async ({ page }) => {
  test.setTimeout(120_000)
  const missing = page.getByText('This Orvane has no image model yet')
  await openEditor(page)
  await page.getByRole('button', { name: 'AI', exact: true }).click()
  await expect(missing).toBeVisible()
  // The notice has to be gone before the next way is tried, or the old one would satisfy the next
  // check.
  await page.getByRole('button', { name: 'Close' }).click()

  await page.getByRole('button', { name: '3D Preview' }).click()
  const ownWords = page.getByRole('button', { name: 'Custom AI Prompt' })
  await expect(ownWords).toBeEnabled({ timeout: 60_000 })
  await ownWords.click()
  await expect(missing).toBeVisible()
  await page.getByRole('button', { name: 'Close' }).click()
  await page.getByRole('button', { name: 'Edit with AI' }).click()
  await expect(page.getByRole('heading', { name: 'Your picture' })).toBeVisible()
  await expect(missing).toBeVisible()
})
