/** The chat's server is always asked for its first page: older messages are reached by a larger one. */
import { type Line, noTalk, type Talk, unseen } from '../conversation/talk'

const STEP = 20

export interface ChatTalk extends Talk {
  /** Of the next request, as the last answer has left it. */
  pageSize: number
}

export const newChat: ChatTalk = { ...noTalk, pageSize: STEP }

/**
 * How many messages to ask for, counted from the newest: always more than are shown. New ones have joined since, and
 * would take the place of the older ones.
 */
export const sizeToAsk = ({ lines, pageSize }: ChatTalk) => (lines.length < pageSize ? pageSize : lines.length + STEP)

/** What was just sent has an id of our own, so its copy is known by what it says. */
const isCopy = (copy: Line, line: Line) =>
  copy.isOwn && line.isOwn && (copy.text ?? '') === (line.text ?? '') && copy.picture === line.picture

/**
 * Takes in a page of the server's messages. One that has joined here since the page was `asked` for stays, unless the
 * page has it too: no later question would bring it.
 */
export function withHistory(talk: ChatTalk, asked: ChatTalk, lines: Line[], totalCount: number): ChatTalk {
  if (lines.length === 0) return talk
  const since = talk.lines.slice(asked.lines.length).filter(line => !lines.some(copy => isCopy(copy, line)))
  return {
    ...talk,
    lines: unseen([], [...lines, ...since]),
    isWhole: sizeToAsk(asked) >= totalCount,
    pageSize: lines.length + STEP,
  }
}
