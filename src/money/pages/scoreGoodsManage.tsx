/*
 * Lists the mall's goods with filters and fills a cart that is paid with a member's platform
 * score. Each change of the cart by the clerk is written to the kept entry and to state together,
 * so the cart outlasts a visit to another page. Newly loaded goods also correct the cart through a
 * watcher on the list. Going on needs a member and enough score; the member is then kept for the
 * order page, which reads both entries. Leaving by the back button or the menu drops the exchange,
 * after a question if the cart holds anything.
 */
import { useEffect, useState } from 'react'
import { MenuTabs } from '../../account/MenuTabs'
import { mayClearCart } from '../../cart/Cart'
import { GoodsRow, Stepper } from '../../cart/GoodsRow'
import { removeLine } from '../../cart/lines'
import { PickerPage } from '../../cart/PickerPage'
import { stepDown } from '../../cart/quantity'
import { kept } from '../../core/keys'
import { open, replace } from '../../core/navigation/address'
import { newestOf } from '../../core/records'
import { $list } from '../../core/servers/server'
import { confirm, toast } from '../../core/tell'
import { toMoney } from '../../core/values/money'
import { words } from '../../core/values/words'
import { GoodsPicture } from '../../goods/GoodsCard'
import { phoneOf } from '../../members/buyer'
import type { MemberRecord } from '../../members/records'
import type { Option } from '../../ui/choices/options'
import { pickOption } from '../../ui/choices/pickOption'
import { PickButton } from '../../ui/forms/Field'
import { FilterBar } from '../../ui/lists/FilterBar'
import { numberRange, selectFilter } from '../../ui/lists/filters'
import { PagedList } from '../../ui/lists/PagedList'
import { SearchLine, searchedBy } from '../../ui/lists/SearchLine'
import { pulledAsShown, useServerList } from '../../ui/lists/useServerList'
import { useAnswer } from '../../ui/useAnswer'
import { forgetExchange, mallDrafts, moneyKeys } from '../keys'
import { asScore, canAfford, factsOf, inScore, stockOf, unitScore, withCount } from '../mall/cart'
import { askCount } from '../mall/dialogs'
import '../mall/mall.css'
import { followGoods, MALL_GOODS } from '../mall/newestGoods'
import type { ScoreCartLine, ScoreGoodsRecord } from '../mall/records'
import { useMembers } from '../mall/useMembers'

/**
 * The range is held as text, as the filter fields give it, and becomes numbers only in the
 * request.
 */
type Query = Record<'goodsName' | 'goodsTypeId' | 'start' | 'end', string>

const score = numberRange<Query>({
  label: '单个积分',
  noun: '积分',
  least: 'start',
  most: 'end',
  placeholders: ['最低积分', '最高积分'],
})

const lostMsg = '数据提交失败，请稍后再试'
/**
 * Serves both as the label of the member button and as the start of each choice in the picker.
 */
const memberLine = ({ memberName, tobrixScore }: MemberRecord) => words`${memberName} 剩余积分：${tobrixScore}`

/**
 * While the types are loading or after a loss, the entry for all types is still offered, so the
 * filter stays usable.
 */
function useGoodsTypes(): Option[] {
  const url = '/Api/ClientGoods/GetAllType'
  const { answer = [] } = useAnswer(() =>
    $list<{ typeName: string; typeCode: string }>({ url, showMsg: 'alert', lostMsg }),
  )
  return [
    { label: '全部', value: '' },
    ...answer.map(({ typeName, typeCode }) => ({ label: typeName, value: typeCode })),
  ]
}

/** The mall's goods, of which a cart is filled for a member who has platform score. */
export default function Mall() {
  // Members whose score comes to 0 are left out, since they have nothing to pay with.
  const [members, loadMembers] = useMembers(({ tobrixScore }) => toMoney(tobrixScore) !== 0)
  // The getter is handed over uncalled, so React runs it on the first render only. What was kept
  // wins over the first member of the list, which is merely the default.
  const [picked, setPicked] = useState(moneyKeys.score_memeber.get)
  // The record that was kept may hold the score of before an exchange.
  const member = picked ? newestOf(members, picked) : members[0]
  const types = useGoodsTypes()
  // The body spreads the query first and then overwrites start and end; in the other order the
  // texts would replace the numbers.
  const list = useServerList<ScoreGoodsRecord, Query>(
    MALL_GOODS,
    { goodsName: '', goodsTypeId: '', start: '', end: '' },
    {
      body: query => ({
        ...query,
        start: toMoney(query.start),
        end: toMoney(query.end),
        orgName: kept.cookieUserInfo.get()?.storeName,
      }),
      onEmptyLaterPage: 'clear',
      alertsLoss: true,
      lostMsg,
    },
  )
  const [lines, setLines] = useState(() => moneyKeys.scoreGoods.get() ?? [])
  // Runs once and returns what watch returns, so that React can call it when the page closes. The
  // callback belongs to the first render, which is why it reads the rows through list.state() and
  // not from a captured value.
  useEffect(
    () =>
      list.watch(() => {
        // Nothing comes back when the loaded rows leave the cart as it is, and the state is then
        // not touched.
        const cart = followGoods(list.state().rows)
        if (cart) setLines(cart)
      }),
    [],
  )
  // Undefined means that the item is not in the cart, which the callers turn into their own start:
  // 1 for the dialog, 0 for the plus button.
  const countOf = (goods: ScoreGoodsRecord) => lines.find(({ id }) => id === goods.id)?.saleCount

  // The way for the clerk's changes to the cart: stepping, typing a count, deleting and clearing
  // all end here. Calling setLines alone would change the screen but not what the order page
  // reads.
  function show(cart: ScoreCartLine[]) {
    moneyKeys.scoreGoods.set(cart)
    if (cart.length === 0) mallDrafts.exchangeRemark('').remove()
    setLines(cart)
  }

  // Serves a cart line and a listed item alike; the two callers differ only in the message for a
  // wrong count. An item not yet in the cart is offered with 1, and a closed dialog changes
  // nothing.
  async function edit(goods: ScoreGoodsRecord, refusal: string) {
    const typed = await askCount(goods, countOf(goods) ?? 1, refusal)
    if (typed) show(withCount(lines, goods, typed.count))
  }

  // Without a member the tap opens the picker and stops there, so the clerk presses again after
  // choosing.
  function next() {
    if (!member) return void pickMember()
    if (!canAfford(member, lines)) return toast('会员积分不足，请重新选择')
    // The member may be just the default from the list and so not kept yet. The order page takes
    // its member from this entry, so it has to be written before the page opens.
    moneyKeys.score_memeber.set(member)
    open('scoreGoodsBuildOrder')
  }

  // With an empty cart there is nothing to lose, so the page is left without a question and
  // without forgetting anything.
  async function quitOrders(page: string) {
    if (lines.length > 0) {
      if (!(await confirm('确定要放弃订单吗？', { destroys: true }))) return
      forgetExchange()
    }
    replace(page)
  }

  function openDetail(goods: ScoreGoodsRecord) {
    // Has to be set first, since the detail page gets its item from this entry alone.
    moneyKeys.scoreGoodsDetail.set(goods)
    open('scoreGoodsDetail')
  }

  async function pickMember() {
    // They may have been lost as the page opened.
    const choices = members.length > 0 ? members : await loadMembers()
    // With no members even after the second load this is false, and no picker opens. The phone
    // number is added to tell apart members with the same name and score.
    const chosen =
      choices.length > 0 && (await pickOption('选择会员', choices, one => `${memberLine(one)} ${phoneOf(one)}`))
    if (!chosen) return
    // A look at a goods would bring the first member back, and the code for the exchange would go to him.
    moneyKeys.score_memeber.set(chosen)
    setPicked(chosen)
  }

  return (
    <PickerPage
      title="积分商城"
      onBack={() => quitOrders('allMenu')}
      cart={{
        lines,
        currency: inScore,
        read: factsOf,
        edit: line => edit(line, '请输入正确的商品数量'),
        del: line => show(removeLine(lines, line.id)),
        clear: async () => (await mayClearCart()) && show([]),
        next,
      }}
      head={
        <div className="search-head">
          <SearchLine placeholder="输入商品名称查找" {...searchedBy(list, 'goodsName')} />
          <FilterBar<Query>
            list={list}
            reset={{ goodsName: '', goodsTypeId: '', start: '0', end: '100' }}
            filters={[selectFilter({ label: '商品类型', field: 'goodsTypeId', options: types }), score]}
          >
            <PickButton text={member && memberLine(member)} placeholder="请选择会员" onClick={pickMember} />
          </FilterBar>
        </div>
      }
      foot={<MenuTabs of="mall" go={quitOrders} />}
    >
      {list.totalCount !== undefined && <p className="soft list-count">共 {list.totalCount} 种商品</p>}
      <PagedList list={pulledAsShown(list)}>
        {goods => (
          <div className="card mall-goods">
            <button type="button" aria-label={`${goods.goodsName}详情`} onClick={() => openDetail(goods)}>
              {goods.imageUrl ? <GoodsPicture address={goods.imageUrl} /> : '详情'}
            </button>
            <GoodsRow
              name={goods.goodsName}
              goods={{}}
              onOpen={() => edit(goods, '请输入正确的商品数量!')}
              stepper={
                <Stepper
                  name={goods.goodsName}
                  count={countOf(goods)}
                  onPlus={() => show(withCount(lines, goods, (countOf(goods) ?? 0) + 1))}
                  onMinus={() => show(withCount(lines, goods, stepDown(countOf(goods))))}
                />
              }
              facts={<span>库存 {stockOf(goods)}</span>}
            >
              <span className="price">{asScore(unitScore(goods))}</span>
            </GoodsRow>
          </div>
        )}
      </PagedList>
    </PickerPage>
  )
}
