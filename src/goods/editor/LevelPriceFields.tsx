/*
 * Draws the price inputs of a single package level. The prices are held by the parent: each edit
 * builds a full `LevelPrices` object and hands it to `onChange`. Member and trade prices come in
 * pairs whose edits pass through `withRetail`, which lets them by once there is a retail price.
 */
import { Button } from 'antd-mobile'
import { $http } from '../../core/server'
import { alert, lostMsg, toast } from '../../core/tell'
import { AmountInput } from '../../ui/AmountInput'
import { Field } from '../../ui/Field'
import { goodsKeys } from '../keys'
import { PairFields } from '../prices/PairFields'
import { cut, type LevelPrices, goodsEditorRules as rules, typeRetail } from '../prices/pricePair'

interface Props {
  /** The level's id; none for one that was just added. */
  goodsId: string
  prices: LevelPrices
  onChange(prices: LevelPrices): void
  mayType: boolean
}

const twoDecimals = (typed: string) => cut(typed, 2)

/** What one package level costs, for whom. */
export function LevelPriceFields({ goodsId, prices, onChange, mayType }: Props) {
  // Lays the edited keys over the current prices, so the parent always gets the whole set.
  const change = (edited: Partial<LevelPrices>) => onChange({ ...prices, ...edited })

  async function takeCurrentCost() {
    const { data } = await $http<number | null>({
      url: `/Api/GoodsPrice/GetGoodsCostPriceDynamic?goodsid=${encodeURIComponent(goodsId)}`,
      loading: 'covered',
      lostMsg,
    })
    // Both null and 0 count as no trade and leave the cost as it was; 12.5 arrives in the form as
    // the text "12.5".
    if (data) change({ costPrice: String(data) })
    else toast('没有交易记录，暂无法计算!')
  }

  /** Without a retail price neither discounts nor prices mean anything. */
  function withRetail(next: LevelPrices, edited: keyof LevelPrices) {
    // `next` comes from the pair fields as a complete set of prices, so it replaces the old one
    // without merging.
    if (prices.retailPrice) return onChange(next)
    alert(edited.endsWith('Discount') ? '输入零售价' : '请输入零售价')
    // The refused key is emptied, except `memberPrice`, which keeps the value the form has.
    if (edited !== 'memberPrice') change({ [edited]: '' })
  }

  // The deposit field depends on undefined and not on emptiness: a level whose deposit is an empty
  // text still shows the input.
  return (
    <>
      <Field label="进货价(元)">
        <span className="field-with-button">
          <AmountInput
            aria-label="进货价"
            disabled={!mayType}
            rule={twoDecimals}
            value={prices.costPrice}
            onChange={costPrice => change({ costPrice })}
          />
          <Button size="small" onClick={takeCurrentCost}>
            当前成本价
          </Button>
        </span>
      </Field>
      <Field label="零售价(元)">
        <AmountInput
          aria-label="零售价"
          disabled={!mayType}
          value={prices.retailPrice}
          onChange={typed => onChange(typeRetail(prices, typed, rules))}
        />
      </Field>
      <PairFields
        pair="member"
        label="会员价"
        disabled={!mayType}
        rules={rules}
        prices={prices}
        onChange={withRetail}
      />
      <PairFields pair="trade" label="批发价" disabled={!mayType} rules={rules} prices={prices} onChange={withRetail} />
      {prices.deposit !== undefined && (
        <Field label="押金(元)">
          <AmountInput
            aria-label="押金"
            disabled={!mayType || goodsKeys.regionDeposit.get() !== undefined}
            value={prices.deposit}
            onChange={deposit => change({ deposit })}
          />
        </Field>
      )}
    </>
  )
}
