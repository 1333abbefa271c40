import react from '@vitejs/plugin-react'
import { defineConfig } from 'vite'
import settings from './package.json' with { type: 'json' }

export default defineConfig({
  plugins: [react()],
  define: { __APP_VERSION__: JSON.stringify(settings.version) },
  build: { target: 'es2022', chunkSizeWarningLimit: 900 },
})
