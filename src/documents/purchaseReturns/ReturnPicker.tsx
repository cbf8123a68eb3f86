/*
 * Shows the stock of one warehouse as rows and fills a cart from them. Loading the warehouses
 * starts the cart, and the warehouse that the cart settles on starts the stock query. Taps, steps
 * and scans then go into the cart, which keeps its own state and has the page drawn again through
 * its redraw callback. Going forward hands the cart on before the next page is called, while
 * leaving gives it up once the clerk has agreed.
 */
import { type ComponentProps, type ReactNode, useRef, useState } from 'react'
import { useCostRight } from '../../account/branches'
import { MenuTabs } from '../../account/MenuTabs'
import { cartLabels } from '../../cart/Cart'
import { PickerPage } from '../../cart/PickerPage'
import { PickerSearch } from '../../cart/PickerSearch'
import { quitOrders } from '../../cart/quitOrders'
import { usePicker } from '../../cart/usePicker'
import { mayChangeWarehouse, WarehouseBar } from '../../cart/WarehouseBar'
import { getSearchParams, getUrlParam, keepArguments, replace } from '../../core/navigation/address'
import { choosePackage } from '../../goods/choosePackage'
import { useFilterLists } from '../../goods/classes'
import { allGoods } from '../../goods/list/filters'
import { classFilter, goodsFilters } from '../../goods/list/goodsFilters'
import { cutToAddress } from '../../goods/scan/scan'
import type { WarehouseRecord } from '../../stock/records'
import { getCKList } from '../../stock/warehouses'
import { EmptyPicture } from '../../ui/EmptyPicture'
import { InFlow } from '../../ui/InFlow'
import { FilterBar } from '../../ui/lists/FilterBar'
import { HeldList } from '../../ui/lists/HeldList'
import { PagedList } from '../../ui/lists/PagedList'
import { RetryButton } from '../../ui/lists/Rows'
import { useLoading } from '../../ui/useLoading'
import { useWayBack } from '../../ui/useWayBack'
import { purchaseReturnFlow } from '../keys'
import { createReturnCart } from './createReturnCart'
import type { PickerProfile } from './profile'
import { ReturnRow } from './ReturnRow'
import { lineFacts, type StockRow } from './returnCart'
import { type StockQuery, useWarehouseStock } from './useWarehouseStock'

interface Props {
  title: string
  profile: PickerProfile
  tabs?: ComponentProps<typeof MenuTabs>['of']
  /** Stands above the search. */
  head?: ReactNode
  /** Asked before anything is stored; it tells why not. */
  mayGoOn?(): boolean
  onNext(showsCost?: boolean): void
}

/** The stock of one warehouse, and the cart of what leaves it. */
export function ReturnPicker(props: Props) {
  // The hooks that make the cart sit in Picker, so with type=popup they run inside InFlow;
  // createReturnCart reads the run of this flow as it starts.
  const picker = <Picker {...props} />
  return getUrlParam('type') === 'popup' ? <InFlow flow={purchaseReturnFlow}>{picker}</InFlow> : picker
}

function Picker({ title, profile, tabs, head, mayGoOn, onNext }: Props) {
  // Read once, at the first render. Later calls of keepArguments change the address but not these
  // two values.
  const [{ CK, rgNum = '' }] = useState(getSearchParams)
  const showsCost = useCostRight(profile.asksRightToPrices ?? false)
  const hidesPrices = !showsCost
  // The right comes after the cart was made.
  const hidden = useRef(hidesPrices)
  // Written at every render, so the function handed to createReturnCart reads the present value. A
  // captured boolean would keep the one from the time the cart was made.
  hidden.current = hidesPrices
  const cart = usePicker(redraw => createReturnCart(redraw, profile, () => hidden.current))
  const { list, phase, goods, find } = useWarehouseStock(profile, async (row, code) => {
    // The found row is swapped for the package level that the list shows, so a scan and a tap on
    // the row open the same goods. The address is changed only after the dialog has ended.
    await cart.tanchukuang(shownLevel(row), code)
    // A reload would ask for one more of it.
    keepArguments({ rgNum: undefined })
  })
  const lists = useFilterLists()
  /** The package level chosen for each goods. Others are shown at the level that is in the cart, or at their smallest. */
  const [levels, setLevels] = useState<Record<string, string>>({})
  const { warehouse, lines } = cart.state()
  const { edit, del, clear } = cart

  const loading = useLoading(async () => {
    // The cart may overrule the address: with CK=7 but an unfinished cart of warehouse 3, begin
    // returns 3 if it is in the list, and the stock of 3 is asked for. Without any warehouse
    // nothing is asked, and the empty picture shows.
    const first = cart.begin(await getCKList(), CK)
    if (first) find(rgNum, { wareHouseId: first.id })
  })

  async function changeWarehouse(next: WarehouseRecord) {
    // Asked first, because changing the warehouse empties the cart and forgets the return prices
    // typed so far.
    if (!(await mayChangeWarehouse(lines.length))) return
    cart.changeWarehouse(next)
    // The id comes from `next`, since `warehouse` in this closure is still the one of the last
    // render.
    list.ask({ goodsType: '', wareHouseId: next.id, goodsName: rgNum })
  }

  function next() {
    // A missing mayGoOn counts as consent; a false one leaves cart and address untouched.
    if (mayGoOn && !mayGoOn()) return
    // Stores the lines before onNext runs, and drops the copy that a popup keeps apart.
    cart.handOn()
    // The way back does not ask for the scanned goods again.
    keepArguments({ CK: warehouse?.id, rgNum: undefined })
    onNext(showsCost)
  }

  async function leaveFor(page: string) {
    // A refusal must return before giveUp, which removes the stored cart and ends the flow.
    if (!(await quitOrders(lines.length))) return
    cart.giveUp()
    replace(page)
  }

  // Opened over the order, the device's back key only leads there.
  const goHome = useWayBack(() => leaveFor('index'), lines.length > 0 && getUrlParam('type') !== 'popup')

  // Picks the level to show: the clerk's choice, else the first of morePackages that was in the
  // cart when the picker opened, else the smallest. A chosen id that matches none of morePackages
  // also gives the smallest, even if another level had been picked.
  function shownLevel(smallest: StockRow) {
    const chosen = levels[smallest.id]
    const packages = goods.get(smallest.id)?.morePackages
    return packages?.find(level => (chosen ? level.id === chosen : cart.wasPicked(level))) ?? smallest
  }

  function drawGoods(smallest: StockRow) {
    // The `!` holds because both lists draw only rows that `goods` has: one takes its values, the
    // other filters by goods.has.
    const { morePackages } = goods.get(smallest.id)!
    const row = shownLevel(smallest)
    // The choice is kept under the id of the smallest level, which is the key that shownLevel
    // looks up. Closing without an id changes nothing.
    const chooseLevel = () =>
      choosePackage({ ...row, morePackages }).then(id => id && setLevels({ ...levels, [smallest.id]: id }))
    return (
      <ReturnRow
        row={row}
        priceName={hidesPrices ? undefined : profile.priceName}
        price={cart.priceOf(row)}
        count={cart.lineOf(row)?.quantity}
        onOpen={() => cart.tanchukuang(row)}
        onStep={step => cart.step(row, step)}
        onChoosePackage={morePackages.length > 0 ? chooseLevel : undefined}
      />
    )
  }

  return (
    <PickerPage
      title={title}
      onBack={goHome}
      head={
        <>
          {head}
          <PickerSearch
            value={list.draft.goodsName}
            onChange={goodsName => list.choose({ goodsName })}
            onSearch={goodsName => list.ask({ goodsName })}
            loading={loading}
            onScan={(_, text) => find(cutToAddress(text))}
          >
            <FilterBar<StockQuery>
              list={list}
              filters={profile.loadsAll ? [classFilter()] : goodsFilters(list.draft, lists)}
              reset={allGoods}
            >
              <WarehouseBar warehouse={warehouse} onChange={changeWarehouse} />
            </FilterBar>
          </PickerSearch>
        </>
      }
      cart={{ lines, labels: cartLabels, hidesPrices, read: lineFacts, edit, del, clear, next }}
      foot={tabs && <MenuTabs of={tabs} go={leaveFor} />}
    >
      {warehouse && profile.loadsAll ? (
        <HeldList
          rows={[...goods.values()]}
          question={list.query}
          loading={{ phase: phase === 'ready' ? 'loaded' : phase, load: list.retry }}
        >
          {drawGoods}
        </HeldList>
      ) : warehouse ? (
        <PagedList list={list} only={row => goods.has(row.id)}>
          {drawGoods}
        </PagedList>
      ) : loading.phase === 'failed' ? (
        <RetryButton onClick={loading.load} />
      ) : (
        loading.phase === 'loaded' && <EmptyPicture text="没有可用的仓库" />
      )}
    </PickerPage>
  )
}
