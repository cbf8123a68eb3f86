import { createDecipheriv } from 'node:crypto'
import { type Answer, bodyOf, type Call, json } from '../http'

/** Usage events come enciphered: the initial vector, then the text, in Base64. */
export function answer(call: Call): Answer {
  const bytes = Buffer.from(bodyOf(call).data, 'base64')
  const decipher = createDecipheriv('aes-128-cbc', 'demo-usage-key-1', bytes.subarray(0, 16))
  const event = Buffer.concat([decipher.update(bytes.subarray(16)), decipher.final()]).toString()
  call.world.sent.push({ to: 'usage', body: JSON.parse(event) })
  return json({ code: 1 })
}
