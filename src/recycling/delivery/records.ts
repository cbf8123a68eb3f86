import type { Figures, Texts } from '../../core/records'

/** One kind of packaging that a point can deliver. `quatity` is the server's spelling, `actualFee` the whole line's. */
export interface RecyclingStockLine
  extends Texts<'id' | 'goodsName' | 'minImgUrl' | 'chargingtypename'>,
    Figures<'chargingtype' | 'quatity' | 'goodsWeight' | 'actualFee'> {
  specUnitId: string
  /** It has been delivered already. */
  isSale?: boolean | null
  /** The picker's own: the user has chosen it. */
  checked?: boolean
}

export interface DeliveryNoteRequest {
  totalQuantity: number
  totalFee: number
  remark: string
  totalWeight: number
  totalUnit: string
  orderSaleGoods: {
    actualFee: number
    quantity?: number | null
    specUnitId: string
    /** A text with three decimals, or 0. */
    totalWeight: string | 0
    totalUnit: string
    specUnitName?: string | null
  }[]
  actualAmount: number
  codeNoList: { codeNo: string }[]
  id: string
}

export interface DeliveryNoteLine
  extends Texts<'specUnitName' | 'chargingtypename'>,
    Figures<'actualFee' | 'minSpec' | 'maxSpec' | 'quantity' | 'totalWeight'>,
    Figures<'bwStandardWeight' | 'bqStandardWeight' | 'adjustQuantity'> {}

export interface NoteImage {
  id: string
  imageUrl: string
}

export interface DeliveryNoteRecord
  extends Texts<'orderNo' | 'createTime' | 'createName' | 'targetName' | 'warehouseName' | 'remark' | 'totalUnit'>,
    Texts<'transportName' | 'transportPhone' | 'transportCarNumber'>,
    Figures<'totalFee' | 'actualAmount' | 'totalQuantity' | 'actualTotalQuantity' | 'totalWeight' | 'actualWeight'> {
  id: string
  /** 0 while it awaits its take-over. Only the server sets it. */
  transportState?: number | null
  imgList?: NoteImage[] | null
  orderSaleGoods?: DeliveryNoteLine[] | null
}
