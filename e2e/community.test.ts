/*
 * Walks through what people see of each other: designers, their collections, a partner's page, and
 * a design given from one account to another. The tests begin with registerAndGoHome(), which
 * leaves them on the home page. The gift test plays two people in one page, changing places with
 * signOut() and signIn(). Its steps must run in order, because the ID and the code pass from one
 * to the next through the clipboard and the variables outside the steps.
 */
import { expect, type Page, test } from '@playwright/test'
import { beadAt, register } from './steps'

/** Registers and goes to the home page, through the onboarding if it appears. */
async function registerAndGoHome(page: Page, email?: string) {
  await register(page, email)
  // The address is read once, without waiting, so register() has to return after the application
  // has moved on.
  if (page.url().includes('onboarding')) {
    const next = page.getByRole('button', { name: 'Next' })
    await next.click()
    await page.getByLabel('Your name').fill('Ben')
    await page.getByLabel('Country').click()
    await page.getByRole('button', { name: 'Greece' }).click()
    const start = page.getByRole('button', { name: 'Start designing' })
    // Clicks through the remaining questions, however many there are. isVisible() answers at once,
    // so the pause gives the next question time to appear. Without it the loop could ask for
    // "Next" when the last page has already replaced it.
    while (!(await start.isVisible())) {
      await next.click()
      await page.waitForTimeout(500)
    }
    await start.click()
  }
  await page.getByRole('button', { name: /^Workspace/ }).waitFor()
}

/**
 * Ends on the form where signIn() begins. Waiting for its field makes sure that the account has
 * been left before the test goes on.
 */
async function signOut(page: Page) {
  await page.goto('/home/settings')
  await page.getByRole('button', { name: 'Sign out' }).click()
  await page.getByLabel('Email address').waitFor()
}

/**
 * Expects the form that signOut() leaves on the page. The password has to be the one with which
 * register() made the account.
 */
async function signIn(page: Page, email: string) {
  await page.getByLabel('Email address').fill(email)
  await page.getByRole('textbox', { name: /password/i }).fill('needle')
  await page.getByRole('button', { name: 'Sign in', exact: true }).click()
  await page.getByRole('button', { name: /^Workspace/ }).waitFor()
}

/**
 * Works from a page that has the "Open a gift" button, and leaves the answer on the screen for the
 * caller to check.
 */
async function enterCode(page: Page, code: string) {
  await page.getByRole('button', { name: 'Open a gift' }).click()
  await page.getByLabel('Code').fill(code)
  await page.getByRole('button', { name: 'Have a look' }).click()
}

test('from the home page to a designer, a collection and an open design', async ({ page }) => {
  await registerAndGoHome(page)
  await page.getByRole('button', { name: /Mira/ }).click()
  await expect(page.getByRole('heading', { name: 'Mira' })).toBeVisible()
  await page.getByRole('tab', { name: 'Designs' }).click()
  await expect(page.getByRole('button', { name: /Cherries/ })).toBeInViewport()
  await page.getByRole('tab', { name: 'Collections' }).click()
  await page.getByRole('button', { name: /Garden bands/ }).click()
  await page.getByRole('button', { name: 'Loom', exact: true }).click()
  await expect(page.getByText('1 of 6 designs')).toBeVisible()
  await page.getByRole('button', { name: /Folk tulips/ }).click()
  await expect(page.getByRole('application', { name: 'Your design' })).toBeVisible()
  // The grid can be visible before the beads of the design are in it, so the bead is read again
  // until it matches.
  await expect.poll(() => beadAt(page, 1, 1)).toContain('DB2119')

  await page.goBack()
  // The same count as before shows that the choice of "Loom" outlived the visit to the design.
  await expect(page.getByText('1 of 6 designs')).toBeVisible()
  await page.goBack()
  await page.getByRole('tab', { name: 'Designs' }).click()
  await page.getByRole('button', { name: /Strawberry/ }).click()
  await expect(page.getByRole('application', { name: 'Your design' })).toBeVisible()
  await page.goBack()
  // Being on the page would not be enough: the list has to come back at the place where it was
  // left.
  await expect(page.getByRole('button', { name: /Strawberry/ })).toBeInViewport()
})

test('the home page leads to the beads that somebody owns', async ({ page }) => {
  await registerAndGoHome(page)
  await page.getByRole('button', { name: 'Bead Inventory' }).click()
  await expect(page).toHaveURL(/inventory/)
})

test('the page of the partner brand has offers, designs and videos', async ({ page }) => {
  await registerAndGoHome(page)
  // Puts a list with one video into the private storage of the site, where the partner's page
  // finds it. This has to happen before that page opens, and after a page of the application has
  // loaded, because the storage belongs to its origin.
  await page.evaluate(async () => {
    const folder = await (await navigator.storage.getDirectory()).getDirectoryHandle('youtube_cache', {
      create: true,
    })
    const file = await (
      await folder.getFileHandle('playlist_corvel-beads.json', { create: true })
    ).createWritable()
    await file.write(
      JSON.stringify([{ videoId: 'a', title: 'A first band', channelTitle: 'Corvel', position: 0 }]),
    )
    // What was written appears in the file only when the stream is closed.
    await file.close()
  })
  await page.getByRole('button', { name: /Corvel Beads/ }).click()
  await expect(page.getByRole('button', { name: /Autumn in five tubes/ })).toBeVisible()
  await expect(page.getByRole('button', { name: /A first band/ })).toBeVisible()
  await page.getByRole('button', { name: /Greek key/ }).click()
  await expect(page.getByRole('application', { name: 'Your design' })).toBeVisible()
})

test('a design is sent to a friend, who opens it with its code', async ({ page, context }) => {
  await context.grantPermissions(['clipboard-read', 'clipboard-write'])
  // Reads the clipboard anew at each call, so that expect.poll() can wait for a copy to arrive.
  // The browser allows it because of the permissions granted above.
  const copied = () => page.evaluate(() => navigator.clipboard.readText())

  await test.step('Ben shows his card', async () => {
    await registerAndGoHome(page, 'ben@example.com')
    await page.goto('/sharing-contacts')
    await page.getByRole('button', { name: 'Share' }).click()
    // The wait begins before the click, since a download that starts at once would otherwise be
    // missed.
    const download = page.waitForEvent('download')
    await page.getByRole('button', { name: 'Save picture' }).click()
    // The name of the file carries the ID without hyphens, which \w does not match: "OV" and ten
    // more characters.
    expect((await download).suggestedFilename()).toMatch(/^Orvane_ID_OV\w{10}\.png$/)
    await page.getByRole('dialog').getByRole('button', { name: 'Copy ID' }).click()
    await expect.poll(copied).toMatch(/^OV-/)
  })
  const id = await copied()

  let code = ''
  await test.step('Ann adds him by the text of his card and sends a design', async () => {
    await signOut(page)
    await registerAndGoHome(page, 'ann@example.com')
    await page.goto('/sharing-contacts')
    // The field gets a whole sentence, as a friend would paste it, and has to find the ID in it.
    await page.getByLabel('Orvane ID').fill(`Send me a design! My Orvane ID is ${id}. Orvane is here.`)
    await page.getByRole('button', { name: 'Add', exact: true }).click()
    await expect(page.getByRole('listitem').getByText('Ben')).toBeVisible()

    // Ann needs a design of her own to give away, so she opens a published one and saves it as
    // new. The picker then lists it.
    await page.goto('/home?loadDesignId=lemon-grove')
    await page.getByRole('application', { name: 'Your design' }).waitFor()
    await page.getByRole('button', { name: 'Save design' }).click()
    await page.getByRole('button', { name: 'Save as new' }).click()
    await expect(page.getByRole('dialog')).toBeHidden()

    await page.goto('/design-picker')
    await page
      .getByRole('button', { name: /Lemon grove/ })
      .first()
      .click()
    await page.getByRole('button', { name: /Give it to a friend/ }).click()
    // This ID has a possible form but belongs to nobody. Two wordings of the refusal are accepted.
    // The dialog has to stay open after it, because Ben is chosen there next.
    await page.getByLabel('Orvane ID').fill('aaaa-bbbb-cc')
    await page.getByRole('button', { name: 'Continue' }).click()
    await expect(page.getByRole('alert')).toContainText(/Nobody has this Orvane ID|on this device/)
    await page.getByRole('button', { name: 'Ben' }).click()
    await page.getByRole('button', { name: 'Continue' }).click()
    await page.getByRole('button', { name: 'Send', exact: true }).click()
    await page.getByRole('button', { name: 'Copy code' }).click()
    // Until the copy arrives, the clipboard still holds Ben's ID, which begins with "OV-". Waiting
    // for "OS-" keeps that from being taken for the code.
    await expect.poll(copied).toMatch(/^OS-/)
    code = await copied()
    await page.getByRole('button', { name: 'Close' }).click()
  })

  await test.step('the code is for nobody else, and a wrong one opens nothing', async () => {
    await page.goto('/designers')
    // Ann is still signed in, so even the sender cannot open the gift.
    await enterCode(page, code)
    await expect(page.getByText(/This gift is for somebody else/)).toBeVisible()
    await page.getByLabel('Code').fill('os-aaaa-aaaa')
    await page.getByRole('button', { name: 'Have a look' }).click()
    await expect(page.getByText(/No gift waits under this code/)).toBeVisible()
  })

  await test.step('Ben keeps it, once', async () => {
    await signOut(page)
    await signIn(page, 'ben@example.com')
    await enterCode(page, code)
    await expect(page.getByRole('img', { name: 'Lemon grove' })).toBeVisible()
    await page.getByRole('button', { name: 'Keep it' }).click()
    await expect(page.getByRole('application', { name: 'Your design' })).toBeVisible()
    await page.goto('/designers')
    // Keeping the gift used up the code: it now gets the same answer as one that never existed.
    await enterCode(page, code)
    await expect(page.getByText(/No gift waits under this code/)).toBeVisible()
  })
})
