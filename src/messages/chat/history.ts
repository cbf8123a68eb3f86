/** The chat's server is always asked for its first page: older messages are reached by a larger one. */
import { type Line, noTalk, type Talk, unseen } from '../conversation/talk'

const STEP = 20

export interface ChatTalk extends Talk {
  /** Of the next request, as the last answer has left it. */
  pageSize: number
}

export const newChat: ChatTalk = { ...noTalk, pageSize: STEP }

/** The messages that came since the last page may fill the next, which would then bring nothing older and take some away. */
export const sizeToAsk = ({ lines, pageSize }: ChatTalk) => (lines.length < pageSize ? pageSize : lines.length + STEP)

/** What was just sent has an id of our own, so its copy is known by what it says. */
const isCopy = (copy: Line, line: Line) =>
  copy.isOwn && line.isOwn && (copy.text ?? '') === (line.text ?? '') && copy.picture === line.picture

/**
 * The server's lines take the place of those that were shown when it was `asked`. What has joined since stays, unless
 * they hold it: no poll would bring it again.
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
