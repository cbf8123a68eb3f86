/** What the card readers say, in the fields of a member. */
import type { IdCard } from '../core/host/host'
import { Format, readTime } from '../core/values/time'
import type { CardFields } from './records'

export type ReadCard = Partial<CardFields & { memberName: string; address: string }>

/** "yyyyMMdd". The cards of older people have no end, and say so; whatever else is no date stays for the clerk to see. */
function cardDate(text: string) {
  if (text === '长期') return ''
  const date = readTime(text.replace(/[年月]/g, '-'))
  return date ? Format(date, 'yyyyMMdd') : text
}

/** The reader of the desktop terminal says "3" for a card and "-1" when there is no reader. Anything else is nothing. */
export function readDesktopCard(answer: string): ReadCard | 'no reader' | undefined {
  let said: { code?: unknown; data?: Record<string, unknown> | null } | null
  try {
    said = JSON.parse(answer)
  } catch {
    return undefined
  }
  if (String(said?.code) === '-1') return 'no reader'
  if (String(said?.code) !== '3') return undefined
  const field = (name: string) => String(said?.data?.[name] ?? '')
  return {
    memberName: field('name'),
    idCardNo: field('idCard'),
    address: field('addr'),
    birthday: cardDate(field('birthDay')),
    organ: field('department'),
    startDate: cardDate(field('strartDate')),
    endDate: cardDate(field('endDate')),
    sex: field('sex'),
    nation: field('people'),
  }
}

export const readTerminalCard = (card: Partial<IdCard>): ReadCard => ({
  memberName: card.name ?? '',
  idCardNo: card.idCardNo ?? '',
  birthday: card.birthday ?? '',
  organ: card.department ?? '',
  sex: card.sex ?? '',
})

/** Older records hold other text in front of the picture's address. */
export function cardPicture(idCardUrl?: string | null) {
  const stored = idCardUrl ?? ''
  return stored.slice(Math.max(0, stored.lastIndexOf('http')))
}
