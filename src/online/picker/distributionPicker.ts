import type { SortChoice, SortOrder } from '../../cart/sort'
import { mayChangeWarehouse } from '../../cart/WarehouseBar'
import { getUrlParam, keepArguments, open, openOrReturn } from '../../core/navigation/address'
import { $list } from '../../core/servers/server'
import { alert, confirm, lostMsg, toast, yesOrNo } from '../../core/tell'
import { goodsTitle } from '../../goods/goodsTitle'
import { priceFor } from '../../members/buyer'
import { saleKeys } from '../../sale/keys'
import { isPriced } from '../../sale/picker/cart'
import { formulaFill } from '../../sale/picker/fills'
import type { PickerState } from '../../sale/picker/picker'
import { shortageWays } from '../../sale/picker/shortage'
import { NO_PRICE } from '../../sale/picker/stockCart'
import { loadGysList } from '../../stock/buying/suppliers'
import type { WarehouseRecord } from '../../stock/records'
import { getCKList } from '../../stock/warehouses'
import type { Shortage } from '../../suppliers/distributors/stock'
import { supplierKeys } from '../../suppliers/keys'
import { toldApart } from '../../ui/choices/options'
import { pickOption } from '../../ui/choices/pickOption'
import { offerToAddWarehouse } from '../noWarehouse'
import { beginOrder, CONFIRM_PAGE, type OnlineRow, type PartnerPrice, resumeOrder } from '../order/cart'
import type { BoundMember, DistributionGoodsRecord } from '../records'
import { askedOnce, createCart } from './createCart'
import { askDistributedLine } from './lineDialog'
import { distributionRows, prefill } from './rows'

/** The server orders the rows; "down" turns them round. */
export const sortOrders: SortOrder[] = [
  { type: '1', first: 'up', up: '默认顺序', down: '默认倒序' },
  { type: '4', first: 'up', up: '库存从多到少', down: '库存从少到多' },
]
export const firstSort: SortChoice = { type: '1', sort: 'up' }

/** The picker of a distribution: the stock of one warehouse as it is offered to one bound member. */
export function createDistributionPicker(redraw: () => void) {
  const wanted = supplierKeys.transGoods.get()
  supplierKeys.transGoods.remove()
  const fill = formulaFill()
  if (!getUrlParam('CK') && getUrlParam('type') !== 'popup') beginOrder('distribution')
  const held = resumeOrder<BoundMember>('distribution')
  const getChoices = askedOnce(() =>
    Promise.all([
      getCKList(),
      $list<BoundMember>({ url: '/Api/OrderOnline/GetAllBindMember', loading: true, lostMsg }),
    ]),
  )
  /** Whom the rows are for. */
  let member: BoundMember | undefined
  let sort = firstSort
  /** As on the confirm screen. */
  const price = (): PartnerPrice => (member?.isBrachStore ? 'costPrice' : member ? priceFor(member) : 'memberPrice')

  const cart = createCart(
    {
      trade: 'distribution',
      partner: () => member,
      isPriced,
      soldOutText: '该商品库存为0，请先调整商品库存',
      onShortage: row => solveShortage(row),
      offerToAdd,
      askLine: line => askDistributedLine(line, price()),
    },
    held.lines,
    redraw,
  )

  /** Member, warehouse and cart change once the rows are there. Nothing is picked from the old ones meanwhile. */
  async function loadSearchGoods(changes: Partial<PickerState> = {}, next = member) {
    const warehouse = changes.warehouse ?? cart.state().warehouse
    // A filter that is chosen ahead of the first rows holds for them.
    if (!warehouse || !next) return cart.show({ ...cart.state(), ...changes })
    const loadedSort = sort
    const stock = await cart.newest(
      $list<DistributionGoodsRecord>({
        url: '/Api/OrderOnline/GetMinPackageGoodsWithAbleForSale',
        data: { wareHouseId: warehouse.id, sortType: Number(sort.type), targetStoreId: next.bindUserId },
        loading: member && changes.cart ? 'covered' : true,
        lostMsg,
      }),
    )
    if (!stock) return
    const rows = distributionRows(stock, Boolean(next.isBrachStore), loadedSort.sort === 'down')
    if (changes.cart) beginOrder('distribution')
    member = next
    // A reload and the way back lead to this cart.
    keepArguments({ CK: warehouse.id, member: next.bindUserId })
    const state = { ...cart.reloaded(changes), sort: loadedSort }
    cart.offer({ ...state, cart: fill?.(rows, state.cart) ?? state.cart }, rows, stock)
  }

  const { manuTransferGoods, solveShortage } = shortageWays(cart, loadSearchGoods, ' 库存：')

  async function offerToAdd({ id, goodsName, isBranch }: OnlineRow) {
    if (await confirm('对方没有该商品,是否为对方添加该商品?', { title: goodsName, ...yesOrNo }))
      open('onlineAddProducts', { concernBranch: isBranch, goodscode: id, targetStoreId: member?.bindUserId })
  }

  /** Fills the cart with what a distributor runs short of, and goes through what the own stock lacks of it. */
  async function loadDisGoods(warnGoods: Shortage[]) {
    const { cart: lines, short, unpriced } = prefill(warnGoods, cart.state().rows)
    cart.show({ ...cart.state(), cart: lines })
    toast(unpriced.map(row => goodsTitle(row.goodsName, row.specifications) + NO_PRICE).join('；'))
    for (const row of short) await solveShortage(row)
  }

  /** From where goods can go, and to whom; nothing once the clerk was told which of the two is lacking. */
  async function findEnds() {
    const [warehouses, bound] = await getChoices()
    const members = bound.filter(({ bindType }) => Number(bindType) === 1)
    if (members.length === 0) toast('暂无下属会员')
    else if (warehouses.length === 0) void offerToAddWarehouse()
    else return { warehouses, members }
  }

  return {
    ...cart,
    member: () => member,
    price,
    loadSearchGoods,
    manuTransferGoods,
    /** Applies from the next load on. */
    sort: {
      get: () => sort,
      set(chosen: SortChoice) {
        sort = chosen
      },
    },

    /** A cart that was left goes on with its own warehouse and member, whatever an older address says. */
    async begin() {
      loadGysList()
      const ends = await findEnds()
      if (!ends) return
      const { warehouses, members } = ends
      const [line] = held.lines
      const ownWarehouse = warehouses.find(({ id }) => id === (line?.wareHouseId ?? getUrlParam('CK')))
      const memberId = (line && held.partner?.bindUserId) ?? getUrlParam('member')
      const ownMember = members.find(({ bindUserId }) => bindUserId === memberId)
      const warned = wanted && members.find(({ bindStoreId }) => bindStoreId === wanted.disId)
      await loadSearchGoods(
        { warehouse: ownWarehouse ?? warehouses[0], ...(line && !(ownWarehouse && ownMember) && { cart: [] }) },
        ownMember ?? warned ?? members[0],
      )
      if (wanted && member === warned) void loadDisGoods(wanted.warnGoods)
      else if (wanted) void alert('该分销商不是本店的线上会员，无法为其配货')
      await cart.searchHandedCode()
    },

    async chooseMember() {
      const ends = await findEnds()
      if (!ends) return
      const nameOf = toldApart(ends.members, ({ memberName, phoneNumber }) => [memberName, phoneNumber])
      const next = await pickOption('选择会员', ends.members, nameOf)
      if (!next || next === member) return
      if (cart.state().cart.length > 0 && !(await confirm('已有选择商品，是否切换会员？', yesOrNo))) return
      await loadSearchGoods({ warehouse: cart.state().warehouse ?? ends.warehouses[0], cart: [] }, next)
    },

    async changeWarehouse(warehouse: WarehouseRecord) {
      if (warehouse.id === cart.state().warehouse?.id) await loadSearchGoods()
      else if (await mayChangeWarehouse(cart.state().cart.length)) await loadSearchGoods({ warehouse, cart: [] })
    },

    next() {
      if (!member) return toast('暂无下属会员')
      if (fill) saleKeys.isDoc.set('ok')
      openOrReturn(CONFIRM_PAGE, { concernBranch: Boolean(member.isBrachStore) })
    },
  }
}
