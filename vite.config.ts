import react from '@vitejs/plugin-react'
import { defineConfig } from 'vite'
import settings from './package.json' with { type: 'json' }
import { offlineFiles } from './scripts/offline-files.mjs'
import { plainIcons } from './scripts/plain-icons.mjs'

export default defineConfig({
  plugins: [plainIcons(), react(), offlineFiles()],
  define: { __APP_VERSION__: JSON.stringify(settings.version) },
  // Names in this folder change with the content, so browsers may keep its files for ever.
  build: { target: 'es2022', assetsDir: 'code', chunkSizeWarningLimit: 900 },
})
