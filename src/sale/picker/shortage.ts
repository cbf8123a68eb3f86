/*
 * Links a picker's rows to the dialogs that get more stock for a goods. Both returned functions
 * take one row and share one search for packable sources; the second offers a choice first and may
 * hand on to the first. A conversion is shown from the picker's state, while a shortage dealt with
 * otherwise is answered by loading the goods again.
 */
import { goodsTitle } from '../../goods/goodsTitle'
import { packSources } from '../../stock/moves/convert'
import { openPackDialog } from '../../stock/moves/packDialog'
import type { StockLine } from '../../stock/records'
import { chooseTransferStoreHouse } from '../../stock/shortage/shortage'
import type { PickerRow } from '../records'
import { converted } from './picker'
import type { rowCart } from './rowCart'

/** How a picker gets more of a goods than its warehouse holds. */
export function shortageWays(
  { state, show }: Pick<ReturnType<typeof rowCart>, 'state' | 'show'>,
  loadSearchGoods: () => Promise<unknown>,
  packStockLabel: string,
  goods?: Pick<StockLine, 'isZeroPriceGoods'>,
) {
  const sourcesOf = (row: PickerRow) => packSources(row, state().rows, state().cart)

  /** Packs or unpacks other levels of a goods into this one. */
  async function manuTransferGoods(row: PickerRow) {
    const conversion = await openPackDialog(row, sourcesOf(row), loadSearchGoods, packStockLabel)
    if (conversion) show(converted(state(), conversion))
  }

  async function solveShortage(row: PickerRow) {
    const { id: goodsId, wareHouseId, packageUnit: unit } = row
    const goodsName = goodsTitle(row.goodsName, row.specifications)
    // `canPack` is a count here, 0 when no source was found; `goods` comes last, so its flag wins.
    const item = { goodsId, goodsName, wareHouseId, unit, canPack: sourcesOf(row).length, ...goods }
    const outcome = await chooseTransferStoreHouse(item, [row])
    if (outcome === 'pack') await manuTransferGoods(row)
    if (outcome === 'dealt') await loadSearchGoods()
  }

  return { manuTransferGoods, solveShortage }
}
