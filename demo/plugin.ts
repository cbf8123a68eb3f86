import { readFile } from 'node:fs/promises'
import type { IncomingMessage, ServerResponse } from 'node:http'
import { resolve } from 'node:path'
import { build, type Connect, type Plugin, runnerImport } from 'vite'

const here = import.meta.dirname

/**
 * The world outside the shop, played by the development and the preview server: every address below
 * /demo/ is answered by `demo/server.ts`, and a script that plays the native host is added to the
 * document. Nothing of this is in what `npm run build` makes.
 */
export function demoWorld(): Plugin {
  const hostScript = '<script src="/demo/host.js"></script>'

  async function serve(middlewares: Connect.Server, documentFrom?: string) {
    const { module } = await runnerImport<typeof import('./server')>(resolve(here, 'server.ts'))
    const script = bundleHost()
    async function answer(request: IncomingMessage, response: ServerResponse, next: Connect.NextFunction) {
      // Storage clients address an object as /<bucket>/<name>.
      request.url = (request.url ?? '').replace(/^\/demo-bucket\//, '/demo/bucket/')
      const path = request.url.split('?')[0]
      // The name of a built file changes with its content.
      if (path.startsWith('/assets/')) response.setHeader('Cache-Control', 'max-age=31536000, immutable')
      if (path === '/demo/empty') {
        response.setHeader('Content-Type', 'text/html')
        response.end('<link rel="icon" href="data:,">')
      } else if (path === '/demo/host.js') {
        response.setHeader('Content-Type', 'text/javascript; charset=utf-8')
        response.end(await script)
      } else if (path.startsWith('/demo/')) {
        await module.answer(request, response)
      } else if (documentFrom && (path === '/' || path === '/index.html')) {
        const document = await readFile(resolve(documentFrom, 'index.html'), 'utf8')
        response.setHeader('Content-Type', 'text/html; charset=utf-8')
        response.end(document.replace('<head>', `<head>${hostScript}`))
      } else next()
    }
    // Also while the shop is built anew beneath the server, as by the tests: the document is missing for a moment.
    middlewares.use((request, response, next) => void answer(request, response, next).catch(next))
  }

  return {
    name: 'demo-world',
    configureServer: server => serve(server.middlewares),
    configurePreviewServer: server => serve(server.middlewares, server.config.build.outDir),
    transformIndexHtml: {
      order: 'pre',
      handler: (html, context) => (context.server ? html.replace('<head>', `<head>${hostScript}`) : html),
    },
  }
}

/** The demo host as one script, run before the shop's own. */
async function bundleHost(): Promise<string> {
  const result = await build({
    configFile: false,
    logLevel: 'warn',
    build: {
      write: false,
      target: 'chrome80',
      lib: { entry: resolve(here, 'host/main.ts'), formats: ['iife'], name: 'demoHost' },
    },
  })
  const [bundle] = Array.isArray(result) ? result : [result]
  if (!('output' in bundle)) throw new Error('the demo host was not built')
  return bundle.output[0].code
}
