/*
 * Draws the goods page shared by both directions of online trade: search and filter, rows with
 * steppers, and the cart. It keeps no order itself. The picker passed in owns rows, cart and
 * filter, and each tap calls one of its methods; the page then draws what picker.state() answers.
 * The picker's begin loads the first rows, and a new day loads them again. Leaving for another
 * page asks about a filled cart first, unless the page was opened over the order.
 */
import type { ReactNode } from 'react'
import { MenuTabs } from '../../account/MenuTabs'
import { menuEntry } from '../../account/menu'
import { cartLabels } from '../../cart/Cart'
import { GoodsRow, Stepper } from '../../cart/GoodsRow'
import { listedRows } from '../../cart/offer'
import { PickerFilter } from '../../cart/PickerFilter'
import { PickerPage } from '../../cart/PickerPage'
import { PickerSearch } from '../../cart/PickerSearch'
import { quitOrders } from '../../cart/quitOrders'
import { back, getUrlParam, replace } from '../../core/navigation/address'
import { toThousands } from '../../core/values/money'
import { useFilterLists } from '../../goods/classes'
import type { GoodsFilter } from '../../goods/list/filters'
import { goodsFilters } from '../../goods/list/goodsFilters'
import { lineFacts } from '../../sale/picker/cart'
import { packageButtons } from '../../sale/picker/StockRow'
import { TitleButton } from '../../ui/buttons'
import type { Filter } from '../../ui/lists/filters'
import { HeldList } from '../../ui/lists/HeldList'
import { useLoading } from '../../ui/useLoading'
import { useNewDay } from '../../ui/useNewDay'
import { useWayBack } from '../../ui/useWayBack'
import { beginOrder, type OnlineRow, type PartnerPrice, partnerPrices, type Trade } from '../order/cart'
import type { OnlineCart } from './createCart'

interface Props {
  title: string
  trade: Trade
  /**
   * What the page needs beyond the shared cart. begin runs for the first load; loadSearchGoods
   * must work without arguments, since the new day calls it so. manuTransferGoods may be missing,
   * and then the rows get no transfer handler.
   */
  picker: OnlineCart & {
    begin(): Promise<unknown>
    loadSearchGoods(): Promise<unknown>
    next(): void
    manuTransferGoods?(row: OnlineRow): unknown
  }
  /** The price that counts; none where prices are hidden. */
  price?: PartnerPrice
  /**
   * Whom the rows are for, undefined until some have come. It is part of the list's question, and
   * once it is set a failed first load is no longer shown.
   */
  partnerId?: string
  /** Stands above the search, and beside the filter. */
  head?: ReactNode
  bar: ReactNode
  /**
   * Added behind the general goods filters, for pickers whose rows can be sorted.
   */
  sortFilter?: Filter<GoodsFilter>
  /** How many rows it begins with while nothing is searched, where these are not ten. */
  first?: number
  /**
   * Gets the confirmed filter; the picker decides whether that needs a new load.
   */
  onFilter(filter: GoodsFilter): void
  stockTexts(row: OnlineRow): string[]
  /** Whether a goods that the buyer carries has its plus. */
  offersPlus(row: OnlineRow): boolean
}

/** The rows that are offered between two stores, and the cart that is filled from them. */
export function OnlinePickerPage({ title, trade, picker, price, head, bar, sortFilter, ...more }: Props) {
  // The whole of begin counts as the first load, including the choice of partner and warehouse.
  const first = useLoading(picker.begin)
  // Once another partner's rows have come, the first ones are not missed.
  const loading = more.partnerId && first.phase === 'failed' ? undefined : first
  // The first order of the morning would have the prices and the stock of the evening.
  useNewDay(() => void picker.loadSearchGoods())
  const lists = useFilterLists()
  const state = picker.state()
  const { cart, text, filter } = state
  // Finds a row's cart line by goods id without going through the cart for each row.
  const lines = new Map(cart.map(line => [line.id, line]))

  // Stays on the page when the clerk does not want to give up the cart. Otherwise the order is
  // begun anew before the address changes, and replace keeps the picker out of the way back.
  async function leaveFor(page: string) {
    if (!(await quitOrders(cart.length))) return
    beginOrder(trade)
    replace(page)
  }

  // Opened over the order, the way back only leads there.
  const isOver = getUrlParam('type') === 'popup'
  // The condition holds only for a filled cart on a page of its own: leaving there would lose the
  // cart. Over the order the same cart lives on in the confirm page, so going back needs no
  // question.
  const goBack = useWayBack(() => (isOver ? back() : leaveFor('index')), cart.length > 0 && !isOver)

  // Draws one goods, joined with its cart line if it has one. A goods that the buyer does not
  // carry is dimmed and has an add button in place of the stepper; askForLine then leads to the
  // offer to add it. For the others the stepper shows when the goods is in the cart or offersPlus
  // allows it, so a line already chosen can still be reduced. The price is the line's before the
  // row's: a row at 12 whose line was changed to 10 shows 10.
  function goodsRow(row: OnlineRow) {
    const name = row.goodsName
    const line = lines.get(row.id)
    return (
      <GoodsRow
        name={name}
        goods={row}
        picture={row.minImgUrl}
        isDimmed={!row.isAbleSaleOrPurchase}
        onOpen={() => picker.askForLine(row)}
        packages={[
          packageButtons(row, picker.pickGoodsPackage, row.isAbleSaleOrPurchase ? picker.manuTransferGoods : undefined),
          !row.isAbleSaleOrPurchase && (
            <button key="add" type="button" aria-label={`添加${name}`} onClick={() => picker.askForLine(row)}>
              {trade === 'request' ? '添加到本店' : '为对方添加'}
            </button>
          ),
        ]}
        stepper={
          row.isAbleSaleOrPurchase &&
          (line || more.offersPlus(row)) && (
            <Stepper
              name={name}
              count={line?.selectCount}
              onPlus={() => picker.increaseRowQuantity(row)}
              onMinus={() => picker.decreaseRowQuantity(row)}
            />
          )
        }
        facts={[row.specifications, ...more.stockTexts(row)].map(text => <span key={text}>{text}</span>)}
      >
        {price && (
          <span>
            {partnerPrices[price]} <span className="price">￥{toThousands((line ?? row)[price])}</span>
          </span>
        )}
        {price && trade === 'request' && row.isAbleSaleOrPurchase && row.memberPrice !== row.costPrice && (
          <span>会员 {toThousands(row.memberPrice)}</span>
        )}
      </GoodsRow>
    )
  }

  return (
    <PickerPage
      title={title}
      onBack={goBack}
      actions={
        menuEntry('R_ERP_1023001') && <TitleButton onClick={() => leaveFor('jinhuo_wyjh_xzhp')}>进货</TitleButton>
      }
      head={
        <>
          {head}
          <PickerSearch value={text} onChange={picker.search} loading={loading} onScan={picker.scan}>
            <PickerFilter
              inForce={filter}
              filters={draft => [...goodsFilters(draft, lists), ...(sortFilter ? [sortFilter] : [])]}
              onConfirm={more.onFilter}
              onReset={picker.resetSearch}
            >
              {bar}
            </PickerFilter>
          </PickerSearch>
        </>
      }
      cart={{
        lines: cart,
        labels: cartLabels,
        hidesPrices: !price,
        // Reads a line with the same price field that the rows show, so cart and list agree.
        read: line => lineFacts(line, price),
        edit: picker.edit,
        del: picker.del,
        clear: picker.confirmClearCart,
        next: picker.next,
      }}
      foot={<MenuTabs of="R_ERP_1023" go={leaveFor} />}
    >
      <HeldList
        idOf={row => row.id}
        rows={listedRows(state)}
        question={[text, filter, more.partnerId, state.warehouse?.id, state.sort]}
        first={text ? undefined : more.first}
        loading={loading}
      >
        {goodsRow}
      </HeldList>
    </PickerPage>
  )
}
