import { defineConfig } from '@playwright/test'
import journeys from '../playwright.config'
import { googlePort } from './google'

/** The settings of an installation. */
const settings = {
  VITE_FIREBASE_PROJECT_ID: 'demo-orvane',
  VITE_FIREBASE_API_KEY: 'any',
  VITE_FIREBASE_APP_ID: '1:1:web:1',
  VITE_FIREBASE_MESSAGING_SENDER_ID: '1',
  VITE_FIREBASE_STORAGE_BUCKET: 'demo-orvane.appspot.com',
}

const { baseURL = '', launchOptions } = journeys.use!

/** Runs the journeys of `e2e/` with the application as it is built for a Firebase project. */
export default defineConfig({
  ...journeys,
  testDir: '../e2e',
  outputDir: '../test-results',
  grepInvert: /@browser-cloud/,
  reporter: [['list'], ['./google.ts']],
  workers: 1, // they share one project
  use: {
    ...journeys.use,
    launchOptions: {
      ...launchOptions,
      args: [
        `--host-resolver-rules=MAP * 127.0.0.1:${googlePort}, EXCLUDE localhost, EXCLUDE 127.0.0.1`,
        '--ignore-certificate-errors',
      ],
    },
  },
  webServer: {
    command: 'node scripts/start.mjs',
    cwd: '..',
    // The samples are read with Vite, which sets the environment to "development". The build must not inherit that.
    env: { ...settings, NODE_ENV: 'production', PORT: new URL(baseURL).port },
    url: baseURL,
    timeout: 120_000,
  },
})
