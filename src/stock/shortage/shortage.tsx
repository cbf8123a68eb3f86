import { choose } from '../../core/tell'
import { transferStoreHouseks } from '../moves/transferDialog'
import type { StockLine } from '../records'
import { Replenishonrstock } from './quickPurchaseDialog'

/** The goods package that ran short, and the warehouse that the picker sells from. */
export interface ShortageItem {
  goodsId: string
  goodsName: string
  wareHouseId: string
  /** Package unit, shown behind each stock. */
  unit: string
  /** How many other package levels still have free stock. */
  canPack: number
  /** Such goods are not bought from here. */
  isZeroPriceGoods?: boolean | null
}

/**
 * "dealt": a transfer or a purchase has ended, done or not, so look at the stock again. "pack": the
 * clerk wants the picker's own packing dialog. "none": nothing was touched.
 */
type ShortageOutcome = 'dealt' | 'pack' | 'none'

/**
 * Offers the ways out when a goods runs short, and goes the chosen one: stock from another warehouse,
 * a quick purchase, or packing. `goods` are the picker's stock lines of the goods.
 */
export async function chooseTransferStoreHouse(item: ShortageItem, goods: StockLine[]): Promise<ShortageOutcome> {
  const choice = await chooseWayOut(item)
  if (choice === '打/拆包') return 'pack'
  if (choice === '转仓') return (await transferStoreHouseks(item)) ? 'dealt' : 'none'
  if (choice === '进货') return (await Replenishonrstock(item, goods)) ? 'dealt' : 'none'
  return 'none'
}

const chooseWayOut = ({ goodsName, canPack, isZeroPriceGoods }: ShortageItem) =>
  choose(`${goodsName}商品库存不足，请选择操作。`, '库存不足', [
    '转仓',
    ...(isZeroPriceGoods ? [] : ['进货']),
    ...(canPack ? ['打/拆包'] : []),
  ])
