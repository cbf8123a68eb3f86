/** The pages of a conversation of letters are counted from its newest, so each further letter moves them all. */
import { type Line, noTalk, type Talk, unseen, withNewer } from '../conversation/talk'
import type { MessageRecord } from '../records'

export const PAGE_SIZE = 20
const SENT_BY_USER = 1

export interface LetterTalk extends Talk {
  /** How far into the server's list the lines reach. */
  reached: number
}

export const noLetters: LetterTalk = { ...noTalk, reached: 0 }

export const nextPage = ({ reached }: LetterTalk) => Math.floor(reached / PAGE_SIZE) + 1

export const withSent = (talk: LetterTalk, line: Line) => ({ ...withNewer(talk, [line]), reached: talk.reached + 1 })

const lineOf = ({ id, msgSourceType, msgContent, time }: MessageRecord): Line => ({
  id,
  isOwn: Number(msgSourceType) === SENT_BY_USER,
  text: msgContent,
  time,
})

/** Puts the page that followed on `asked` above what is shown. */
export function withOlder(talk: LetterTalk, asked: LetterTalk, page: MessageRecord[]): LetterTalk {
  const older = unseen(talk.lines, page.slice(asked.reached % PAGE_SIZE).map(lineOf))
  return {
    ...talk,
    lines: [...older.reverse(), ...talk.lines],
    isWhole: page.length < PAGE_SIZE,
    reached: nextPage(asked) * PAGE_SIZE + talk.reached - asked.reached,
  }
}
