/*
 * Follows beads into the inventory and out of it into a design. Both tests start with
 * openInventory(), add beads through addBy() and read the cards that bead() finds. The first test
 * changes amounts and continues in a second page of the same browser context, which shares the
 * storage and the service worker. The second makes a bead by hand and reaches it again from the
 * colour picker of the editor.
 */
import { expect, type Page, test } from '@playwright/test'
import { openEditor } from './steps'

/** Goes from the editor to the inventory and closes its hints. */
async function openInventory(page: Page) {
  await openEditor(page)
  await page.getByRole('button', { name: 'Menu' }).click()
  await page.getByRole('button', { name: /Bead Inventory/ }).click()
  await expect(page.getByText('Your drawer of beads')).toBeVisible()
  await page.getByRole('button', { name: 'Skip' }).click()
  // The example stands there while the inventory has no beads of its own, and its text shows that
  // the hints are closed.
  await expect(page.getByText('This is an example item.')).toBeVisible()
}

/**
 * Takes the visible name of one of the ways to add beads, such as "Color Picker" or "Custom Bead",
 * and leaves its dialog open.
 */
const addBy = async (page: Page, way: string) => {
  await page.getByRole('button', { name: 'Add beads', exact: true }).click()
  await page.getByRole('button', { name: way }).click()
}

/** The card of one bead in the inventory. */
const bead = (page: Page, name: string) => page.getByRole('group', { name })

test('beads from the catalogue are counted, weighed and found again, also offline', async ({
  page,
  context,
}) => {
  await openInventory(page)
  await addBy(page, 'Color Picker')
  for (const code of ['DB0010', 'DB0723']) {
    // The inventory behind the picker has a search box as well, so the last one is meant.
    await page.getByRole('searchbox').last().fill(code)
    await page.getByRole('gridcell', { name: code }).click()
  }
  // The count of 2 shows that the first bead stayed chosen while the search changed to the second.
  await page.getByRole('button', { name: '+ Inventory (2)' }).click()
  await page.getByRole('button', { name: 'Yes, Add' }).click()
  await page.getByRole('button', { name: 'Close' }).click()

  const black = bead(page, 'DB0010 Opaque Black')
  for (let taps = 0; taps < 3; taps++) await black.getByRole('button', { name: '+1g' }).click()
  await black.getByRole('button', { name: '−1g' }).click()
  // A new bead starts at 0 g: three taps up and one down make 2 g.
  await expect(black).toContainText('2.0g')

  // Adds half a tube of 10 g.
  await black.getByRole('button', { name: 'Open Visual Estimator' }).click()
  await page.getByRole('button', { name: '10g' }).click()
  await page.getByRole('slider', { name: 'Fill level' }).focus()
  // One press lowers the level by ten percent, so five take it from 100 to 50.
  for (let tenths = 0; tenths < 5; tenths++) await page.keyboard.press('PageDown')
  await expect(page.getByText('50% Full · approx. 1000 beads')).toBeVisible()
  await page.getByRole('button', { name: 'Add Stock' }).click()
  // Half of 10 g is 5 g, added to the 2 g from before.
  await expect(black).toContainText('7.0g')

  // Closing the page right after a tap must not lose the change.
  await black.getByRole('button', { name: '+1g' }).click()
  await expect(black).toContainText('8.0g')
  await page.close()
  // Pages of one context share their storage, so the new page shows what the closed one managed to
  // store.
  const later = await context.newPage()
  await later.goto('/inventory')
  // Without a service worker in control, the reload without a connection would have nothing to
  // answer it.
  await later.waitForFunction(() => navigator.serviceWorker.controller !== null)
  await context.setOffline(true)
  await later.reload()
  await expect(bead(later, 'DB0010')).toContainText('8.0g')

  await later.getByRole('searchbox').fill('red')
  // The two items are the beads added above: the example from the beginning is not counted.
  await expect(later.getByText('1 of 2 items')).toBeVisible()
  await expect(bead(later, 'DB0010')).toBeHidden()
  await later.getByRole('button', { name: 'Clear Filters' }).click()
  // The connection is still off, so deleting has to work without it, too. The button on the card
  // only asks; the one in the dialog deletes.
  await bead(later, 'DB0010').getByRole('button', { name: 'Delete' }).click()
  await later.getByRole('dialog').getByRole('button', { name: 'Delete' }).click()
  await expect(bead(later, 'DB0010')).toBeHidden()
  await expect(bead(later, 'DB0723')).toBeVisible()
})

test("a bead of one's own can be taken into a design", async ({ page }) => {
  await openInventory(page)
  await addBy(page, 'Custom Bead')
  const dialog = page.getByRole('dialog')
  await dialog.getByRole('button', { name: 'Czech' }).click()
  await dialog.getByRole('textbox', { name: 'Color Name' }).fill('Moss')
  await dialog.getByRole('button', { name: 'Matte' }).click()
  await dialog.getByRole('button', { name: 'Create' }).click()
  // The name of the card is made of the finish and the colour name: "Matte" and "Moss".
  await expect(bead(page, 'Matte Moss')).toContainText('0.0g')

  // A long press opens the dialog for the amount. Releasing the button then adds nothing.
  const more = bead(page, 'Matte Moss').getByRole('button', { name: '+1g' })
  // The delay is the time in milliseconds between pressing and releasing the button.
  await more.click({ delay: 700 })
  await page.getByRole('button', { name: 'Cancel' }).click()
  await expect(bead(page, 'Matte Moss')).toContainText('0.0g')

  await page.getByRole('button', { name: 'Back' }).click()
  await page.getByRole('button', { name: 'Colors', exact: true }).click()
  await page.getByRole('tab', { name: 'Personal' }).click()
  await page.getByRole('button', { name: 'Open Inventory' }).click()
  // "Back" returns to where the inventory was opened from. That was the editor a moment ago and is
  // the colour picker now.
  await page.getByRole('button', { name: 'Back' }).click()
  await page.getByRole('gridcell', { name: /Matte Moss/ }).click()
  await page.getByRole('button', { name: '+ Palette (1)' }).click()
  await expect(page.getByText('Added 1 color to palette')).toBeVisible()
})
