// npm start: the shop with its demo world, built; npm run dev: the same, reloading as you type.
import { installPackages, root } from './prepare.mjs'

installPackages()
const { build, createServer, preview } = await import('vite')

let server
if (process.argv.includes('--dev')) {
  server = await createServer({ root })
  await server.listen()
} else {
  await build({ root, logLevel: 'warn' })
  server = await preview({ root })
}
console.log('\nThe shop is open:')
server.printUrls()
console.log('\n  Sign in as the owner with 13800000001 and the password demo1234.')
console.log('  The blue tab at the left edge of the page changes to anybody else.\n')
