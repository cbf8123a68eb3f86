/**
 * The one rule for numbers that are typed. It never takes a character out from between digits, since
 * "1,5" would become 15: what it cannot read stays as typed, and is no number.
 */

/** What a field takes. */
export interface NumberShape {
  /** Further decimals are cut; two unless it is said. With 0 a point makes the text no number. */
  decimals?: number
  /** With no decimals: they are cut all the same. The point stays, or the digits behind it would join those before. */
  cutsFraction?: boolean
  signed?: boolean
  /** A zero in front stays, to be refused: whoever types "05" may mean 0.5. */
  keepsZeros?: boolean
}

const fullWidthOffset = 0xfee0

/** A Chinese keyboard's points, minus and digits as the plain ones. */
const plain = (typed: string) =>
  typed
    .replace(/[。｡]/g, '.')
    .replace(/[０-９．－]/g, sign => String.fromCharCode(sign.charCodeAt(0) - fullWidthOffset))

const takesPoint = ({ decimals, cutsFraction }: NumberShape) => decimals !== 0 || cutsFraction

/** What a field holds after a key. */
export function typedNumber(typed: string, shape: NumberShape = {}): string {
  const text = plain(typed).trimStart()
  const [read, sign, ones, fraction = ''] = /^(-?)(\d*)(\.\d*)?$/.exec(text) ?? []
  if (!read || (sign && !shape.signed) || (fraction && !takesPoint(shape))) return text
  return sign + (shape.keepsZeros ? ones : ones.replace(/^0+(?=\d)/, '')) + fraction.slice(0, (shape.decimals ?? 2) + 1)
}

/** Whether a field is marked, and its form must refuse it. An empty one is not: it is for the form to miss it. */
export function isMistyped(typed: string | number | null | undefined, shape: NumberShape = {}): boolean {
  const text = String(typed ?? '')
  const digits = shape.signed ? text.replace(/^-/, '') : text
  return text !== '' && !(takesPoint(shape) ? /^(\d+\.?\d*|\.\d+)$/ : /^\d+$/).test(digits)
}

/** The shape of points, days and all else that is counted in ones. */
export const whole: NumberShape = { decimals: 0 }

/** The same where 7.8 counts as 7. The field then holds "7.", which is sent as `decimal` reads it. */
export const cutWhole: NumberShape = { decimals: 0, cutsFraction: true }
