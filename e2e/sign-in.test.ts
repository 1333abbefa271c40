/*
 * Takes people through the login page: with a password, with Google or Apple, and in Persian. In
 * the tests with an account, the session lies in a database of the browser itself, so signing out
 * means deleting one entry there and loading the page again. The address is the same throughout,
 * which lets a later sign-in meet the account registered before.
 */
import { expect, type Page, test } from '@playwright/test'

const email = 'ann@example.com'

/**
 * Serves registration and sign-in alike: both have the same two fields, and action names the
 * button that sends them.
 */
async function fillIn(page: Page, password: string, action: string) {
  await page.getByLabel('Email address').fill(email)
  await page.getByRole('textbox', { name: /password/i }).fill(password)
  await page.getByRole('button', { name: action }).click()
}

/** Signs out by removing the session from the local cloud's database. */
async function signOut(page: Page) {
  await page.evaluate(
    () =>
      new Promise<void>((resolve) => {
        const opening = indexedDB.open('orvane-cloud')
        opening.onsuccess = () => {
          const clearing = opening.result.transaction('state', 'readwrite')
          // Only the session goes. The account stays, so the same address can sign in afterwards.
          clearing.objectStore('state').delete('signedIn')
          // Waits for the transaction and not just the deletion, so that the change is final
          // before the page is left.
          clearing.oncomplete = () => resolve()
        }
      }),
  )
  await page.goto('/home')
  await expect(page.getByRole('heading', { name: 'Sign in to Orvane' })).toBeVisible()
}

test('a newcomer registers, stays signed in and comes back after losing the password', {
  tag: '@browser-cloud',
}, async ({ page }) => {
  await page.goto('/')
  await page.getByRole('button', { name: 'Create an account' }).click()
  // Five letters are refused, while the six of needle are enough.
  await fillIn(page, 'short', 'Create an account')
  await expect(page.getByText('Too short')).toBeVisible()
  await fillIn(page, 'needle', 'Create an account')
  await page.waitForURL('/onboarding')
  // Staying on the onboarding after a reload shows that the session was stored and not only held
  // in memory.
  await page.reload()
  await expect(page).toHaveURL('/onboarding')

  await signOut(page)
  await fillIn(page, 'needles', 'Sign in')
  await expect(page.getByRole('dialog')).toContainText('Incorrect password. Please try again.')
  await page.getByRole('button', { name: 'Dismiss' }).click()

  await page.getByRole('button', { name: 'Forgot your password?' }).click()
  await page.getByRole('button', { name: 'Choose a new password' }).click()
  await page.getByRole('dialog').getByRole('textbox').fill('thread')
  await page.getByRole('button', { name: 'Save password' }).click()
  await expect(page.getByText('Your new password is saved.')).toBeVisible()
  await fillIn(page, 'thread', 'Sign in')
  // The questions were never answered, so signing in leads back to them.
  await page.waitForURL('/onboarding')
})

test('Google and Apple let people in too', { tag: '@browser-cloud' }, async ({ page }) => {
  await page.goto('/')
  await page.getByRole('button', { name: 'Google' }).click()
  // Giving up on Google must leave the login page usable for the next choice.
  await page.getByRole('button', { name: 'Cancel' }).click()
  await page.getByRole('button', { name: 'Apple' }).click()
  await page.getByLabel('Name').fill('Ann')
  // The login form has a field with the same label, so the search is limited to the dialog.
  await page.getByRole('dialog').getByLabel('Email address').fill(email)
  await page.getByRole('dialog').getByRole('button', { name: 'Sign in' }).click()
  await page.waitForURL('/onboarding')
})

test('a newcomer reads Persian from the first page on, English messages begin at the right too', async ({
  page,
}) => {
  await page.goto('/')
  await page.getByRole('button', { name: 'فارسی' }).click()
  await expect(page.getByRole('heading', { name: 'ورود به Orvane' })).toBeVisible()
  // Persian was chosen before this load and still sets the direction, though the message itself is
  // English.
  await page.goto('/?reason=tired')
  const spaceAtRight = await page.getByText('Please log in.').evaluate((message) => {
    // A range measures the words themselves, whereas the element's box may be wider than they are.
    // If both end at 380, the gap is 0; words set at the left would leave the rest of the line as
    // the gap. Below 1 allows for fractions of a pixel.
    const words = document.createRange()
    words.selectNodeContents(message)
    return message.getBoundingClientRect().right - words.getBoundingClientRect().right
  })
  expect(spaceAtRight).toBeLessThan(1)
})
