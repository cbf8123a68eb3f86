/*
 * Fills the cart of a purchase with goods offered for the chosen project and source organisation.
 * The cart is a draft under a stored key, from which the confirmation page reads it. Steppers, the
 * dialog and the delete button all end in `count`, which sets a line's quantity. Changes of the
 * list pass through asOffered, which fits the cart to the loaded rows. The project has to be
 * chosen beforehand, as the list accepts no query without its id.
 */
import { useEffect, useState } from 'react'
import { mayClearCart } from '../../cart/Cart'
import { GoodsRow, Stepper } from '../../cart/GoodsRow'
import { inTurn } from '../../cart/inTurn'
import { openLineDialog } from '../../cart/lineDialog'
import { PickerPage } from '../../cart/PickerPage'
import { quitOrders } from '../../cart/quitOrders'
import { isCounting } from '../../core/input/patterns'
import { open, replace } from '../../core/navigation/address'
import { toMoney } from '../../core/values/money'
import { words } from '../../core/values/words'
import { packageText } from '../../goods/packageText'
import { isNoCount } from '../../stock/typedLine'
import { InFlow } from '../../ui/InFlow'
import { FilterBar } from '../../ui/lists/FilterBar'
import { buttonsFilter } from '../../ui/lists/filters'
import { PagedList } from '../../ui/lists/PagedList'
import { SearchLine, searchedBy } from '../../ui/lists/SearchLine'
import { useServerList } from '../../ui/lists/useServerList'
import { useSideList } from '../../ui/useAnswer'
import { useDraft } from '../../ui/useDraft'
import { useWayBack } from '../../ui/useWayBack'
import { cartTotal } from '../amounts'
import { factsOf, priceText } from '../cards'
import { purchaseFlow, subsidyKeys } from '../keys'
import { currentBuyer } from '../purchase/currentBuyer'
import { asOffered, purchaseLine, withCount } from '../purchase/purchase'
import { codeOrAll } from '../purchase/states'
import type { PurchaseLine, SubsidyGoods } from '../records'
import { $subsidy, subsidyList } from '../server'

export default () => (
  <InFlow flow={purchaseFlow}>
    <PurchasePicker />
  </InFlow>
)

/**
 * Kept as one constant, since the request body below compares the query with this very object and
 * not with its values.
 */
const everything = { keyWord: '', goodsType: '' }
type Query = typeof everything

async function getGoodsTypes() {
  const url = '/api/BaseGoodsCrops/GetGoodsType'
  const { data } = await $subsidy<{ goodsType?: { value: number | string; label: string }[] | null }>({
    url,
    lostMsg: '',
  })
  // Missing data leaves an empty array, so the filter offers 全部 alone. Values become strings
  // because the query field is one: 3 turns into '3'.
  return (data?.goodsType ?? []).map(({ value, label }) => ({ value: String(value), label }))
}

/**
 * Asks for the count of one line. Goods outside the cart arrive with a saleCount of 0 and start at
 * 1, while a line of 6 starts at 6. The check is true for bad input: what isCounting rejects or
 * isNoCount reports brings up the message.
 */
const askCount = (line: PurchaseLine) =>
  openLineDialog({
    title: line.goodsName ?? '',
    fields: { count: String(line.saleCount || 1) },
    facts: [
      ['规格：', packageText(line)],
      ['单价：', priceText(line)],
    ],
    prices: [],
    count: { name: 'count', unit: line.saleUnit ?? '' },
    subtotal: { price: () => line.goodsPrice },
    checks: [[({ count }) => !isCounting(count) || isNoCount(count), '请输入大于0的整数']],
  })

/** The second step of a purchase: how many of which of the project's goods. */
function PurchasePicker() {
  // Read once, so that the request, the new lines and asOffered work with the same project and
  // organisation while the page is mounted.
  const [buyer] = useState(currentBuyer)
  const [cart, setCart] = useDraft(subsidyKeys.gwcList, (left = []) => left)
  const types = useSideList(getGoodsTypes)
  const list = useServerList<SubsidyGoods, Query>('/api/OrderPurchase/GetGoodsList', everything, {
    ...subsidyList,
    pageSize: 'all',
    // Without a project there is nothing to ask the server for.
    accepts: () => buyer.projectId !== '',
    // The initial query, the object `everything` itself, goes out without pageIndex. Any other
    // query object, such as { keyWord: 'abc', goodsType: '' }, adds pageIndex 1.
    body: query => ({
      keyWord: query.keyWord,
      goodsType: codeOrAll(query.goodsType),
      orgId: buyer.sourceOrgId,
      projectId: buyer.projectId,
      ...(query !== everything && { pageIndex: 1 }),
    }),
  })
  // Subscribes once per mount, so the callback outlives the render that made it. It therefore
  // reads the rows through list.state() and the cart through the updater; values captured from the
  // first render would be stale. What watch returns serves as the effect's cleanup.
  useEffect(() => list.watch(() => setCart(current => asOffered(current, list.state().rows, buyer))), [])
  const options = [{ value: '', label: '全部' }, ...types]

  // Sets the quantity and does not add to it: a minus at 1 passes 0, as does the delete button.
  // The updater starts from the newest cart, so quick changes to two different goods both survive.
  const count = (line: PurchaseLine, saleCount: number) => setCart(current => withCount(current, line, saleCount))
  const edit = (line: PurchaseLine) =>
    inTurn(line.goodsId, async () => {
      // Closing the dialog without a result leaves the cart as it was.
      const typed = await askCount(line)
      if (typed) count(line, Number(typed.count))
    })

  // A refusal keeps both the cart and the page. The hook's second argument is true only while the
  // cart holds lines.
  const leave = useWayBack(async () => {
    if (!(await quitOrders(cart.length))) return
    subsidyKeys.gwcList.remove()
    replace('subPurchase_add_project')
  }, cart.length > 0)

  function next() {
    // Stored as text with two decimals, 12.5 as '12.50'. The confirmation compares it with the
    // order's own sum.
    subsidyKeys.totalAmout.set(cartTotal(cart).toFixed(2))
    open('subPurchese_add')
  }

  return (
    <PickerPage<PurchaseLine>
      title="选择商品"
      onBack={leave}
      head={
        <div className="search-head">
          <SearchLine placeholder="输入商品名称查找" {...searchedBy(list, 'keyWord')} />
          <FilterBar
            list={list}
            filters={[buttonsFilter<Query>({ label: '商品类型', field: 'goodsType', options })]}
            reset={everything}
            resetAsks="andCloses"
          />
        </div>
      }
      cart={{
        lines: cart,
        total: cartTotal(cart),
        read: factsOf,
        edit,
        del: line => count(line, 0),
        clear: async () => (await mayClearCart()) && setCart([]),
        next,
      }}
    >
      <PagedList list={list}>
        {goods => {
          const name = goods.goodsName ?? ''
          const saleCount = cart.find(({ goodsId }) => goodsId === goods.id)?.saleCount ?? 0
          // The cart holds the count and the offer does not, so saleCount is laid over the fresh
          // line. Goods outside the cart get 0, which lets the dialog and the stepper take them
          // like any other line.
          const line = { ...purchaseLine(goods, buyer), saleCount }
          return (
            <GoodsRow
              name={name}
              goods={{}}
              picture={goods.goodsPic}
              onOpen={() => edit(line)}
              stepper={
                <Stepper
                  name={name}
                  count={saleCount || undefined}
                  onPlus={() => count(line, saleCount + 1)}
                  onMinus={() => count(line, saleCount - 1)}
                />
              }
              facts={
                <>
                  <span>{packageText(goods)}</span>
                  <span>{words`库存 ${toMoney(goods.stock)}${goods.packageUnit}`}</span>
                </>
              }
            >
              <span className="price">{priceText(line)}</span>
            </GoodsRow>
          )
        }}
      </PagedList>
    </PickerPage>
  )
}
