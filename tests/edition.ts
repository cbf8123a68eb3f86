import { spawn } from 'node:child_process'
import { test as standard } from './shop'

/**
 * Scenarios of an edition, which is another build. The worker that runs them makes and serves it, so
 * other runs pay nothing for it. Keep a file of them in one worker: `test.describe.configure({ mode: 'default' })`.
 */
export const edition = (name: string, flags: Record<string, string>) =>
  standard.extend<object, { editionShop: string }>({
    editionShop: [
      async ({ browserName: _ }, use, { workerIndex, project }) => {
        const settings = {
          ...flags,
          SHOP_PORT: '0',
          SHOP_DIST: `${project.outputDir}/${name}-${workerIndex}`,
        }
        const server = spawn(process.execPath, ['scripts/start.mjs'], {
          env: { ...process.env, ...settings, NO_COLOR: '1', FORCE_COLOR: undefined },
          stdio: ['ignore', 'pipe', 'inherit'],
        })
        process.once('exit', () => server.kill())
        const address = await new Promise<string>((resolve, reject) => {
          server.stdout.on('data', said => {
            const [served] = /http:\/\/localhost:\d+/.exec(said) ?? []
            if (served) resolve(served)
          })
          server.on('exit', () => reject(new Error(`the ${name} edition was not built`)))
        })
        await use(address)
        server.kill()
      },
      { scope: 'worker', timeout: 300_000 },
    ],
    baseURL: ({ editionShop }, use) => use(editionShop),
  })
