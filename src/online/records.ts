import type { Nullable } from '../core/records'
import type { MemberRecord } from '../members/records'
import type { StockLine } from '../stock/records'
import type { SupplierRecord } from '../suppliers/records'

/** A supplier that is a store of the platform, and takes requests online. */
export interface BoundSupplier extends SupplierRecord {
  bindUserId: string
  /** Names him when the goods of a direct link are read. */
  bindingStoreId?: string | null
  accountAmount: number
  /** He is the head of the own chain. */
  isMainChainStore?: boolean | null
}

/** A member that is a store of the platform; with `isBrachStore`, a branch of the own chain. */
export interface BoundMember extends MemberRecord {
  bindUserId: string
  bindStoreId?: string | null
  /** Goods are distributed to kind 1 only. */
  bindType?: number | null
}

/** One package level of the own stock, as it is offered to a bound member. */
export interface DistributionGoodsRecord extends StockLine {
  /** The buyer's catalogue holds the goods. */
  isAbleSaleOrPurchase?: boolean | null
}

/** One package level that a bound supplier offers. `costPrice` is what he asks, `goodsQuantity` his stock. */
export interface SupplierGoodsRecord
  extends Omit<DistributionGoodsRecord, 'id' | 'goodsName'>,
    Nullable<{
      /** In the own catalogue, where that holds it. */
      id: string
      goodName: string
      /** The label of the detail type. */
      productSType: string
      mineGoodsQuantity: number
      unit: string
      specPackageStr: string
      isMainChainStore: boolean
    }> {
  /** In the supplier's catalogue. */
  targetStoreGoodsId: string
}
