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
console.log('\n  Sign in as the owner with 13800000001, or as a clerk with 13800000002; the password is demo1234.')
console.log('  13800000003 owns its branch. Every SMS code is 1234; 横村便民农资店 can be bound with it.')
console.log('  The branch lies in the county that binds members and suppliers to registered stores.')
console.log('  13800000009 has no store yet: licence number 33012220088 fills one in.\n')
