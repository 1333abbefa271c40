import { defineConfig } from '@playwright/test'
import { browserLaunch } from './scripts/browser.mjs'

const port = Number(process.env.PORT) || 4173

/** Journeys through the built application, as on a phone. */
export default defineConfig({
  testDir: 'e2e',
  fullyParallel: true,
  reporter: 'list',
  // Generous, for machines that do other work beside: a journey that works ends long before.
  timeout: 150_000,
  expect: { timeout: 30_000 },
  // A journey that needs its second try is reported as flaky.
  retries: 1,
  use: {
    baseURL: `http://localhost:${port}`,
    viewport: { width: 412, height: 915 },
    hasTouch: true,
    launchOptions: browserLaunch(),
    screenshot: 'only-on-failure',
  },
  webServer: {
    command: 'node scripts/start.mjs',
    env: { PORT: String(port) },
    url: `http://localhost:${port}`,
    timeout: 120_000,
  },
})
