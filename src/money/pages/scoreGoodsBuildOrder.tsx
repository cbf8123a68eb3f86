/*
 * Confirms an exchange of goods for a member's platform score: shows the kept cart, asks for a
 * code by SMS and books the order. The member and the cart come from the kept entries that the
 * goods page fills, and they are copied into state here. Before booking, the cart is compared with
 * the newest goods, and a difference stops the exchange until the clerk presses again. A finished
 * or abandoned exchange clears the kept entries before the page is left, whereas the plain way
 * back leaves them in place.
 */
import { useState } from 'react'
import { MenuTabs } from '../../account/MenuTabs'
import { mayGiveUpOrder } from '../../cart/quitOrders'
import { kept } from '../../core/keys'
import { backTo, replace } from '../../core/navigation/address'
import { book } from '../../core/servers/book'
import { digestOf } from '../../core/servers/doubtRules'
import { showAnew } from '../../core/servers/server'
import { loading, success } from '../../core/tell'
import { words } from '../../core/values/words'
import { getAllMembers } from '../../members/allMembers'
import { nameAndPhone } from '../../members/buyer'
import type { MemberRecord } from '../../members/records'
import { Field } from '../../ui/forms/Field'
import { TextInput } from '../../ui/forms/TextInput'
import { Page } from '../../ui/Page'
import { SumBar } from '../../ui/SumBar'
import { useSubmit } from '../../ui/submit'
import { useDraft } from '../../ui/useDraft'
import { HandedOver } from '../HandedOver'
import { forgetExchange, mallDrafts, moneyKeys } from '../keys'
import { MoneyCard, MoneyRow, OrderColumns } from '../MoneyBlock'
import { exchangeOrder, factsOf, totalCount, totalScore } from '../mall/cart'
import { askSmsCode } from '../mall/dialogs'
import { ExchangedLines } from '../mall/ExchangedLines'
import { followGoods, loadGoods } from '../mall/newestGoods'

const title = '确认兑换'
/**
 * Goes back without touching the kept cart, so the clerk can change the goods and return.
 */
const toGoods = () => backTo('scoreGoodsManage')

function ExchangeOrder({ handed }: { handed: MemberRecord }) {
  // The member starts as the one handed over and is replaced after reloadMember, so the score on
  // show can change while the page is open.
  const [member, setMember] = useState(handed)
  const [lines, setLines] = useState(() => moneyKeys.scoreGoods.get() ?? [])
  // The draft is filed under the id of the member handed over, so a remark written for one member
  // is not offered for another.
  const [remark, setRemark] = useDraft(mallDrafts.exchangeRemark(handed.id), (left = '') => left)
  const { submit } = useSubmit()

  /** After a lost answer, the member's score tells the clerk whether the exchange was made; after a refusal, why not. */
  async function reloadMember() {
    // A member who is no longer found leaves the old record on show. One who is found is kept as
    // well as shown, so the goods page also starts from the new score.
    const found = (await getAllMembers(true)).find(({ id }) => id === member.id)
    if (!found) return
    moneyKeys.score_memeber.set(found)
    setMember(found)
  }

  async function exchange() {
    // followGoods answers a cart only when the newest goods alter it. The new lines and total are
    // then shown and nothing is booked: the clerk has to see what changed before asking for a
    // code.
    const changed = followGoods(await loading(loadGoods(lines), { covered: true }))
    if (changed) return setLines(changed)
    // Closing the dialog ends the exchange here, before anything has been sent to book.
    const agreed = await askSmsCode(member)
    if (!agreed) return
    // The dialog answers the choice as a word, so it is compared with 是 to get a boolean.
    const typed = { verificationCode: agreed.code, syncsPhone: agreed.syncs === '是', remark }
    const data = exchangeOrder(lines, member, { ...typed, erpStoreId: kept.storeId.get() })
    // The same reload serves book and the error path, because in both cases the member's score is
    // what shows where the exchange stands. The finish handed over is the one called after a plain
    // success below.
    await book({
      name: words`${member.memberName}的积分兑换`,
      partner: member.phoneNumber,
      url: '/Api/ClientGoods/ExchangeGoodsAdd',
      data,
      about: member.id,
      // The rest of the body holds a new code at each try.
      digest: digestOf(data.saleGoods),
      reload: reloadMember,
      finish,
    }).catch(showAnew(reloadMember))
    success('兑换成功')
    finish()
  }

  function finish() {
    // Must come before going back, as the goods page fills its cart from the kept entry when it
    // opens.
    forgetExchange()
    // The way back takes a moment, in which nothing may be left to order again.
    setLines([])
    toGoods()
  }

  // Used for the menu tabs. It asks with the number of lines, and a refusal keeps both the page
  // and the cart.
  async function abandon(page: string) {
    if (!(await mayGiveUpOrder(lines.length))) return
    forgetExchange()
    replace(page)
  }

  return (
    <Page
      title={title}
      onBack={toGoods}
      foot={
        <>
          <SumBar ok="立即兑换" disabled={lines.length === 0} onSubmit={() => submit(exchange)}>
            <div className="soft">合计积分</div>
            <div className="price">{totalScore(lines)}</div>
          </SumBar>
          <MenuTabs of="mall" active="scoreGoodsManage" go={abandon} />
        </>
      }
    >
      <OrderColumns goods={<ExchangedLines lines={lines.map(factsOf)} />}>
        <MoneyCard>
          <MoneyRow label="会员">{nameAndPhone(member)}</MoneyRow>
          <MoneyRow label="会员平台积分">{member.tobrixScore}</MoneyRow>
          <MoneyRow label="商品">
            {lines.length} 种，共 {totalCount(lines)} 件
          </MoneyRow>
          <MoneyRow label="合计积分" strong>
            {totalScore(lines)}
          </MoneyRow>
          <Field label="备注">
            <TextInput value={remark} onChange={setRemark} />
          </Field>
        </MoneyCard>
      </OrderColumns>
    </Page>
  )
}

/**
 * The order is drawn only through the handed member, so ExchangeOrder can count on having one from
 * its first render.
 */
export default () => (
  <HandedOver entry={moneyKeys.score_memeber} title={title}>
    {member => <ExchangeOrder handed={member} />}
  </HandedOver>
)
