import { tellOfGoneGoods } from '../../cart/goneGoods'
import type { SortChoice } from '../../cart/sort'
import { $http } from '../../core/servers/server'
import { lostMsg } from '../../core/tell'
import { stockKeys } from '../../stock/keys'
import type { StockLine } from '../../stock/records'
import type { SaleProfile } from '../profile'
import type { SuitRecord } from '../records'
import type { Fill } from './fills'
import { loaded, type PickerState, searched } from './picker'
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
}

/** The half of a picker that loads and orders the stock of a warehouse, whatever its cart is for. */
export function browseStock(ways: SaleProfile['picker'], { state, show, fill, goods }: Holder) {
  let newestLoad = 0
  const firstSort = () => ways.sorting.stored?.get() ?? defaultSort(ways.sorting)
  let chosenSort = firstSort()

  /** Loads the stock of a warehouse. What changes with it, such as the cart of a new warehouse, changes once it is there. */
  async function loadSearchGoods(warehouse = state().warehouse, changes: Partial<PickerState> = {}) {
    // What is chosen ahead of the first rows, such as a filter, holds for them.
    if (!warehouse) return show({ ...state(), ...changes })
    const request = ++newestLoad
    const sort = chosenSort
    const { data, dataExtend } = await $http<StockLine[] | null, SuitRecord[] | null>({
      url: '/Api/StoreBatch/GetBatchs',
      data: { wareHouseId: warehouse.id, sortType: Number(sort.type), ...goods },
      // Whatever is picked from the old rows meanwhile would go with the old cart.
      loading: changes.cart ? 'covered' : true,
      lostMsg,
    })
    if (request !== newestLoad) return
    const filter = ways.keepsClass || !state().warehouse ? state().filter : { ...state().filter, goodsType: '' }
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
        stockKeys.CKList.get()?.filter(({ id }) => id !== warehouse.id),
      ),
    )
    if (!goods)
      tellOfGoneGoods(
        state().cart.map(({ id, goodsName }) => ({ id, name: goodsName })),
        // Not the rows: a goods that only this warehouse lacks is on the shelf.
        [...(data ?? []), ...(dataExtend ?? [])],
      )
  }

  return {
    loadSearchGoods,
    /** Applies from the next load on. */
    sort: {
      get: () => chosenSort,
      set(sort: SortChoice) {
        chosenSort = sort
        ways.sorting.stored?.set(sort)
      },
    },
    /** An order that is stored outlasts it. */
    resetPickerFilter() {
      chosenSort = firstSort()
      show(searched(state(), ''))
    },
  }
}
