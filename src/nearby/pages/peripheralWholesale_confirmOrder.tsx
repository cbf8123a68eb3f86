/*
 * Shows the settled cart for a last look and books it. Settlement and seller come from stored
 * keys, the address from the server and the remarks from a draft kept per shop. On submitting,
 * these go out in one body, and the ids in the answer decide whether the pay page or the order
 * list follows. Both ways out pass through one function that clears the settlement, the draft and
 * the ordering flow.
 */
import { useEffect, useState } from 'react'
import { PartnerButton } from '../../cart/OrderLine'
import { kept } from '../../core/keys'
import { open, replace } from '../../core/navigation/address'
import { book } from '../../core/servers/book'
import { remindOfDoubt } from '../../core/servers/doubtQuestions'
import { success, toast } from '../../core/tell'
import { toThousands } from '../../core/values/money'
import { words } from '../../core/values/words'
import { OrderColumns } from '../../money/MoneyBlock'
import { TitleButton } from '../../ui/buttons'
import { Details } from '../../ui/Details'
import { Field } from '../../ui/forms/Field'
import { TextInput } from '../../ui/forms/TextInput'
import { InFlow } from '../../ui/InFlow'
import { MissingRecord } from '../../ui/MissingRecord'
import { Page } from '../../ui/Page'
import { Sum, SumBar } from '../../ui/SumBar'
import { useSubmit } from '../../ui/submit'
import { useAnswer } from '../../ui/useAnswer'
import { useDraft } from '../../ui/useDraft'
import { defaultAddress, wholeAddress } from '../addresses/addressForm'
import { getAddresses } from '../addresses/getAddresses'
import { PAID_ON_DELIVERY, PAID_ONLINE } from '../cart/cartLines'
import { nearbyDrafts, nearbyKeys, orderingFlow } from '../keys'
import { BoughtLines } from '../orders/BoughtLines'
import { amountByPayType, amountTotal, confirmBody, groupTitle } from '../orders/confirmation'
import { buyerId, buyerUrl } from '../requests'
import { placeText } from '../shops/ShopCard'

export default () => (
  <InFlow flow={orderingFlow}>
    <ConfirmOrder />
  </InFlow>
)

/** The settled cart, each group of which becomes an order, and where the goods are to go. */
function ConfirmOrder() {
  // Held in state so that removing the key in leaveFor does not empty the page while it still
  // stands. Without a settlement there are no groups, and submitting stays disabled.
  const [settlement] = useState(() => nearbyKeys.peripheralWholesaleSettlementData.get() ?? {})
  const [seller] = useState(nearbyKeys.peripheralWholesale_store.get)
  const keptRemarks = nearbyDrafts.peripheralRemarks(seller?.storeId ?? '')
  const [remarks, setRemarks] = useDraft(keptRemarks, (left = '') => left)
  const { answer: addresses, ...loading } = useAnswer(getAddresses)
  const { submit, pending } = useSubmit()
  // While the addresses load, an empty list stands in for them. The submit button is disabled for
  // that time, so a slow answer is not mistaken for a missing address.
  const address = defaultAddress(addresses ?? [])
  const groups = settlement.orderList ?? []
  // One figure for both uses: it is shown among the details and handed on to the pay page as the
  // amount.
  const online = amountByPayType(groups, PAID_ONLINE)

  // The page is replaced rather than covered, so going back does not return to a confirmation
  // whose settlement has been removed.
  function leaveFor(page: string, args?: Record<string, string>) {
    nearbyKeys.peripheralWholesaleSettlementData.remove()
    keptRemarks.remove()
    orderingFlow.end()
    replace(page, args)
  }

  // Shared by the reminder on opening and by the booking, which adds the request body. The goods
  // of all groups are flattened into one list: groups of 2 and 1 lines give 3 goods.
  const order = {
    name: '周边批发订单',
    url: buyerUrl('UserConfirmSubmitGoods'),
    about: seller?.storeId,
    partner: seller?.storeName,
    goods: groups
      .flatMap(group => group.goodsSKUList ?? [])
      .map(line => ({ id: line.skuId, name: line.goodsName, count: line.quantity })),
    sum: amountTotal(groups),
    finish: () => leaveFor('peripheralWholesale_orderList'),
  }
  // Runs once, with the order of the first render. That is enough, because settlement and seller
  // do not change afterwards. The void keeps the call's result from being taken for a cleanup
  // function.
  useEffect(() => void remindOfDoubt(order), [])

  async function submitOrder() {
    if (!address) return toast('请选择收货地址')
    // The two ids stand after the spread so that they win over fields of the same name in the
    // stored user record.
    const buyer = { ...kept.cookieUserInfo.get(), userId: buyerId(), storeId: kept.storeId.get() }
    const data = confirmBody(settlement, { storeId: seller?.storeId, address, remarks, buyer })
    // The first id travels apart from the rest: ['a', 'b', 'c'] gives id 'a' and others 'b,c'. An
    // answer without ids leaves id undefined, and the function goes on to the success message and
    // the order list.
    const [id, ...others] = (await book<string[]>({ ...order, data, needsData: true })).data ?? []
    if (id) return leaveFor('peripheralWholesale_pay', { id, others: others.join(','), amount: online.toString() })
    success('新增订单成功')
    order.finish()
  }

  // Three states of the address: not loaded shows the loading record, loaded without a default
  // asks for a choice, and otherwise contact and place are shown.
  const goods = (
    <>
      {addresses ? (
        <PartnerButton
          name={address ? words`${address.contacts} ${address.phone}` : '选择收货地址'}
          note={address && wholeAddress(address)}
          onClick={() => open('peripheralWholesale_address')}
        />
      ) : (
        <MissingRecord loading={loading} />
      )}
      <div>
        <b>{seller?.storeName}</b> <span className="soft">{seller && placeText(seller)}</span>
      </div>
      {groups.map(group => (
        <BoughtLines
          key={groupTitle(group)}
          title={groupTitle(group)}
          lines={(group.goodsSKUList ?? []).map(line => ({
            name: words`${line.goodsName}`,
            specifications: line.skuName,
            unit: words`${line.packageUnit}`,
            count: line.quantity,
            price: line.salePrice,
          }))}
        />
      ))}
    </>
  )

  // A missing address does not disable the button, so that submitOrder can say what is lacking.
  // Unloaded addresses or an empty settlement do.
  return (
    <Page
      title="确认订单"
      actions={<TitleButton onClick={() => open('peripheralWholesale_orderList')}>我的订单</TitleButton>}
      foot={
        <SumBar
          ok="提交订单"
          disabled={!addresses || groups.length === 0}
          isBusy={pending}
          onSubmit={() => submit(submitOrder)}
        >
          <Sum label="合计" amount={order.sum} />
        </SumBar>
      }
    >
      <OrderColumns goods={goods}>
        <div className="card">
          <Field label="备注">
            <TextInput placeholder="给商家留言" maxLength={200} value={remarks} onChange={setRemarks} />
          </Field>
        </div>
        <Details
          lines={[
            ['在线支付', `￥${toThousands(online)}`],
            ['货到付款', `￥${toThousands(amountByPayType(groups, PAID_ON_DELIVERY))}`],
          ]}
        />
      </OrderColumns>
    </Page>
  )
}
