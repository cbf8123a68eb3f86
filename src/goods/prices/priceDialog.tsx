/*
 * Lets the stored prices of a level be changed in a form and posts the result. `openRecordForm` is
 * given the loader, the mapping from record to fields and the parts that belong together, and
 * beside them the form itself. Typing derives a new set of prices, leaving a price field settles
 * that pair, and `submit` settles both.
 */
import { $http } from '../../core/servers/server'
import { alert, lostMsg, toast } from '../../core/tell'
import { toThousands } from '../../core/values/money'
import { Field } from '../../ui/forms/Field'
import { openRecordForm } from '../../ui/forms/formDialog'
import { NumberInput } from '../../ui/forms/NumberInput'
import type { GoodsRecord } from '../records'
import { loadPrices } from './loadPrices'
import { PairFields } from './PairFields'
import { priceFields, priceParts, priceDialogRules as rules, settlePair, typeRetail } from './pricePair'

/** Changes the prices of the smallest level, and then shows them by `reload`. Answers whether they were saved. */
export async function editPrices(level: GoodsRecord, reload: () => unknown, showsCost?: boolean) {
  // This holds for the smallest level alone, whose id is the `baseGoodsId` that `loadPrices` asks
  // by.
  const goodsId = level.id
  const stored = { load: () => loadPrices(goodsId), fieldsOf: priceFields, ...priceParts }
  const saved = await openRecordForm(stored, () => ({
    title: '商品价格管理',
    reload,
    children: (prices, change) => (
      <>
        <Field label="商标名">{level.goodsName}</Field>
        <Field label="包装">
          <strong>1级 {level.packageUnit}</strong>
          <div className="soft">其他包装请在“编辑”中改价</div>
        </Field>
        {showsCost && <Field label="进货价(元)：">￥{toThousands(prices.costPrice)}</Field>}
        <Field label="零售价(元)：">
          <NumberInput
            aria-label="零售价"
            maxLength={8}
            value={prices.retailPrice}
            onChange={typed => change(typeRetail(prices, typed, rules))}
          />
        </Field>
        {(['member', 'trade'] as const).map(pair => (
          <PairFields
            key={pair}
            pair={pair}
            label={{ member: '会员价', trade: '批发价' }[pair]}
            lineLabel={label => `${label}(元)：`}
            prices={prices}
            rules={rules}
            onChange={change}
            onBlur={() => change(settlePair(prices, pair, rules))}
          />
        ))}
      </>
    ),
    check({ retailPrice }) {
      // One digit is enough to pass this test, so an empty text and a lone "." are refused while
      // "0" is accepted.
      if (!/\d/.test(retailPrice)) toast('请输入正确的价格！')
      // A price that was loaded may have more decimals than can be typed.
      else if (/\.\d{3}/.test(retailPrice)) alert('请输入至小数点后2位！')
      else return true
      return false
    },
    submit(prices, { id, costPrice }) {
      // Each call settles one pair, so the result of the first feeds the second. A price left
      // blank is filled here even if its field was never left: at a retail price of "20", a blank
      // member price is posted as "20.00" with the discount "10.00".
      const { retailPrice, memberPrice, memberDiscount, tradePrice, tradeDiscount } = settlePair(
        settlePair(prices, 'member', rules),
        'trade',
        rules,
      )
      // `id` names the price record and `goodsId` the level. The form only displays the cost
      // price, so it is sent as the record has it.
      return $http({
        url: '/Api/GoodsPrice/Edit',
        data: {
          id,
          goodsId,
          costPrice,
          retailPrice,
          memberPrice,
          memberDiscount,
          tradePrice,
          tradeDiscount,
          isEditGoodsPrice: true,
        },
        lostMsg,
      })
    },
  }))
  return saved !== undefined
}
