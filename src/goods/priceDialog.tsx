/*
 * Opens a form over the prices of one level and posts them when it is submitted. Each keystroke
 * goes through `typeRetail`, `typeDiscount` or `typePrice`, whose result replaces the form's whole
 * set of prices, since one field can move others. Leaving a price field passes the set through
 * `settlePrices`, and so does `submit` before it posts.
 */
import { $http } from '../core/server'
import { toast } from '../core/tell'
import { AmountInput } from '../ui/AmountInput'
import { Field } from '../ui/Field'
import { openForm } from '../ui/formDialog'
import {
  type LevelPrices,
  type Pair,
  priceDialogRules as rules,
  settlePrices,
  typeDiscount,
  typePrice,
  typeRetail,
} from './pricePair'
import type { GoodsPriceRecord } from './records'
import './priceDialog.css'

/** Changes the prices of the smallest level. Answers whether they were saved. */
export async function editPrices(price: GoodsPriceRecord, goodsId: string, costPrice: number | undefined) {
  // A missing amount becomes an empty field, while 0 stays "0"; with `||` instead of `??` a real
  // price of 0 would look unset.
  const text = (amount?: number) => String(amount ?? '')
  const saved = await openForm<LevelPrices>({
    title: '商品价格管理',
    fields: {
      costPrice: text(costPrice),
      retailPrice: text(price.retailPrice),
      memberDiscount: text(price.memberDiscount),
      memberPrice: text(price.memberPrice),
      tradeDiscount: text(price.tradeDiscount),
      tradePrice: text(price.tradePrice),
    },
    // The cost price is shown but cannot be typed in. The retail text is cut to 8 characters
    // before anything is derived from it, so "123456789" counts as "12345678".
    children: (prices, change) => (
      <>
        <Field label="进货价(元)：">
          <AmountInput disabled value={prices.costPrice} />
        </Field>
        <Field label="零售价(元)：">
          <AmountInput
            aria-label="零售价"
            value={prices.retailPrice}
            onChange={typed => change(typeRetail(prices, typed.slice(0, 8), rules))}
          />
        </Field>
        <PairFields pair="member" label="会员价" prices={prices} change={change} />
        <PairFields pair="trade" label="批发价" prices={prices} change={change} />
      </>
    ),
    // Holds back an empty retail price only: "0" is a text that is not empty, and passes.
    check({ retailPrice }) {
      if (!retailPrice) toast('请输入正确的价格！')
      return retailPrice !== ''
    },
    submit(prices) {
      // Settled once more here, since the form can be submitted without a price field ever having
      // been left.
      const { retailPrice, memberPrice, memberDiscount, tradePrice, tradeDiscount } = settlePrices(prices, rules)
      // `costPrice` goes back as the caller gave it, not as the text of the disabled field.
      return $http({
        url: '/Api/GoodsPrice/Edit',
        data: {
          id: price.id,
          goodsId,
          costPrice,
          retailPrice,
          memberPrice,
          memberDiscount,
          tradePrice,
          tradeDiscount,
          isEditGoodsPrice: true,
        },
        lostMsg: '数据提交失败，请稍后重试',
      })
    },
  })
  return saved !== undefined
}

interface PairProps {
  pair: Pair
  label: string
  prices: LevelPrices
  change(prices: LevelPrices): void
}

/**
 * One row serves both pairs, as the field names are built from `pair`: "trade" reads
 * `tradeDiscount` and `tradePrice`.
 */
const PairFields = ({ pair, label, prices, change }: PairProps) => (
  <Field label={`${label}(元)：`}>
    <span className="price-pair">
      <AmountInput
        aria-label={`${label}折扣`}
        maxLength={8}
        value={prices[`${pair}Discount`]}
        onChange={typed => change(typeDiscount(prices, pair, typed, rules))}
      />
      折 =
      <AmountInput
        aria-label={label}
        value={prices[`${pair}Price`]}
        onChange={typed => change(typePrice(prices, pair, typed, rules))}
        onBlur={() => change(settlePrices(prices, rules))}
      />
    </span>
  </Field>
)
