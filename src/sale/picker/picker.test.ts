/*
 * Walks the picker's state functions through a clerk's taps, scans and stock updates, and checks
 * the lists and carts that come out. Several tests branch twice from one state, so they rely on
 * each function leaving its argument as it was. The fixture is one goods at two package levels,
 * and small helpers read row ids, rows and trace codes back out of a state. The later tests follow
 * a scan from waiting, through the count that the dialog proposes, to the cart line that it joins.
 */
import { expect, test } from 'vitest'
import { listedRows, onlyHit, packageChosen } from '../../cart/offer'
import type { StockLine } from '../../stock/records'
import {
  cartCleared,
  converted,
  lineChanged,
  lineRemoved,
  loaded,
  newPicker,
  type PickerState,
  scanned,
  scannedLine,
  scansDropped,
  searched,
} from './picker'
import { buildRows, SUITS } from './pickerRows'

/**
 * Both levels carry the base id "oil-1", which is also the bottle's own id, so they are grouped as
 * one goods with a box of 12.
 */
const stock = (level: number, goodsQuantity: number, goodsCode = ''): StockLine => ({
  id: `oil-${level}`,
  baseGoodsId: 'oil-1',
  packageLevel: level,
  packageUnit: level === 1 ? '瓶' : '箱',
  specBigQuantity: level === 1 ? 1 : 12,
  baseGoodsCount: level === 1 ? 1 : 12,
  goodsName: '乳油',
  goodsCode,
  wareHouseId: 'w',
  goodsQuantity,
  retailPrice: 10,
  memberPrice: 9,
})

/**
 * Twenty bottles answer to barcode 111 and three boxes to 222. The box row is loaded but hidden,
 * since a goods is listed at its smallest level.
 */
const open = () => loaded(newPicker([]), buildRows([stock(1, 20, '111'), stock(2, 3, '222')], []))
const shown = (state: PickerState) => listedRows(state).map(row => row.id)
/**
 * Reads the rows and not the list, so it also finds the hidden box or a suit.
 */
const rowOf = (state: PickerState, id: string) => state.rows.find(row => row.id === id)!

test('another package takes the place of the shown one, also where a barcode had found only that', () => {
  const state = searched(open(), '111')
  expect(shown(state)).toEqual(['oil-1'])
  const boxes = packageChosen(state, 'oil-1', 'oil-2')
  expect(shown(boxes)).toEqual(['oil-2'])
  // The bottle waits behind the box now: a search lists no level that was not chosen.
  expect([shown(searched(boxes, '')), shown(searched(boxes, '111'))]).toEqual([['oil-2'], []])
})

// The suit's row starts with `show` off, so the shared name lists the bottle alone. The scan still
// reaches it because hits include hidden rows. With the class confirmed, `loaded` keeps only suits
// and turns `show` on.
test('a suit is listed once its class is confirmed, and found alone by a scan before', () => {
  const record = { id: 's', goodsName: '乳油套装', retailPrice: 9, memberPrice: 9, tradePrice: 9, goodsQuantity: 1 }
  const state = loaded(newPicker([]), buildRows([stock(1, 20)], [{ ...record, goodsCodeType: 996, goodsSuitList: [] }]))
  expect(shown(searched(state, '乳油'))).toEqual(['oil-1'])
  expect(onlyHit(scan(state, undefined, '套装'))?.id).toBe('s')
  expect(shown(loaded({ ...state, text: '乳油', filter: { goodsType: SUITS, tag: '' } }, state.stock))).toEqual(['s'])
})

// Rows take over a price from the cart when a change names one, so 25 outlives the bottle's line
// while the box is still in the cart. Only an empty cart brings the 10 back, from `stock`, which
// keeps the store's own prices.
test('a changed price shows in the list and stays when the line goes, but not for the next customer', () => {
  const state = open()
  const priceOf = (now: PickerState) => rowOf(now, 'oil-1').retailPrice
  const sold = lineChanged(state, rowOf(state, 'oil-1'), { selectCount: 2, retailPrice: 25, memberPrice: 20 })
  const withBox = lineChanged(sold, rowOf(sold, 'oil-2'), { selectCount: 1 })
  const withoutBottle = lineRemoved(withBox, 'oil-1')
  expect([sold, withBox, withoutBottle].map(priceOf)).toEqual([25, 25, 25])
  expect([lineRemoved(withoutBottle, 'oil-2'), cartCleared(withBox)].map(priceOf)).toEqual([10, 10])
})

// `goodsQuantity` on a cart line is the stock behind it, not the count sold. One box of three
// opened leaves 2, and its 12 bottles raise 20 to 32.
test('unpacking moves stock in the list and in the cart; new stock reaches the cart too', () => {
  const state = open()
  const sold = lineChanged(state, rowOf(state, 'oil-1'), { selectCount: 20 })
  const unpacked = converted(sold, { sourceId: 'oil-2', targetId: 'oil-1', taken: 1, made: 12 })
  expect([rowOf(unpacked, 'oil-2').goodsQuantity, unpacked.cart[0].goodsQuantity]).toEqual([2, 32])
  expect(loaded(unpacked, buildRows([stock(1, 50)], [])).cart[0].goodsQuantity).toBe(50)
})

// While "w" is still among the store's other warehouses, the cart keeps its line untouched. Once
// it is not, the line keeps its count of 2 but takes the warehouse and `childId` of the row that
// is shown.
test('a cart whose warehouse was removed is sold from the one that is shown, and from no other while it stands', () => {
  const { cart } = lineChanged(open(), rowOf(open(), 'oil-1'), { selectCount: 2 })
  const elsewhere = { ...stock(1, 50), wareHouseId: 'shop', childId: 'oil in shop' }
  const standing = [{ id: 'w', warehouseName: '仓' }]
  expect(loaded(newPicker(cart), buildRows([elsewhere], []), standing).cart).toEqual(cart)
  expect(loaded(newPicker(cart), buildRows([elsewhere], [])).cart).toMatchObject([
    { selectCount: 2, wareHouseId: 'shop', childId: 'oil in shop' },
  ])
})

test('a suit that a colleague has filled anew is sold at its new price, and any other at the price it was given', () => {
  const listed = (quantity: number, price: number) => {
    const part = {
      goodsId: 'oil-1',
      suitId: 's',
      goodsName: '乳油',
      quantity,
      oldPrice: 10,
      price: 9,
      wholesalePrice: 8,
    }
    const prices = { retailPrice: price, memberPrice: price, tradePrice: price }
    return buildRows(
      [stock(1, 50)],
      [{ id: 's', goodsName: '套', goodsCodeType: 996, goodsQuantity: 9, ...prices, goodsSuitList: [part] }],
    )
  }
  // The bargained 9.5 survives a reload of the same suit. When its part goes from 1 to 3 and its
  // price from 10 to 30, the line takes 30 and keeps its count.
  const opened = loaded(newPicker([]), listed(1, 10))
  const sold = lineChanged(opened, rowOf(opened, 's'), { selectCount: 2, retailPrice: 9.5, memberPrice: 9.5 })
  expect(loaded(sold, listed(1, 10)).cart).toMatchObject([{ selectCount: 2, retailPrice: 9.5 }])
  const refilled = loaded(sold, listed(3, 30))
  expect([refilled.cart[0], rowOf(refilled, 's')]).toMatchObject([
    { selectCount: 2, retailPrice: 30 },
    { retailPrice: 30 },
  ])
})

/**
 * Declared below a test that already uses it, which works because the test bodies run after the
 * whole module has been evaluated.
 */
const scan = (state: PickerState, note?: string, code = '111') => scanned(state, code, { note })

// Each scan waits with the ids that it found, and taking a goods moves only its own scans to the
// line, behind the codes already there. Removing the line loses its codes, so taking the bottle
// again starts with none.
test('a scan joins its line when the goods is taken, and not when it is put back', () => {
  const take = (state: PickerState, id = 'oil-1') => lineChanged(state, rowOf(state, id), { selectCount: 3 })
  const codes = (state: PickerState) => state.cart.map(line => line.qrCodeList)
  const first = take(scan(open(), 'first'))
  const putBack = scansDropped(scan(first, 'put back'), 'oil-1')
  const waiting = scan(scan(scan(putBack, 'second'), 'box', '222'), 'third')
  expect(codes(waiting)).toEqual([['first']])
  expect(codes(take(take(waiting), 'oil-2'))).toEqual([['first', 'second', 'third'], ['box']])
  expect(codes(take(lineRemoved(first, 'oil-1')))).toEqual([undefined])

  // The name finds both levels, so the note goes to whichever is taken first and is then used up.
  // A scan with several hits is dropped as soon as the search text changes.
  const undecided = scan(open(), 'either', '乳油')
  expect(codes(take(take(undecided, 'oil-2')))).toEqual([['either'], undefined])
  expect(codes(take(searched(undecided, '')))).toEqual([undefined])
})

/**
 * The count that the dialog would open with; `takeAsked` is the clerk accepting it unchanged.
 */
const asked = (state: PickerState) => scannedLine(state, rowOf(state, 'oil-1')).selectCount
const takeAsked = (state: PickerState, selectCount = asked(state)) =>
  lineChanged(state, rowOf(state, 'oil-1'), { selectCount })
/**
 * Labels have to be addresses here, since only a repeated address counts as the same piece; equal
 * plain notes would count twice.
 */
const [a, b, c] = ['a', 'b', 'c'].map(bottle => `http://trace/${bottle}`)

// Only codes that the count still covers are kept: with the count lowered to 1, b is cut off, and
// c then makes two pieces, a and c.
test('each scanned piece is sold, whether the count or the scans came first', () => {
  const two = takeAsked(scan(takeAsked(scan(open(), a)), b))
  expect(two.cart).toMatchObject([{ selectCount: 2, qrCodeList: [a, b] }])
  // The same label, and labels for pieces that were counted before, are no further pieces.
  expect(asked(scan(two, b))).toBe(2)
  // One scanned piece against a count of 5 gives the larger of the two, so the label is taken as
  // one of those five.
  expect(asked(scan(takeAsked(open(), 5), a))).toBe(5)
  // One bottle was put back, and another comes.
  expect(takeAsked(scan(takeAsked(two, 1), c)).cart).toMatchObject([{ selectCount: 2, qrCodeList: [a, c] }])
})

// `isFurther` adds to the count instead of being compared with it, so 5 and one scan make 6.
test('what is scanned at the checkout is one more than the cart had, and its label goes with the sale', () => {
  const further = (state: PickerState, note?: string) => scanned(state, '111', { note, isFurther: true })
  const counted = takeAsked(open(), 5)
  const six = takeAsked(further(counted, a))
  expect(six.cart).toMatchObject([{ selectCount: 6, qrCodeList: [a] }])
  // A barcode tells no piece from another, but a label does.
  expect(takeAsked(further(six)).cart).toMatchObject([{ selectCount: 7, qrCodeList: [a] }])
  // Label a is already on the line, and the copy there comes first and is not marked as further,
  // so nothing is added. With b, c and c again, two new labels remain and 6 becomes 8. The last
  // case would be 21, but the stock of 20 caps it.
  expect(asked(further(six, a))).toBe(6)
  expect(asked(further(further(further(six, b), c), c))).toBe(8)
  expect(asked(further(takeAsked(open(), 20), a))).toBe(20)
})
