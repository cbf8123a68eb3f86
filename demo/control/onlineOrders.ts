import { diceOf } from '../ledger/dice'
import { byFarmer, placeDeal, takeNextStep } from '../ledger/onlineTrade'
import { openFranchise } from '../ledger/outgoingOrders'
import { type FarmersWish, placeWebShopOrder } from '../ledger/webShopOrders'
import type { World } from '../ledger/world'

export const deal = placeDeal
export const franchise = openFranchise

/** A farmer orders in the head store's web shop; the demo panel leaves the goods to him. */
export const farmerOrders = (world: World, wish: FarmersWish | { isDelivered: boolean }) =>
  'goods' in wish ? placeWebShopOrder(world, wish) : byFarmer(wish.isDelivered)(world, diceOf(world.newId()))

/** The other side takes its step. */
export function nextOrderStep(world: World, { id }: { id: string }) {
  takeNextStep(world, world.onlineOrders.find(order => order.id === id)!)
}
