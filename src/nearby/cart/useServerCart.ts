import { useEffect, useRef, useState } from 'react'
import { $http, $list, $record, GivenUp, orElse } from '../../core/servers/server'
import { loading } from '../../core/tell'
import type { PeripheralCartLine, PeripheralSettlement } from '../records'
import { buyerId, buyerUrl } from '../requests'
import { cartSkuLine } from './cartLines'

export type ServerCart = ReturnType<typeof useServerCart>

/**
 * The user's cart at one seller. Its calls go out one after another, so that the last quantity tapped is the last
 * saved, and nothing is settled before page and server agree.
 */
export function useServerCart(storeId: string) {
  const owner = { storeId, userId: buyerId() }
  const [lines, setLines] = useState<PeripheralCartLine[]>([])
  const [isUnread, setUnread] = useState(false)
  const turns = useRef({ last: Promise.resolve<unknown>(undefined), unsaved: 0, failed: 0 }).current
  /** What the server said last; nothing once that may have changed. */
  const known = useRef<PeripheralCartLine[]>()

  function inTurn<Answer>(work: () => Promise<Answer>): Promise<Answer> {
    const done = turns.last.then(work)
    turns.last = done.catch(orElse(undefined))
    return done
  }

  async function read() {
    known.current = undefined
    try {
      const held = await $list<PeripheralCartLine>({ url: buyerUrl('QueryUserCartGoodsSKUByStoreId', owner) })
      // A line that was taken out is saved with 0, and a server may keep it so.
      known.current = held.filter(line => line.quantity > 0)
    } finally {
      setUnread(!known.current)
    }
    // Or a quantity would jump back under the finger.
    if (turns.unsaved === 0) setLines(known.current)
    return known.current
  }

  useEffect(() => void inTurn(read), [])

  /** Sets quantity and ways of a SKU. Whatever comes of it, the cart is read again. */
  function save(line: Omit<PeripheralCartLine, 'id' | 'storeId' | 'userId'>, onFailure?: () => void) {
    turns.unsaved++
    return inTurn(async () => {
      try {
        await $http({ url: buyerUrl('SaveUserCartGoodsSKU'), data: cartSkuLine({ ...line, ...owner }) })
      } catch (failure) {
        turns.failed++
        onFailure?.()
        throw failure
      } finally {
        if (--turns.unsaved === 0) await read().catch(orElse(undefined))
      }
    })
  }

  const show = (skuId: string, quantity: number) =>
    setLines(shown => shown.map(line => (line.skuId === skuId ? { ...line, quantity } : line)))

  const covered = <Answer>(work: () => Promise<Answer>) => loading(inTurn(work), { covered: true, text: '操作中...' })

  return {
    lines,
    /** The last reading failed: the server may hold other lines than these. */
    isUnread,
    readAgain: () => covered(read),
    save,

    /** Shown at once; 0 takes the line out. */
    setQuantity(line: PeripheralCartLine, quantity: number) {
      show(line.skuId, quantity)
      save({ ...line, quantity }, () => show(line.skuId, line.quantity))
    },

    lineOf: (skuId: string) =>
      covered(async () => {
        const url = buyerUrl('QueryUserCartGoodsBySKUId', { skuId, userId: owner.userId })
        const { data } = await $http<PeripheralCartLine>({ url })
        return data?.id && data.quantity > 0 ? data : null
      }),

    clear: () =>
      covered(async () => {
        try {
          await $http({ url: buyerUrl('DeleteUserStoreCart', owner) })
        } finally {
          await read()
        }
      }),

    /** A refusal may come of a price that the seller has changed: the cart then shows the new one. */
    settle() {
      const { failed } = turns
      return covered(async () => {
        // The cart is no longer the one that was on screen at the tap, and the user has been told why.
        if (turns.failed > failed) throw new GivenUp()
        const data = { ...owner, goodsSKUList: (known.current ?? (await read())).map(cartSkuLine) }
        try {
          return await $record<PeripheralSettlement>({ url: buyerUrl('UserSubmitGoods'), data })
        } catch (failure) {
          await read()
          throw failure
        }
      })
    },
  }
}
