import { onlyHit, packageChosen } from '../../cart/offer'
import { searchTextOf } from '../../cart/scanSearch'
import type { SortChoice } from '../../cart/sort'
import { $http } from '../../core/server'
import { lostMsg } from '../../core/tell'
import { choosePackage } from '../../goods/choosePackage'
import { cutToAddress } from '../../goods/scan/scan'
import type { StockLine } from '../../stock/records'
import type { SaleProfile } from '../profile'
import type { PickerRow, SuitRecord } from '../records'
import type { Fill } from './fills'
import { loaded, type PickerState, scanned, searched } from './picker'
import { buildRows, defaultSort, ofCrop, sortRows } from './pickerRows'

/** What a picker may say about the stock that it loads. */
export interface StockSource {
  fill?: Fill
  /** The marks of the goods that are asked for, where not all are. */
  goods?: Pick<StockLine, 'isZeroPriceGoods'>
}

/** The picker that holds the state. */
interface Holder extends StockSource {
  state(): PickerState
  show(next: PickerState): void
  askForLine(row: PickerRow): Promise<void>
}

/** The half of a picker that loads, orders and searches the stock of a warehouse, whatever its cart is for. */
export function browseStock(ways: SaleProfile['picker'], { state, show, askForLine, fill, goods }: Holder) {
  let newestLoad = 0
  const firstSort = () => ways.sorting.stored?.get() ?? defaultSort(ways.sorting)
  let chosenSort = firstSort()

  /** Loads the stock of a warehouse. What changes with it, such as the cart of a new warehouse, changes once it is there. */
  async function loadSearchGoods(warehouse = state().warehouse, changes: Partial<PickerState> = {}) {
    if (!warehouse) return
    const request = ++newestLoad
    const sort = chosenSort
    const { data, dataExtend } = await $http<StockLine[] | null, SuitRecord[] | null>({
      url: '/Api/StoreBatch/GetBatchs',
      data: { wareHouseId: warehouse.id, sortType: Number(sort.type), ...goods },
      loading: true,
      lostMsg,
    })
    if (request !== newestLoad) return
    const filter = ways.keepsClass ? state().filter : { ...state().filter, goodsType: '' }
    const { crop } = { ...state(), ...changes }
    const rows = sortRows(buildRows(ofCrop(data ?? [], crop), dataExtend ?? []), sort, ways.sorting)
    show(
      loaded(
        {
          ...state(),
          filter,
          ...changes,
          ...(fill && { cart: fill(rows, changes.cart ?? state().cart) }),
          warehouse,
          sort,
        },
        rows,
      ),
    )
  }

  const stock = {
    state,
    loadSearchGoods,
    /** Applies from the next load on. */
    sort: {
      get: () => chosenSort,
      set(sort: SortChoice) {
        chosenSort = sort
        ways.sorting.stored?.set(sort)
      },
    },
    search: (text: string) => show(searched(state(), text)),
    /** An order that is stored outlasts it. */
    resetPickerFilter() {
      chosenSort = firstSort()
      stock.search('')
    },

    /** Searches for a text that was not typed, such as a scan; a single hit is asked for its count at once. */
    async searchAllGoods(code: string, note?: string) {
      show(note ? scanned(state(), code, note) : searched(state(), code))
      const hit = onlyHit(state())
      if (hit) await askForLine(hit)
    },

    /** An address that nobody knows is searched as it is; what is found keeps the scan for the order. */
    async scan(code: string, text: string) {
      await stock.searchAllGoods((await searchTextOf(code, text)) ?? code, cutToAddress(text))
    },

    async pickGoodsPackage(row: PickerRow) {
      const chosen = await choosePackage(row.morePackages, row.id)
      if (chosen) show(packageChosen(state(), row.id, chosen, ways.tradesPlaces))
    },
  }
  return stock
}
