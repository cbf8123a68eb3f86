/*
 * Plays a server whose list grows between two page requests, and checks that reading on to the end
 * neither skips nor repeats a letter.
 */
import { expect, test } from 'vitest'
import { nextPage, noLetters, PAGE_SIZE, withOlder, withSent } from './history'

// With 23 sent, `reached` is 43: page 3 is next and its first 3 are skipped. With 4 received,
// which `reached` does not count, the overlap is dropped by id instead.
test.each([
  { sent: 0, received: 0 },
  { sent: 3, received: 0 },
  { sent: 23, received: 0 },
  { sent: 2, received: 4 },
])(
  '45 letters are read once and in order, with $sent sent and $received received after page 1',
  ({ sent, received }) => {
    const onServer = Array.from({ length: 45 }, (_, place) => `旧${place}`)
    const expected = [...onServer]
    let talk = noLetters
    function readOlder() {
      const start = (nextPage(talk) - 1) * PAGE_SIZE
      const page = [...onServer].reverse().slice(start, start + PAGE_SIZE)
      const records = page.map(text => ({ id: text, msgContent: text }))
      talk = withOlder(talk, talk, records)
    }

    readOlder()
    for (let count = 0; count < received; count++) onServer.push(`来${count}`)
    for (let count = 0; count < sent; count++) {
      const text = `发${count}`
      onServer.push(text)
      expected.push(text)
      talk = withSent(talk, { id: `echo-${count}`, isOwn: true, text })
    }
    // The limit ends the test even if `isWhole` never comes.
    for (let pulls = 0; pulls < 3 && !talk.isWhole; pulls++) readOlder()
    expect(talk.isWhole).toBe(true)
    expect(talk.lines.map(({ text }) => text)).toEqual(expected)
  },
)
