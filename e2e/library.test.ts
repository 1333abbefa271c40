/*
 * Checks what becomes of saved designs: how they are named, filed, found and deleted, and that the
 * next account sees none of them. The tests start in the editor with openEditor(). Two of them
 * paint a bead and save it through fillInSaveDialog(), while the last uses two tabs of one browser
 * context to see that signing out in one clears the other. Beads serve as marks that tell one
 * design from another.
 */
import { expect, type Page, test } from '@playwright/test'
import { answerQuestions, beadAt, openEditor, register, takeBeads, touchBead } from './steps'

/**
 * The exact match keeps "Save" from finding "Save design", and "Delete" from finding "Delete:
 * Dawn". Buttons whose names go on with other text are looked up by a pattern instead.
 */
const button = (page: Page, name: string) => page.getByRole('button', { name, exact: true })
/**
 * The "×" in their text tells designs from other list items in the main part of the page.
 */
const cards = (page: Page) => page.getByRole('main').getByRole('listitem').filter({ hasText: '×' })

/** Opens the save dialog and fills in name and tags. */
async function fillInSaveDialog(page: Page, name: string, tags: string) {
  // The dialog stays open at the end, so that the caller can choose a folder and the way to save.
  await button(page, 'Save design').click()
  await page.getByLabel('Name', { exact: true }).fill(name)
  await page.getByLabel('Tags').fill(tags)
}

/**
 * The first button of a card opens the dialog with its actions. The action is a pattern, since a
 * label may go on after the words that matter.
 */
async function runCardAction(page: Page, design: string, action: RegExp) {
  await cards(page).filter({ hasText: design }).getByRole('button').first().click()
  await page.getByRole('dialog').getByRole('button', { name: action }).click()
}

test('a design is saved, changed, copied, found, filed, opened and deleted', async ({ page }) => {
  await openEditor(page)
  await takeBeads(page, 'DB0010')
  await touchBead(page, 1, 1)

  // The spaces around and between the tags are part of the test: the field has to cope with them.
  await fillInSaveDialog(page, 'Midnight', ' gift  blue')
  await page.getByLabel('Folder').click()
  await page.getByRole('option', { name: 'New folder' }).click()
  await page.getByLabel('Folder name').fill('Presents')
  await button(page, 'Create').click()
  await page.getByLabel('Name', { exact: true }).press('Enter')
  await expect(page.getByText('Your design is saved.')).toBeVisible()

  await touchBead(page, 2, 2)
  await button(page, 'Save design').click()
  await button(page, 'Save').click()
  // Replaces the stored "Midnight", which now has the beads (1, 1) and (2, 2).
  await button(page, 'Replace').click()
  await expect(page.getByRole('dialog')).toHaveCount(0)
  // This bead is painted after "Midnight" was stored, so it belongs to "Dawn" alone. The test
  // relies on that when it opens "Midnight" again.
  await touchBead(page, 3, 3)
  await fillInSaveDialog(page, 'Dawn', 'pink')
  await button(page, 'Save').click()
  await button(page, 'Keep both').click()
  await expect(page.getByText('Your copy is saved.')).toBeVisible()

  await button(page, 'My designs').click()
  // A list of patterns checks the number of cards and their order as well as their text.
  await expect(cards(page)).toHaveText([/Dawn/, /Midnight/])
  await expect(page).toHaveTitle('My designs – Orvane')
  await expect(page.getByRole('heading', { name: 'My designs' })).toBeFocused()
  await page.getByRole('searchbox').fill('MIDNIGHT')
  await expect(cards(page)).toHaveText([/Midnight/])
  await page.getByRole('searchbox').fill('dawn')
  await expect(cards(page)).toHaveText([/Dawn/])
  // The search for "dawn" still applies, so an empty list means that "Dawn" is not a brick design.
  // The second click takes the filter away, and "Clear" empties the search.
  await button(page, 'Brick').click()
  await expect(cards(page)).toHaveCount(0)
  await button(page, 'Brick').click()
  await button(page, 'Clear').click()

  await runCardAction(page, 'Dawn', /^Move to folder/)
  await button(page, 'Not in a folder').click()
  await button(page, 'Folders').click()
  await page.getByRole('button', { name: /^Presents/ }).click()
  // With "Dawn" moved out, "Midnight" is alone in the folder.
  await expect(cards(page)).toHaveText([/Midnight/])
  await page.goBack()
  await page.getByRole('button', { name: /^Not in a folder/ }).click()
  await expect(cards(page)).toHaveText([/Dawn/])
  await button(page, 'All').click()

  await runCardAction(page, 'Midnight', /^Open/)
  expect(await beadAt(page, 2, 2)).toContain('DB0010')
  // Had "Keep both" written over the first design, the third bead would be here.
  expect(await beadAt(page, 3, 3)).not.toContain('DB0010')

  await button(page, 'My designs').click()
  await button(page, 'Delete: Dawn').click()
  await button(page, 'Delete').click()
  await expect(cards(page)).toHaveText([/Midnight/])
  await page.reload()
  await expect(cards(page)).toHaveText([/Midnight/])
})

test('whoever signs in next sees nothing of what was saved or left open', async ({ page }) => {
  await openEditor(page)
  await takeBeads(page, 'DB0010')
  await touchBead(page, 1, 1)
  await fillInSaveDialog(page, 'Secret', '')
  await button(page, 'Save as new').click()
  await expect(page.getByText('Your design is saved.')).toBeVisible()
  await button(page, 'Settings').click()
  await button(page, 'Sign out').click()
  await register(page, 'ben@example.com')
  await answerQuestions(page)
  await button(page, 'My designs').click()
  // The list is also empty while the page loads. Waiting for this button keeps the count of zero
  // from passing too early.
  await button(page, 'New design').waitFor()
  await expect(cards(page)).toHaveCount(0)
  await button(page, 'Back').click()
  await page.getByRole('button', { name: /To my patterns/ }).click()
  expect(await beadAt(page, 1, 1)).not.toContain('DB0010')
  // The first look checks the design that is open, and the one after the reload what was stored of
  // it.
  await page.reload()
  expect(await beadAt(page, 1, 1)).not.toContain('DB0010')
})

test('what was open and typed in another tab is gone when somebody else signs in', async ({
  page,
  context,
}) => {
  await openEditor(page)
  // A locator looks for its element at each use, so this one still works after the page has been
  // loaded again.
  const shop = page.getByRole('textbox', { name: 'Shop' })
  await button(page, 'Export to PDF').click()
  await shop.fill('Needle & Co')

  const other = await context.newPage()
  await other.goto('/home/settings')
  await button(other, 'Sign out').click()
  // Nobody touches this tab: it has to notice by itself that the account was left in the other
  // one.
  await expect(page.getByRole('heading', { name: 'Sign in to Orvane' })).toBeVisible()
  await expect(page.getByRole('dialog')).toHaveCount(0)
  await register(other, 'ben@example.com')
  await answerQuestions(other)
  // The new account has to be ready before the first tab loads the editor again, or that tab would
  // meet nobody signed in.
  await other.waitForURL('/designers')
  await page.goto('/home')
  await button(page, 'Export to PDF').click()
  await expect(shop).toHaveValue('')
})
