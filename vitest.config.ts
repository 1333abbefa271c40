import react from '@vitejs/plugin-react'
import { playwright } from '@vitest/browser-playwright'
import { defineConfig } from 'vitest/config'
import settings from './package.json' with { type: 'json' }
import { browserLaunch } from './scripts/browser.mjs'
import { importedPackages } from './scripts/imported-packages.mjs'

export default defineConfig({
  plugins: [react()],
  define: { __APP_VERSION__: JSON.stringify(settings.version) },
  test: {
    silent: 'passed-only',
    projects: [
      {
        extends: true,
        test: {
          name: 'logic',
          pool: 'threads',
          environment: 'node',
          testTimeout: 20_000, // passwords are hashed slowly on purpose
          setupFiles: ['src/test-setup.ts'],
          include: ['src/**/*.test.ts', 'scripts/**/*.test.mjs'],
          exclude: ['**/*.browser.test.ts'],
        },
      },
      {
        extends: true,
        // Every package is prepared at the start: one that is found later would reload running tests.
        optimizeDeps: { include: importedPackages('src') },
        test: {
          name: 'browser',
          testTimeout: 30_000, // a busy machine is slow, not broken
          expect: { poll: { timeout: 10_000 } },
          include: ['src/**/*.browser.test.ts', 'src/**/*.test.tsx'],
          setupFiles: ['src/test-setup.ts'],
          globalSetup: ['contract/start-servers.ts'],
          browser: {
            enabled: true,
            headless: true,
            connectTimeout: 180_000, // the first start prepares the packages
            screenshotFailures: false,
            viewport: { width: 412, height: 915 },
            provider: playwright({ launchOptions: browserLaunch(), contextOptions: { hasTouch: true } }),
            instances: [{ browser: 'chromium' }],
          },
        },
      },
    ],
  },
})
