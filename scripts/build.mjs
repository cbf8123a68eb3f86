// npm run build: what a host loads, into dist/.
import { installPackages, root } from './prepare.mjs'

installPackages()
const { build } = await import('vite')
await build({ root })
