/** What tests and the demo panel may do to the world: POST /demo/control/<name> is the function <name> of any file in `control/`. */
import { type Answer, bodyOf, type Call, json } from '../http'
import type { World } from '../ledger/world'

type Controls = Record<string, (world: World, data: unknown) => unknown>

const controls: Controls = Object.assign({}, ...Object.values(import.meta.glob('../control/*.ts', { eager: true })))

export function answer(call: Call): Answer {
  const control = controls[call.path.slice(1)]
  return control ? json(control(call.world, bodyOf(call)) ?? { done: true }) : { status: 404 }
}
