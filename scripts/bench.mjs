// npm run bench: what must stay quick, as ratios from one run on one machine.
import { installPackages } from './prepare.mjs'

installPackages()
const { benchCart } = await import('./benchCart.mjs')
await benchCart()
