/*
 * Adds the request's body to the world's `sent` list if the `eoptoken` header matches, otherwise
 * answers 401.
 */
import { type Answer, bodyOf, type Call, json } from '../http'

/** Keeps push tokens. */
export function answer(call: Call): Answer {
  if (call.headers.eoptoken !== 'demo-eop') return json({ Code: 0 }, 401)
  call.world.sent.push({ to: 'crm', body: bodyOf(call) })
  return json({ Code: 1 })
}
