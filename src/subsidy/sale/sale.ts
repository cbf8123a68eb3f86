/** A subsidised sale while it is put together. Quota and goods are those of one project, farmer and crop, and go with them. */
import type { Crop, SubsidyCartLine, SubsidyFarmer, SubsidyGoods, SubsidyProject, SubsidyQuota } from '../records'

export interface Sale {
  /** The service point. */
  orgId: string
  project?: SubsidyProject
  farmer?: SubsidyFarmer
  cropList?: Crop[]
  crop?: Crop
  saleModel?: SubsidyQuota
  goodsList: SubsidyCartLine[]
}

export const emptySale = (orgId: string, project?: SubsidyProject): Sale => ({ orgId, project, goodsList: [] })

export const cartOf = ({ goodsList }: Sale) => goodsList.filter(line => line.active)

interface Left {
  /** The sale as its page was left for another. */
  info?: Sale
  project?: SubsidyProject
  /** Picked under that project. */
  farmer?: SubsidyFarmer
  keepsCart?: boolean
}

/** The sale that its page opens on. A project that the point does not have was left by a farmer's application. */
export function resumedSale(orgId: string, projects: SubsidyProject[], left: Left): Sale {
  const project = projects.find(({ id }) => id === (left.project ?? left.info?.project)?.id)
  if (!project) return emptySale(orgId)
  const sale = left.info?.project?.id === project.id ? { ...left.info, orgId, project } : emptySale(orgId, project)
  if (left.farmer && left.farmer.id !== sale.farmer?.id) return { ...emptySale(orgId, project), farmer: left.farmer }
  return left.keepsCart ? sale : { ...sale, crop: undefined, goodsList: [] }
}

export const withCrop = (sale: Sale, crop: Crop): Sale => ({ ...sale, crop, goodsList: [], saleModel: undefined })

export const goodsQuery = ({ project, orgId, farmer, crop }: Sale) => ({
  projectId: project?.id,
  orgId,
  farmerId: farmer?.farmerId,
  plantId: crop?.plantId,
})

const asksAlike = (a: Sale, b: Sale) => JSON.stringify(goodsQuery(a)) === JSON.stringify(goodsQuery(b))

/**
 * Takes the goods and the quota that were answered for `asked`, unless something else has been chosen since. The cart
 * stands, with the prices and the stock of now.
 */
export function withOffer(sale: Sale, asked: Sale, goods: SubsidyGoods[] | null, quota?: SubsidyQuota | null): Sale {
  if (!asksAlike(sale, asked)) return sale
  const rows = Array.isArray(goods) ? goods : []
  const cart = cartOf(sale).map(line => ({ ...line, ...rows.find(({ id }) => id === line.id) }))
  const offered = rows.map(row => ({ ...row, init: true, active: false }))
  return { ...sale, goodsList: [...offered, ...cart], saleModel: (goods && quota) ?? {} }
}

/** A goods stands in the cart once for each unit that it is sold by. */
export const isSameLine = (a: SubsidyCartLine, b: SubsidyCartLine) =>
  !a.init && a.id === b.id && a.saleUnit === b.saleUnit

export function withLine(sale: Sale, line: SubsidyCartLine): Sale {
  const taken = { ...line, init: false, active: true }
  const isKnown = sale.goodsList.some(other => isSameLine(other, line))
  const goodsList = sale.goodsList.map(other => (isSameLine(other, line) ? taken : other))
  return { ...sale, goodsList: isKnown ? goodsList : [...goodsList, taken] }
}

export const withoutLines = (sale: Sale, goes: (line: SubsidyCartLine) => boolean): Sale => ({
  ...sale,
  goodsList: sale.goodsList.map(line => (goes(line) ? { ...line, active: false } : line)),
})
