/** The checkout in the beginner's tour: a buyer, a goods and a gift that exist on no server. */
import { Button } from 'antd-mobile'
import { useState } from 'react'
import { cartKeys } from '../../cart/keys'
import type { GiftLine } from '../../cart/records'
import { open } from '../../core/navigation/address'
import { GoodsCard } from '../../goods/GoodsCard'
import { PartnerRow } from '../../suppliers/PartnerPicker'
import { Field } from '../../ui/forms/Field'
import { NumberInput } from '../../ui/forms/NumberInput'
import { finishTask, Guided, TourPage } from '../../ui/Guide'
import { uiKeys } from '../../ui/keys'
import type { SaleProfile } from '../profile'
import type { CartLine } from '../records'
import { openCheckout, setOnlinePayType } from './checkoutEvents'
import { MoneyPanel, SalePayBar } from './MoneyPanel'
import { SaleLines } from './SaleLines'
import { calculatemoney } from './totals'

interface Props {
  profile: SaleProfile
}

/**
 * Line and gift share this id, and the gift names it as its parent, which ties it to the line.
 */
const goods = { id: 'tour', goodsName: 'test_product', packageUnit: '瓶' }
const buyer = { id: 'tour', memberName: 'test_person', phoneNumber: '13800000000', accountAmount: 20 }

/** Outside a sale the made-up member leads nowhere. */
export const BuyerTour = ({ profile }: Partial<Props>) => (
  <TourPage title="选择会员" tip="点击选择会员">
    <Guided>
      <PartnerRow
        facts={[
          ['会员名称: ', buyer.memberName],
          ['联系人: ', 'test_contact'],
          ['联系电话: ', buyer.phoneNumber],
        ]}
        onClick={() => profile && open(profile.pages.checkout)}
      />
    </Guided>
    <Guided>
      <Button block onClick={() => open('ziliao_huiyuanguanli_add')}>
        新增会员
      </Button>
    </Guided>
  </TourPage>
)

/** The gift was chosen in the tour's own list. */
const hasGift = () => uiKeys.tjzp.get() === 'true'

/**
 * The sale is built from the tour's keys when the page opens and then lives in this state alone.
 * Edits of money and pay way go through the same events as in a real checkout, but nothing is
 * written back, so coming back from the gift pages starts it anew.
 */
export function CheckoutTour({ profile }: Props) {
  const [state, change] = useState(() => {
    // `money` is the total of the line, not the price of one piece: 90 for 3 pieces gives a
    // `retailPrice` of 30.
    const { spsl, money } = cartKeys.obj.get() ?? { spsl: 1, money: 30 }
    // A count of 0 becomes 1, or the price below would be divided by zero.
    const selectCount = spsl || 1
    const line = {
      ...goods,
      retailPrice: money / selectCount,
      memberPrice: 28,
      tradePrice: 28,
      selectCount,
    } as CartLine
    // The count comes from the gift form, which stores it before it opens this page; without one,
    // a single piece is given.
    const gift = { ...goods, giftGoodsParentId: goods.id, selectCount: uiKeys.zp.get() ?? 1 } as GiftLine
    const salesman = { id: '', userName: '业务员1号' }
    const sale = { lines: [line], gifts: hasGift() ? [gift] : [], buyer, salesman, yajinKg: false, myScore: 1 }
    // The line is priced at retail whatever the profile says for this member, so that count times
    // price gives back `money`: 3 × 30 = 90.
    return openCheckout(sale, member => ({ ...profile.prices(member), line: 'retailPrice' }))
  })
  // Worked out on every render, so the totals follow each change of the state.
  const money = { state, totals: calculatemoney(state), change }

  // The gift's round starts here: `tjzp` is set to 'false', the form then shows its choose button,
  // the list sets 'true', and the form shows the quantity. Without the reset a second round would
  // skip the choice.
  function addGift() {
    uiKeys.tjzp.set('false')
    open(profile.pages.giftForm)
  }

  return (
    <TourPage
      title={`${profile.name}收银`}
      bar={
        <Guided>
          <SalePayBar {...money} onCollection={way => change(now => setOnlinePayType(now, way))}>
            <Button color="primary" size="large" onClick={() => finishTask(profile.name)}>
              提交订单
            </Button>
          </SalePayBar>
        </Guided>
      }
    >
      <div className="card">
        <Field label="会员">
          {buyer.memberName}，余额 {buyer.accountAmount} 元
        </Field>
        <Field label="业务员">{state.salesman.userName}</Field>
      </div>
      <Guided hint={hasGift() ? undefined : '点击添加赠品'}>
        <SaleLines
          {...state}
          onAddGift={addGift}
          onEdit={() => {}}
          onDelete={() => {}}
          onEditGift={() => {}}
          onDeleteGift={() => {}}
        />
      </Guided>
      <Guided>
        <MoneyPanel {...money} />
      </Guided>
    </TourPage>
  )
}

/**
 * One page with two faces, told apart by `hasGift()` at render: first the way to the list, then,
 * once a gift was picked there, the quantity.
 */
export function GiftFormTour({ profile }: Props) {
  // Starts at 1 on each visit; a count given earlier is not read back.
  const [count, setCount] = useState('1')

  // The flag is cleared before the list opens, so going back without a pick shows the choose
  // button again.
  function chooseGift() {
    uiKeys.tjzp.set('false')
    open(profile.pages.giftGoods)
  }
  // The count has to be stored before the checkout opens, as that page reads it once, while it
  // sets up its state. `tjzp` stays 'true', which is what puts the gift into the sale.
  function give() {
    uiKeys.zp.set(count)
    open(profile.pages.checkout)
  }

  return (
    <TourPage title="添加赠品" tip={hasGift() ? '输入数量后点击确定' : '点击选择赠品'}>
      {hasGift() ? (
        <Guided>
          <div className="card">
            <Field label="赠品">{goods.goodsName}</Field>
            <Field label="数量">
              <NumberInput aria-label="数量" value={count} onChange={setCount} />
            </Field>
          </div>
          <Button block color="primary" size="large" onClick={give}>
            确定
          </Button>
        </Guided>
      ) : (
        <Guided>
          <Button block size="large" onClick={chooseGift}>
            请选择赠品
          </Button>
        </Guided>
      )}
    </TourPage>
  )
}

/**
 * A pick leaves nothing but the flag: the tour has one goods, so the form and the checkout need no
 * id of what was chosen.
 */
export function GiftGoodsTour({ profile }: Props) {
  function pick() {
    // Set before the form opens, since the form chooses its face by this flag while it renders.
    uiKeys.tjzp.set('true')
    open(profile.pages.giftForm)
  }
  return (
    <TourPage title="选择赠品" tip="点击选择赠品">
      <Guided>
        <GoodsCard goods={goods} onClick={pick}>
          <div className="soft">30.00克/桶</div>
          <div className="soft">test_company</div>
        </GoodsCard>
      </Guided>
    </TourPage>
  )
}
