import { alert } from '../core/tell'

/**
 * Tells which lines of a cart are of goods that a colleague has deleted or taken off the shelf. The server refuses the
 * whole order for them, and need not say which they are.
 */
export function tellOfGoneGoods(lines: { id: string; name: string }[], offered: { id: string }[]) {
  const gone = lines.filter(line => !offered.some(({ id }) => id === line.id))
  if (offered.length > 0 && gone.length > 0)
    alert(`${gone.map(({ name }) => name).join('、')}已下架或删除，请从购物车中删除`)
}
