import { useState } from 'react'
import { mayClearCart } from '../../cart/Cart'
import { inTurn } from '../../cart/inTurn'
import { PickerFilter } from '../../cart/PickerFilter'
import { PickerPage } from '../../cart/PickerPage'
import { PickerSearch } from '../../cart/PickerSearch'
import { countAfterPlus, wholeStep } from '../../cart/quantity'
import { mayQuitOrder } from '../../cart/quitOrders'
import { back, replace } from '../../core/navigation/address'
import { toast } from '../../core/tell'
import type { Amount } from '../../core/values/money'
import { noFilter } from '../../goods/list/filters'
import { classFilter } from '../../goods/list/goodsFilters'
import { isTraceAddress } from '../../goods/scan/scan'
import { getUUID, tellUnknownCode } from '../../goods/scan/traceCode'
import { uiKeys } from '../../ui/keys'
import { HeldList } from '../../ui/lists/HeldList'
import { documentKeys } from '../keys'
import type { Choice } from '../records'
import { askSaleReturnLine } from '../saleReturns/lineDialog'
import { inPicker, tooManyMsg } from '../saleReturns/lineRules'
import { ReturnableRow } from '../saleReturns/ReturnableRow'
import { findLines, lineFacts, type Returnable, returnLine, whyNoReturn, withLine } from '../saleReturns/returnLines'
import { PickerTour } from '../saleReturns/tour'
import { useReturn } from '../saleReturns/useReturn'

const title = '零散退货-选择商品'

export default () => (uiKeys.isGuide.get() ? <PickerTour title={title} /> : <ReturnPicker />)

/** The first step of a return: which lines of the sale come back, how many of each, and at what price. */
function ReturnPicker() {
  const { sale, sold, setLines, forget, lines: stored } = useReturn()
  // Until the sale has come, stored lines may be those of another.
  const lines = sale.info ? stored : []
  const [typed, setTyped] = useState('')
  const [text, setText] = useState('')
  const [filter, setFilter] = useState(noFilter)
  /** A row keeps its price while its count is 0. */
  const [prices, setPrices] = useState<Record<number, Amount>>({})

  const entryOf = ({ nowIndex }: Returnable) => lines.find(line => line.nowIndex === nowIndex)
  const priceOf = (line: Returnable) => entryOf(line)?.goodsDealPrice ?? prices[line.nowIndex] ?? line.goodsDealPrice

  function setGoods(line: Returnable, choice: Choice) {
    setPrices(now => ({ ...now, [line.nowIndex]: choice.price }))
    // A dialog that waited for its turn finds other lines than it was asked with.
    setLines(withLine(documentKeys.lingshowgoods.get() ?? [], returnLine(line, choice)))
  }

  const setCount = (line: Returnable, count?: number) =>
    count === undefined ? toast(tooManyMsg) : setGoods(line, { count, price: priceOf(line) })

  /** The dialog (弹出框) of a sold line: how much of it comes back, and at what price. */
  const tanchukuang = (line: Returnable) =>
    inTurn(line.nowIndex, async () => {
      const whole = returnLine(line, { count: line.quantity ?? 0, price: line.goodsDealPrice })
      const choice = await askSaleReturnLine(entryOf(line) ?? whole, line, inPicker)
      if (choice) setGoods(line, choice)
    })

  /** Narrows the lines to a name or code; with nothing to narrow by, the sale is read anew. */
  function searchCodeQr(wanted: string, { goodsType } = filter) {
    setTyped(wanted)
    setText(wanted.trim())
    if (!wanted.trim() && !goodsType) sale.load()
  }

  /** Takes a scan: searches for it, and opens the dialog when it finds one line. */
  async function getcode(code: string, scanned: string) {
    const wanted = isTraceAddress(code, scanned) ? await getUUID(scanned) : code
    if (!wanted) return tellUnknownCode()
    // It may be of another class than the one that is listed.
    const listed = findLines(sold, wanted, filter.goodsType).length > 0 ? filter : noFilter
    setFilter(listed)
    searchCodeQr(wanted, listed)
    const found = findLines(sold, wanted, listed.goodsType)
    if (found.length === 1) await tanchukuang(found[0])
  }

  async function clear() {
    if (!(await mayClearCart())) return
    forget()
    setPrices({})
    sale.load()
  }

  async function leave() {
    // Lines that a lost answer keeps out of sight are not given up unasked.
    if (lines.length === 0) return back()
    if (!(await mayQuitOrder())) return
    forget()
    back()
  }

  return (
    <PickerPage
      title={title}
      onBack={leave}
      head={
        <PickerSearch
          placeholder="输入完整的货品名称/条形码"
          value={typed}
          onChange={setTyped}
          onSearch={searchCodeQr}
          loading={sale}
          onScan={getcode}
        >
          <PickerFilter
            inForce={filter}
            filters={() => [classFilter()]}
            onConfirm={chosen => {
              setFilter(chosen)
              searchCodeQr(typed, chosen)
            }}
          >
            <span className="soft clip">
              {sale.info?.storeMemberName} {sale.info?.createTimeStr}
            </span>
          </PickerFilter>
        </PickerSearch>
      }
      cart={{
        lines,
        read: lineFacts,
        edit: ({ nowIndex }) => tanchukuang(sold[nowIndex]),
        del: ({ nowIndex }) => setCount(sold[nowIndex], 0),
        clear,
        next: () => replace('xiaoshou_xiaoshoudanju_lsth', { id: sale.id }),
      }}
    >
      <HeldList
        idOf={line => String(line.nowIndex)}
        rows={findLines(sold, text, filter.goodsType)}
        question={[text, filter]}
        loading={sale}
        emptyText={sale.info && whyNoReturn(sale.info)}
      >
        {line => (
          <ReturnableRow
            line={line}
            price={priceOf(line)}
            count={entryOf(line)?.spsl}
            onOpen={() => tanchukuang(line)}
            onPlus={() => setCount(line, countAfterPlus(line.quantity, entryOf(line)?.spsl))}
            onMinus={() => setCount(line, wholeStep(entryOf(line)?.spsl, -1))}
          />
        )}
      </HeldList>
    </PickerPage>
  )
}
