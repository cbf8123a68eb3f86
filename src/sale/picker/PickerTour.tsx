/** The sale picker in the beginner's tour: one goods that exists on no server. */
import { useState } from 'react'
import { CartTour } from '../../cart/CartTour'
import { cartKeys } from '../../cart/keys'
import { putLine, totalOf } from '../../cart/lines'
import { stepDown } from '../../cart/quantity'
import { currentPage, open } from '../../core/navigation/address'
import { toMoney } from '../../core/values/money'
import { Signpost } from '../../ui/Guide'
import { uiKeys } from '../../ui/keys'
import { askSaleLine } from '../lineDialog'
import type { SaleProfile } from '../profile'
import type { CartLine, PickerRow } from '../records'
import { lineFacts, newLine } from './cart'
import { StockRow } from './StockRow'

/**
 * The two prices differ on purpose of showing which one counts: under the `retailPrice` that
 * `PickerTour` sets, one bottle is priced at 30 and not 26.
 */
const goods: PickerRow = {
  id: 'tour',
  baseGoodsId: 'tour',
  goodsName: 'test_product',
  specifications: '20.00克/瓶',
  packageUnit: '瓶',
  packageLevel: 1,
  baseGoodsCount: 1,
  specBigQuantity: 1,
  wareHouseId: '',
  goodsQuantity: 100,
  retailPrice: 30,
  memberPrice: 26,
  tradePrice: 26,
  morePackages: [],
  canPack: false,
  show: true,
}

/** Tasks of the tour that the home page sends here, but that begin on a neighbour of the retail picker. */
const neighbours: Record<string, { title: string; page: string }> = {
  4: { title: '销售单据', page: 'xiaoshou_xiaoshoudanju' },
  6: { title: '销售单据', page: 'xiaoshou_xiaoshoudanju' },
  7: { title: '批发', page: 'xiaoshou_pifa_xzhp' },
}

/**
 * Shows either the practice stock or a signpost to the page where the task begins. The profile is
 * copied with another `listPrice`, so the real one stays as it is.
 */
export function PickerTour({ profile }: { profile: SaleProfile }) {
  // Task 7 on any page but `xiaoshou_pifa_xzhp` gets the signpost to 批发; on that page it gets the
  // stock. A task without an entry, or no task at all, gets the stock at once.
  const neighbour = neighbours[uiKeys.erpGuide.get() ?? '']
  if (!neighbour || neighbour.page === currentPage())
    return (
      <StockTour
        // As the checkout of the tour charges it, whatever is sold.
        profile={{ ...profile, picker: { ...profile.picker, listPrice: 'retailPrice' } }}
        title={`${profile.name}开单`}
        onward={
          profile.beginsWithBuyer
            ? { page: profile.pages.checkout, hint: '点击下一步' }
            : { page: profile.pages.buyer, hint: '点击下一步选择会员' }
        }
      />
    )
  return (
    <Signpost
      title={`${profile.name}开单`}
      hint={`点击进入${neighbour.title}`}
      label={neighbour.title}
      page={neighbour.page}
    />
  )
}

/** Leads from the goods to the cart, and on to the next page. */
export function StockTour({
  profile,
  title,
  onward,
}: {
  profile: SaleProfile
  title: string
  onward: { page: string; hint: string }
}) {
  // The cart of the tour lives only here. Every line is made from `goods`, so the first line
  // stands for the whole cart.
  const [lines, setLines] = useState<CartLine[]>([])
  // Undefined while the cart is empty, which the functions below must allow for.
  const count = lines[0]?.selectCount
  const read = (line: CartLine) => lineFacts(line, profile.picker.listPrice)

  // Merges a change into the line of `goods`; `newLine` supplies the line for `putLine` to work
  // with, also when the cart is still empty.
  const put = (change: Partial<CartLine>) => setLines(putLine(lines, newLine(goods), change))
  const clear = () => setLines([])
  // A count of zero or less empties the cart, so no line with nothing in it is left behind.
  const take = (selectCount: number) => (selectCount > 0 ? put({ selectCount }) : clear())
  async function edit() {
    // The dialog starts from the line in the cart, or from a fresh one when there is none. Without
    // a change to put, the cart stays as it was.
    const change = await askSaleLine(lines[0] ?? newLine(goods), profile.lines, 'picker', profile.picker.listPrice)
    if (change) put(change)
  }
  function next() {
    // Stored before the page changes, because `lines` is lost with this component and the next
    // page can only read what was kept.
    cartKeys.obj.set({ spsl: Number(count), money: toMoney(totalOf(lines.map(read))) })
    open(onward.page)
  }
  const picker = {
    // From an empty cart this gives 0 + 1 = 1. `Number` matters when the count is text: "2" + 1
    // would make "21".
    increaseRowQuantity: () => take(Number(count ?? 0) + 1),
    decreaseRowQuantity: () => take(stepDown(count)),
    askForLine: edit,
    // Does nothing, as `goods` has no further packages to choose from.
    pickGoodsPackage() {},
  }

  return (
    <CartTour
      title={title}
      cart={{ lines, read, edit, del: clear, clear, next }}
      hints={{ goods: '点击加号添加商品', next: onward.hint }}
    >
      <StockRow profile={profile} row={goods} count={count} picker={picker} />
    </CartTour>
  )
}
