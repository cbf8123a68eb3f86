import { type Amount, decimal, toThousands } from '../../core/values/money'
import { isAnonymous } from '../../members/buyer'
import type { MemberCropRecord, MemberRecord } from '../../members/records'
import type { Settlement } from '../../money/settlement'
import type { CheckoutTotals } from '../../sale/checkout/checkoutState'
import { type OrderBuilder, retailOrder } from '../../sale/payment/order'
import { allowanceRefusal } from './allowance'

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

/** Why a sale is not posted: it must name its member and the crop whose allowance it was tested against. */
export function saleRefusal(
  buyer: MemberRecord,
  crop: MemberCropRecord | undefined,
  cropId: string | undefined,
  retailTotal: Amount,
) {
  if (isAnonymous(buyer)) return '请选择会员'
  return allowanceRefusal(cropId && cropId === String(crop?.id) ? crop : undefined, retailTotal)
}

/** The account as such an order leaves it, and the change. It books no debt, so its receipt names none. */
export const accountFigures = ({ totals }: { totals: CheckoutTotals }) => ({
  MemberTotalAmount: toThousands(totals.balanceBefore),
  AccountDeductibleAmount: '0.00',
  UppaidAmount: toThousands(Math.max(totals.changeOrDebt, 0)),
})

export const NO_ACCOUNT = '零差价订单不扣余额、不记欠款，积分不入账'

/** What the checkout shows as deducted or owed is in no field of the order, so nobody would ever ask for it. */
export function unpaidCaution({ accountDeductibleAmount, uppaidAmount }: Settlement): string | undefined {
  const unpaid = decimal(accountDeductibleAmount).minus(uppaidAmount)
  return unpaid.gt(0) ? `${NO_ACCOUNT}，本单还有 ${toThousands(unpaid)} 元未收，是否继续？` : undefined
}
