/*
 * Follows what an account keeps: a design that moves to another device, a changed profile and a
 * deletion that is called off. One browser plays both devices, since changeDevice wipes everything
 * stored but the database of the cloud. What shows up after that can only have come from there, so
 * the upload must be finished before the wipe.
 */
import { expect, type Page, test } from '@playwright/test'
import { answerQuestions, beadAt, openEditor, takeBeads, touchBead } from './steps'

/**
 * The name must match as a whole, since Playwright otherwise accepts parts of it: Save would also
 * find Save design.
 */
const button = (page: Page, name: string) => page.getByRole('button', { name, exact: true })

/** Deletes everything that this browser has stored except the cloud with its session, like a change to a new device. */
async function changeDevice(page: Page) {
  // Opens a page of the same origin that does not use the databases.
  await page.goto('/icons/icon-192.png')
  await page.evaluate(async () => {
    localStorage.clear()
    // The database left out here holds the session, so the new device is signed in already.
    const own = (await indexedDB.databases()).filter(({ name }) => name !== 'orvane-cloud')
    await Promise.all(
      own.map(
        ({ name }) =>
          new Promise((resolve) => {
            // A page that still had the database open would hold up its deletion, and the promise
            // would wait with it.
            indexedDB.deleteDatabase(name!).onsuccess = resolve
          }),
      ),
    )
  })
  await page.goto('/')
  // Arriving here and not at the login page shows that the session outlived the wipe.
  await page.waitForURL('/onboarding')
}

test('a design of the phone is on the tablet, and its new form comes back', {
  tag: '@browser-cloud',
}, async ({ page }) => {
  await openEditor(page)
  await takeBeads(page, 'DB0010')
  await touchBead(page, 1, 1)
  await button(page, 'Save design').click()
  await page.getByLabel('Name', { exact: true }).fill('Evening')
  await button(page, 'Save as new').click()
  await expect(page.getByText('Your design is saved.')).toBeVisible()
  // The design has to reach the cloud before the local copy is deleted; the status saying just now
  // is the sign for that.
  await page.goto('/home/settings/profile')
  await expect(page.getByRole('status').getByText('just now')).toBeVisible()

  await changeDevice(page)
  await answerQuestions(page)
  await button(page, 'My designs').click()
  // More than one button may carry the design's name, and a click needs a single match.
  await page
    .getByRole('button', { name: /Evening/ })
    .first()
    .click()
  await page.getByRole('dialog').getByRole('button', { name: /^Open/ }).click()
  await button(page, 'Skip').click() // the hints for new users
  expect(await beadAt(page, 1, 1)).toContain('DB0010')
})

test('a profile is changed, and an account is given up and kept after all', async ({ page }) => {
  await openEditor(page)
  await page.goto('/home/settings')
  await button(page, 'Profile').click()
  await button(page, 'Edit').click()
  // A name of spaces alone counts as empty and is refused.
  await page.getByLabel('Your name').fill('  ')
  await button(page, 'Save').click()
  await expect(page.getByText('Please fill this in')).toBeVisible()
  await page.getByLabel('Your name').fill('Anna')
  await page.getByLabel('Language').click()
  await page.getByRole('option', { name: /Deutsch/ }).click()
  await button(page, 'Save').click()
  // The saved language takes effect at once, so the buttons are looked up by their German names
  // until English is chosen again.
  await expect(page.getByRole('heading', { name: 'Profil', exact: true })).toBeVisible()
  await page.reload()
  await expect(page.getByText('Anna')).toBeVisible()
  await button(page, 'Bearbeiten').click()
  await page.getByLabel('Sprache').click()
  await page.getByRole('option', { name: /English/ }).click()
  await button(page, 'Speichern').click()
  await expect(page.getByRole('heading', { name: 'Profile', exact: true })).toBeVisible()

  await page.goto('/home/settings')
  await button(page, 'Delete account').click()
  const schedule = button(page, 'Delete in 30 days')
  await page.getByRole('textbox', { name: 'Password' }).fill('wrong')
  await page.keyboard.press('Enter')
  await expect(page.getByText(/^Failed to re-authenticate: /)).toBeVisible()
  // A wrong password leaves the deletion locked; it opens only after needle, the password that
  // register uses, is confirmed.
  await expect(schedule).toBeDisabled()
  await page.getByRole('textbox', { name: 'Password' }).fill('needle')
  await button(page, 'Confirm password').click()
  await schedule.click()

  await page.getByRole('button', { name: /Your account will be deleted/ }).click()
  await button(page, 'Keep my account').click()
  await expect(page.getByText('Your account stays.')).toBeVisible()
  // Keeping the account must also remove the notice of its deletion.
  await expect(page.getByRole('button', { name: /Your account will be deleted/ })).toHaveCount(0)
})
