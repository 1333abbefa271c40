import type { Page } from '@playwright/test'

/** Goes from the login page to the first question of the onboarding. */
export async function register(page: Page, email = 'ann@example.com') {
  await page.goto('/')
  await createAccount(page, email)
}

export async function createAccount(page: Page, email = 'ann@example.com') {
  await page.getByRole('button', { name: 'Create an account' }).click()
  await page.getByLabel('Email address').fill(email)
  await page.getByRole('textbox', { name: /password/i }).fill('needle')
  await page.getByRole('button', { name: 'Create an account' }).click()
  await page.waitForURL(/onboarding|designers/)
}

/** Goes from the first question of the onboarding to the home page. */
export async function answerQuestions(page: Page) {
  const next = page.getByRole('button', { name: 'Next' })
  await next.click()
  await page.getByLabel('Your name').fill('Ann')
  await page.getByLabel('Country').click()
  await page.getByRole('button', { name: 'Greece' }).click()
  for (const title of [
    'How do you weave?',
    'Why Orvane?',
    'All in one workshop',
    'See it before you weave it',
  ]) {
    await next.click()
    await page.getByRole('heading', { name: title }).waitFor()
  }
  await page.getByRole('button', { name: 'Start designing' }).click()
}

/** Goes from the login page to an empty grid in the editor. */
export async function openEditor(page: Page) {
  await register(page)
  await answerQuestions(page)
  await page.getByRole('button', { name: 'To my patterns' }).click()
  await page.getByRole('button', { name: 'Skip' }).click() // the hints for new users
  await page.getByRole('application', { name: 'Your design' }).waitFor()
}

/** Adds beads of the Miyuki tab to the palette and selects the first one for painting. */
export async function takeBeads(page: Page, ...codes: string[]) {
  await page.getByRole('button', { name: 'Colors', exact: true }).click()
  for (const code of codes) {
    await page.getByRole('searchbox').fill(code)
    await page.getByRole('gridcell', { name: code }).click()
  }
  await page.getByRole('button', { name: `+ Palette (${codes.length})` }).click()
  await page.getByRole('button', { name: 'Close' }).click()
}

/**
 * The grid's description of a bead for screen readers. Waits until the catalogues are loaded. Rows and columns start at
 * 1.
 */
export async function beadAt(page: Page, row: number, column: number, name = 'Your design'): Promise<string> {
  const grid = page.getByRole('application', { name })
  const description = grid.getByRole('status')
  // A dialog that has just closed may return the focus to its button.
  while ((await description.textContent()) === '') {
    await grid.focus()
    await page.keyboard.press('ArrowUp')
    await page.waitForTimeout(50)
  }
  for (;;) {
    await grid.focus()
    const [, atRow, atColumn, bead] = /Row (\d+), column (\d+): (.*)/.exec(
      (await description.textContent())!,
    )!
    const [down, right] = [row - Number(atRow), column - Number(atColumn)]
    if (down === 0 && right === 0) {
      if (!bead.startsWith('Custom #') || bead.includes('#FFFFFFFF')) return bead
      await page.waitForTimeout(100)
      continue
    }
    const key = down === 0 ? (right > 0 ? 'ArrowRight' : 'ArrowLeft') : down > 0 ? 'ArrowDown' : 'ArrowUp'
    for (let steps = Math.abs(down || right); steps > 0; steps -= 1) await page.keyboard.press(key)
  }
}

type Bead = readonly [row: number, column: number]

/** The centre of a bead on the page. Waits until the grid has stopped moving. */
async function centreOfBead(page: Page, [row, column]: Bead, name?: string) {
  await beadAt(page, row, column, name)
  const cursor = page.getByRole('application', { name: name ?? 'Your design' }).locator('.cursor')
  let last = await cursor.boundingBox()
  for (;;) {
    await page.waitForTimeout(100)
    const { x, y, width, height } = (await cursor.boundingBox())!
    if (x === last?.x && y === last.y) return { x: x + width / 2, y: y + height / 2 }
    last = { x, y, width, height }
  }
}

export async function touchBead(page: Page, row: number, column: number, name?: string) {
  const { x, y } = await centreOfBead(page, [row, column], name)
  await page.touchscreen.tap(x, y)
}

/** Drags a selection from one bead to another. */
export async function selectBeads(page: Page, from: Bead, to: Bead, name?: string) {
  const [end, start] = [await centreOfBead(page, to, name), await centreOfBead(page, from, name)]
  await page.mouse.move(start.x - 4, start.y - 4)
  await page.mouse.down()
  await page.mouse.move(end.x + 4, end.y + 4, { steps: 4 })
  await page.mouse.up()
}
