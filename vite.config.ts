import react from '@vitejs/plugin-react'
import { defineConfig } from 'vite'
import settings from './package.json' with { type: 'json' }
import { codeFiles, directImports, earlyEditor } from './scripts/code-files.mjs'
import { lettersInRem } from './scripts/letters-in-rem.mjs'
import { licences } from './scripts/licences.mjs'
import { offlineFiles } from './scripts/offline-files.mjs'
import { plainIcons } from './scripts/plain-icons.mjs'

const { collect, write } = licences()

export default defineConfig({
  css: { postcss: { plugins: [lettersInRem] } },
  plugins: [plainIcons(), react(), directImports(), earlyEditor(), collect(), write(), offlineFiles()],
  define: { __APP_VERSION__: JSON.stringify(settings.version) },
  // The library of printed documents runs in nothing older.
  worker: { format: 'es', plugins: () => [collect()] },
  // Names in this folder change with the content, so browsers may keep its files for ever.
  build: {
    target: 'es2022',
    assetsDir: 'code',
    chunkSizeWarningLimit: 900,
    // Files that were put together may import each other: each module still runs after those that it needs.
    rolldownOptions: { output: { codeSplitting: codeFiles(), strictExecutionOrder: true } },
  },
})
