/*
 * Reads one stored line through both forms of the cart key, and checks that neither takes the
 * other's line nor reports it as lost.
 */
import { expect, test, vi } from 'vitest'
import { onLostLines } from '../core/storage/keyForms'
import { cartKeys } from './keys'

test("a sale and a delivery see nothing of each other's cart, and nobody is told that lines were left out", () => {
  const told = vi.fn()
  onLostLines(told)
  const { sale, delivery } = cartKeys.xs_ls_gwc
  // Storage answers this line whatever key is asked for, so both forms read the same text.
  const holds = (line: object) => vi.stubGlobal('sessionStorage', { getItem: () => JSON.stringify([line]) })

  holds({ id: 'stock-1', goodsName: '农药塑料瓶', specUnitId: 'spec-1', checked: true })
  expect([sale.get(), delivery.get()?.length]).toEqual([undefined, 1])
  holds({ id: '1000', goodsName: '草甘膦', selectCount: 1 })
  expect([sale.get()?.length, delivery.get()]).toEqual([1, []])
  expect(told).not.toHaveBeenCalled()
})
