import react from '@vitejs/plugin-react'
import { defineConfig } from 'vitest/config'
import { demoWorld } from './demo/plugin.ts'
import { fileOfModule } from './scripts/firstPages.ts'
import { pageTables } from './scripts/pageTables.ts'

export default defineConfig({
  // The host may load the build from any folder.
  base: './',
  envPrefix: 'SHOP_',
  plugins: [react(), pageTables(), demoWorld()],
  cacheDir: `node_modules/.vite/${process.env.SHOP_PORT ?? 'shop'}`,
  build: {
    outDir: process.env.SHOP_DIST ?? 'dist',
    emptyOutDir: true,
    target: 'chrome80',
    cssTarget: 'chrome80',
    reportCompressedSize: false,
    chunkSizeWarningLimit: 1000,
    rolldownOptions: {
      output: {
        codeSplitting: {
          includeDependenciesRecursively: false,
          groups: [
            { name: 'shell', tags: ['$initial'], priority: 1 },
            { name: fileOfModule, debugName: 'first pages' },
          ],
        },
      },
    },
  },
  preview: { port: Number(process.env.SHOP_PORT ?? 4173), host: true },
  server: { port: Number(process.env.SHOP_PORT ?? 5173), host: true },
  test: {
    include: ['{src,demo,tests}/**/*.test.{ts,tsx}'],
    // Some book the ninety days of the demo world's past, for which a busy machine needs many seconds.
    testTimeout: 60_000,
  },
})
