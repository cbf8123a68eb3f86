/*
 * The form for a collection from a farmer: OrderFormPage does the common part, and this page adds
 * the payment switch, the amount boxes and the step after saving. The region's rule and the user's
 * choice together make `isFarmerSettlementFunds`, which goes to the form as an own field. After
 * the save, the same flag in the request decides whether a bank card is looked for.
 */
import { Button } from 'antd-mobile'
import { useState } from 'react'
import { kept } from '../../core/keys'
import { back, replace } from '../../core/navigation/address'
import { $http, ifRefused, orElse } from '../../core/servers/server'
import { confirm, lostMsg, tickRead } from '../../core/tell'
import { ToMoney } from '../../core/values/money'
import { yesNo } from '../../core/values/words'
import { Switch } from '../../ui/choices/Tick'
import { Field, numberFields } from '../../ui/forms/Field'
import { useDraft } from '../../ui/useDraft'
import { useLoading } from '../../ui/useLoading'
import { collection, measureOf, quantityShape } from '../collection/collection'
import type { LineEditor } from '../form/LineCard'
import { formOwner, OrderFormPage } from '../form/OrderFormPage'
import { type FormLine, isWeighed } from '../form/orderForm'
import { orderFormDrafts } from '../keys'
import type { RecyclingOrderRequest, RegionProceedsConfig } from '../records'

/** Undefined where the server refuses: it knows no rule for the region. */
async function getProceeds(): Promise<RegionProceedsConfig | undefined> {
  const regionId = encodeURIComponent(kept.cookieUserInfo.get()?.regionId ?? '')
  const url = `/Api/SWCommon/GetConfigRegionIndependentProceeds?regionId=${regionId}`
  const answer = await $http<RegionProceedsConfig>({ url, lostMsg }).catch(ifRefused(undefined))
  // Keeps two kinds of nothing apart. A refusal stays undefined, so the caller falls back on the
  // rule it kept; an answer with empty data becomes {}, a known rule with neither flag set.
  return answer && (answer.data ?? {})
}

/** Without an answer he is taken to have one. */
async function hasCard(phone: string) {
  const url = `/Api/SWBankCard/FarmerSearchBankByPhone?phone=${encodeURIComponent(phone)}`
  const answer = await $http({ url, loading: 'covered', showMsg: false }).catch(orElse(undefined))
  // False only for an answer that came with empty data, and that alone leads to the question in
  // `leave`.
  return !answer || Boolean(answer.data)
}

/** A fee that goes to the giver's card needs a card. */
async function leave({ isFarmerSettlementFunds, giver, phone }: RecyclingOrderRequest) {
  // The flag is tested first, so no lookup is made where the fee does not go to a card. Declining
  // the question leads back just as having a card does.
  const lacksCard = isFarmerSettlementFunds && !(await hasCard(phone))
  // The tick of the save would cover the question.
  if (lacksCard) await tickRead()
  if (lacksCard && (await confirm('当前交回人未绑定银行卡，是否为交回人绑卡？')))
    replace('bankCardAdd', { phone, cardName: giver })
  else back()
}

/** A point takes packaging back from a farmer. */
export default function NewCollection() {
  const known = orderFormDrafts.regionProceeds(formOwner(1))
  // The kept rule, if there is one, serves the first render while the region's rule loads.
  const [proceeds, setProceeds] = useState(known.get)
  const region = useLoading(async () => {
    // A fresh rule wins, then the kept one, then {}. A refusal therefore still sets `proceeds`;
    // the retry button appears only if the loading itself fails and no rule is kept.
    const told = (await getProceeds()) ?? known.get() ?? {}
    known.set(told)
    setProceeds(told)
  })
  const { independentProceeds, isFarmerSettlement } = proceeds ?? {}
  // With nothing kept the switch starts on. The default replaces undefined only, so a kept false
  // stays false.
  const [wantsCard, setWantsCard] = useDraft(orderFormDrafts.dependentReceive(formOwner(1)), (left = true) => left)
  // Undefined until the rule is known, a plain boolean afterwards. `isFarmerSettlement` forces
  // true and locks the switch; `independentProceeds` leaves it to the user, so with it alone and
  // the switch off the result is false.
  const isFarmerSettlementFunds = proceeds && Boolean(isFarmerSettlement || (independentProceeds && wantsCard))
  return (
    <OrderFormPage profile={collection} own={{ isFarmerSettlementFunds }} Amounts={Amounts} onSaved={leave}>
      {!proceeds && region.phase === 'failed' && (
        <Field label="收款方式">
          <Button size="small" onClick={region.load}>
            点击重试
          </Button>
        </Field>
      )}
      {(independentProceeds || isFarmerSettlement) && (
        <div className="ends">
          <span className="field-label">交回人独立收款（回收费打到其银行卡）</span>
          <Switch
            aria-label="交回人独立收款"
            checked={isFarmerSettlementFunds}
            disabled={Boolean(isFarmerSettlement)}
            onChange={setWantsCard}
          />
        </div>
      )}
    </OrderFormPage>
  )
}

function Amounts({ line, change, wrong, amount }: LineEditor<FormLine>) {
  const number = numberFields(line, change)
  const look = (field: string) => ({ maxLength: 10, className: field === wrong ? 'wrong' : undefined })
  // The text goes through ToMoney when the box is left, not at each key, so a half-typed number is
  // not reshaped. The fee has this always, the quantity only on weighed lines.
  const inCents = (name: 'quantity' | 'actualFee') => ({
    onBlur: () => change({ [name]: ToMoney(line[name], false) }),
  })
  // Before a package with a fee row is chosen both are undefined, so the price boxes show. A
  // truthy `isPrice` takes away the price, the total and the account note together.
  const { isAccount, isPrice } = line.package?.feeRow ?? {}
  return (
    <>
      {number('quantity', isWeighed(line) ? '重量(kg) *' : '数量 *', {
        ...look('quantity'),
        ...quantityShape(line),
        ...(isWeighed(line) && inCents('quantity')),
        placeholder: `请输入回收${measureOf(line)}`,
      })}
      {!isPrice && (
        <>
          {number('actualFee', '回收单价(元)', {
            ...look('actualFee'),
            ...inCents('actualFee'),
            placeholder: '请输入回收单价(元)',
          })}
          <div className="field-pair">
            <Field label="总金额(元)">{amount ? ToMoney(amount) : '--'}</Field>
            <Field label="是否补账">{yesNo(isAccount)}</Field>
          </div>
        </>
      )}
    </>
  )
}
