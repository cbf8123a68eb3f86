/** What gets into a number field: digits, one point, and a minus where the form makes something of it. */
import { writtenNumber } from '../values/money'

/** What differs from field to field. */
export interface NumberShape {
  /** Further decimals are cut; two unless it is said. */
  decimals?: number
  /** Takes a minus, which the form refuses or counts as 0. */
  signed?: boolean
  /** A zero in front stays, to be refused: whoever types "05" may mean 0.5. */
  keepsZeros?: boolean
}

/** The shape of points, days and all else that is counted in ones. */
export const whole: NumberShape = { decimals: 0 }

/** For a form that tells of each wrong number by itself. */
export const uncut: NumberShape = { decimals: Infinity, signed: true, keepsZeros: true }

const fullWidthOffset = 0xfee0

/** For a form that counts what is below 0 as nothing. */
export const fromZero = (typed: string) => (typed.startsWith('-') ? '0' : typed)

/** A Chinese keyboard's points, minus and digits as the plain ones. */
const plain = (typed: string) =>
  typed
    .replace(/[。｡]/g, '.')
    .replace(/[０-９．－]/g, sign => String.fromCharCode(sign.charCodeAt(0) - fullWidthOffset))

/**
 * What a field holds after a key or a paste. "￥1,234.50" and "+5" are read as the one number in them. Undefined where
 * a text holds more than one: "1,5" without its comma would be 15, so none of it gets in.
 */
export function typedNumber(typed: string, shape: NumberShape = {}): string | undefined {
  const text = plain(typed)
  const { decimals = 2, signed, keepsZeros } = shape
  if (!/\d/.test(text)) return (signed && text.includes('-') ? '-' : '') + (text.includes('.') ? '0.' : '')
  const [read, sign, digits] = writtenNumber.exec(text) ?? []
  if (!read) return undefined
  const [ones, fraction] = digits.replace(/,/g, '').split('.')
  return (
    (signed ? sign : '') +
    (keepsZeros ? ones : ones.replace(/^0*(?=\d)/, '') || '0') +
    (fraction === undefined ? '' : `.${fraction.slice(0, decimals)}`)
  )
}
