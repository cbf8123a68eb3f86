/** What a pesticide's label says: its code, and its texts on their way to the label view. */
import type { PesticideRegistration } from '../records'

const classes: Record<string, string> = { 1: 'PD', 2: 'WP', 3: 'LS' }

/** The unit identification code in a scanned text, and the registration number that its first seven digits stand for. */
export function parsePesticideCode(text: string) {
  const code32 = /\d{32}/.exec(text)?.[0]
  return code32 ? { code32, number: `${classes[code32[0]] ?? ''}20${code32.slice(1, 7)}` } : undefined
}

/** Holds no "%". The view writes one behind the total content; doses and dilutions keep theirs in full width. */
export const tagInfoOf = (pesticide: PesticideRegistration) =>
  JSON.stringify({ ...pesticide, TotalContent: String(pesticide.TotalContent ?? '').replace(/[%％]/g, '') }).replace(
    /%/g,
    '％',
  )

/** Of what `tagInfoOf` has handed on. A content that ends in a unit of its own, as "200克/升" does, is no percentage. */
export const totalContentText = ({ TotalContent }: PesticideRegistration) =>
  /\d\s*$/.test(TotalContent ?? '') ? `${TotalContent}%` : TotalContent
