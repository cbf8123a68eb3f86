import { type OrderBuilder, retailOrder } from '../../sale/payment/order'

/** A retail order for a crop. It moves neither balance nor points, whatever the checkout shows. */
export function zeroMarkupOrder(zeroPriceCropId: string | null, ...sale: Parameters<OrderBuilder>) {
  const order = retailOrder(...sale)
  return {
    ...order,
    saleGoods: order.saleGoods.map(({ goodsType: _, isGoodsSuit, ...line }) =>
      isGoodsSuit ? line : { ...line, goodsSuitId: undefined },
    ),
    accountDeductibleAmount: 0,
    payEndAccountDeductibleAmount: 0,
    uppaidAmount: 0,
    totalScore: 0,
    isZeroPrice: true,
    zeroPriceCropId,
  }
}
