/*
 * Lays out one conversation in a list: name, the first ten characters of the time, note and unread
 * badge.
 */
import { Badge } from 'antd-mobile'

interface Props {
  name?: string | null
  time?: string | null
  note?: string | null
  /**
   * Null, undefined and 0 all fail the comparison with 0, so no badge is drawn.
   */
  unread?: number | null
}

/** What a list of conversations says of one. */
export const PartnerLines = ({ name, time, note, unread }: Props) => (
  <span className="ends">
    <b className="clip">{name}</b>
    <span className="soft number">{time?.slice(0, 10)}</span>
    <span className="soft clip">{note}</span>
    {Number(unread) > 0 && <Badge content={unread} />}
  </span>
)
