/** The records of the subsidy server. It takes the amounts of a sale and a return in fen, and answers all in yuan. */
import type { HoldsRegion } from '../core/regions/regionFields'

type Text = string | null
type Figure = number | string | null

export interface SubsidyProject {
  id: string
  name?: Text
  /** What its quota counts: 0 yuan, 1 planted mu, 2 kilograms or litres. */
  subsidiesType?: Figure
  startDate?: Text
  endDate?: Text
  comm?: Text
}

/** The proofs that a project wants of each sale. */
export interface SubsidyProjectConfig {
  /** A picture of the signed receipt, which therefore has to be printed. */
  isSignTickets?: boolean | null
  /** A photo of the farmer holding his identity card. */
  isCerCardPhoto?: boolean | null
}

/** A farmer as one project knows him. */
export interface SubsidyFarmer {
  id: string
  /** His id in the register. */
  farmerId?: Text
  legalPersonName?: Text
  codeNo?: Text
  contactInformation?: Text
  idCard?: Text
}

export interface RegisteredFarmer extends HoldsRegion, Omit<SubsidyFarmer, 'farmerId'> {
  name?: Text
  type?: Figure
  address?: Text
}

/** A crop that a farmer grows, or that a project subsidises. */
export interface Crop {
  id?: string
  plantId?: Text
  plantName?: Text
  /** Mu. */
  plantArea?: Figure
}

export interface CropNode {
  treeId: string
  treeNameCH?: Text
  children?: CropNode[] | null
}

/** How much of a goods one mu may receive. */
export interface Dosage {
  useDosage?: Figure
  useUnit?: Text
}

export interface SubsidyQuota {
  /** What is left, in the project's unit. */
  subsidyQuoat?: Figure
  farmerGoods?: (Dosage & { goodsId: string })[] | null
}

/** What every row and line says of its goods. */
export interface Packaged {
  goodsName?: Text
  /** Yuan for one package. */
  goodsPrice?: Figure
  packageUnit?: Text
  /** What a package holds, in `specUnit`. */
  specMetering?: Figure
  specUnit?: Text
}

export interface SubsidyGoods extends Packaged {
  id: string
  convertScale?: Figure
  /** The service point's, in packages. */
  stock?: Figure
  /** The stock in grams or millilitres, or in the spec unit of goods that have neither a weight nor a volume. */
  stockNew?: Figure
  goodsType?: Figure
  goodsSubType?: Figure
  registerNumber?: Text
  registerName?: Text
  manufacturerName?: Text
  ingredient?: Text
  goodsPic?: Text
  comm?: Text
  qrCode?: Text
  guidCode?: Text
}

/** A goods by its package or by its spec unit. */
export interface Sold extends Packaged {
  saleUnit?: Text
  saleCount?: Figure
  /** Yuan for one of `saleUnit`, where an order tells what was charged. */
  chargedPrice?: number
}

/** With the yuan that change hands for it: a fen may lie between them and price times quantity. */
export interface SettledLine extends Sold {
  totalAmout: number
}

/** A row of the goods on offer (`init`), or a line made of one, which is in the cart while it is `active`. */
export interface SubsidyCartLine extends SubsidyGoods, Sold {
  init: boolean
  active: boolean
}

/** A sale as it is listed. */
export interface SubsidySaleOrder {
  id: string
  orderNo?: Text
  orderTime?: Text
  status?: Figure
  projectId?: Text
  projectName?: Text
  name?: Text
  contactInformation?: Text
  totalAmount?: Figure
  totalReturnAmount?: Figure
  comm?: Text
  signTickets?: Text
  cerCardPhoto?: Text
}

export interface SubsidyOrderLine extends Sold {
  id: string
  convertScale?: Figure
  totalAmout?: Figure
  goodsCostAmount?: Figure
  /** What all returns so far have taken back, in `saleUnit`. */
  returnCount?: Figure
  returnPlantArea?: Figure
}

export interface ReturnLine extends SubsidyOrderLine {
  active: boolean
  returnNum: number
}

/** With the yuan that the farmer gets for `returnNum`. */
export interface RefundedLine extends ReturnLine {
  refund: number
}

export interface SubsidyPurchaseOrder {
  id: string
  orderNo?: Text
  orderTime?: Text
  orderType?: Figure
  status?: Figure
  projectName?: Text
  targetOrgName?: Text
  totalAmount?: Figure
}

/** A goods in the cart of a purchase, always by its package. */
export interface PurchaseLine extends Sold {
  goodsId: string
  saleCount: number
  saleConvertScale?: Figure
  /** Yuan, with two decimals. */
  totalAmout: string
  sourceOrgId: string
  projectId: string
}

export interface WholesalePoint {
  id: string
  name?: Text
}
