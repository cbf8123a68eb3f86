/** Stands in for what the host has recorded: a second of a soft tone, as a wave file of one 8-bit channel. */
import type { Answer } from '../http'

const RATE = 8000

const word = (value: number) => Buffer.from(Uint32Array.of(value).buffer)
const chunk = (name: string, ...parts: Buffer[]) => {
  const content = Buffer.concat(parts)
  return Buffer.concat([Buffer.from(name), word(content.length), content])
}

export function answer(): Answer {
  const format = chunk('fmt ', Buffer.of(1, 0, 1, 0), word(RATE), word(RATE), Buffer.of(1, 0, 8, 0))
  const tone = Buffer.from(Array.from({ length: RATE }, (_, sample) => 128 + 20 * Math.sin(sample / 3)))
  return {
    headers: { 'Content-Type': 'audio/wav' },
    body: chunk('RIFF', Buffer.from('WAVE'), format, chunk('data', tone)),
  }
}
