import { open } from '../../core/navigation/address'
import { toast } from '../../core/tell'
import { supplierKeys } from '../keys'
import type { Shortage } from './stock'

/** Hands what a distributor runs short of to the distribution sale, which proposes it. */
export function replenish(disId: string, warnGoods: Shortage[]) {
  if (warnGoods.length === 0) return toast('当前页无库存不足商品，无需进行分销配货')
  supplierKeys.transGoods.set({ warnGoods, disId })
  open('onlineSale')
}
