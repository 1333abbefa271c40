import type { Page } from '@playwright/test'

/** From the login page to the first question. */
export async function register(page: Page, email = 'ann@example.com') {
  await page.goto('/')
  await page.getByRole('button', { name: 'Create an account' }).click()
  await page.getByLabel('Email address').fill(email)
  await page.getByRole('textbox', { name: /password/i }).fill('needle')
  await page.getByRole('button', { name: 'Create an account' }).click()
  await page.waitForURL('/onboarding')
}
