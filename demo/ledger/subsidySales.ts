/** Subsidised sales. A point's stock and a farmer's quota are what the goods that were kept leave of them. */
import { refuse } from '../refuse'
import { sumOf, thousandths, yuan } from './amounts'
import { HEAD } from './stores'
import { demandApproval } from './subsidyFarmers'
import { amountOfLine, amountOfOrder, gramsIn, gramsSold, inFen, soldPerMu } from './subsidyPrices'
import {
  applyPoint,
  approvedProject,
  type ProgrammeGoods,
  type Project,
  pointOfStore,
  programmeGoodsById,
  registerPoint,
  runningProjects,
} from './subsidyProgramme'
import { COMPLETED, endPurchase, orderGoods, packagesReceived, wholesalePoints } from './subsidyPurchases'
import { PAST_DAYS, type Past, type Seed, type World } from './world'

const [SOLD, PARTLY_RETURNED, CANCELLED] = [1, 2, 3]

/**
 * Goods data is copied into the line. `id` is the line's own, which `takeBack` looks for, while
 * `goodsId` names the goods.
 */
interface SoldLine extends Omit<ProgrammeGoods, 'dosage'> {
  goodsId: string
  saleUnit: string
  saleCount: number
  totalAmout: number
  returnCount: number
  returnAmount: number
}

export interface SubsidySale {
  id: string
  orgId: string
  orderNo: string
  orderTime: string
  projectId: string
  farmerId: string
  status: number
  totalAmount: number
  comm: string
  signTickets?: string
  cerCardPhoto?: string
  lines: SoldLine[]
}

declare module './world' {
  interface World {
    /** The newest first. */
    subsidySales: SubsidySale[]
  }
}

export const seed: Seed = { subsidySales: () => [] }

/**
 * A sale with returns still stands; only a cancelled one drops out of stock and quota.
 */
export const stands = (sale: SubsidySale) => sale.status !== CANCELLED

/**
 * Grams or millilitres still with the farmer, for one goods or, without `goodsId`, for all. Three
 * bottles of 200 millilitres with one returned give (3 - 1) * 200 = 400.
 */
const keptWeight = (lines: SoldLine[], goodsId?: string) =>
  sumOf(lines, line =>
    goodsId && line.goodsId !== goodsId ? 0 : (line.saleCount - line.returnCount) * gramsSold(line),
  )

/**
 * Nothing is stored for stock or quota: both are summed anew from these lines, so a cancellation
 * or return takes effect without further bookkeeping.
 */
const linesOf = (world: World, counts: (sale: SubsidySale) => boolean) =>
  world.subsidySales.filter(sale => stands(sale) && counts(sale)).flatMap(({ lines }) => lines)

/** In packages, and in grams or millilitres. */
export function pointStock(world: World, orgId: string, goods: ProgrammeGoods, coming: SoldLine[] = []) {
  const packageWeight = goods.specMetering * gramsIn(goods.specUnit)
  const sold = keptWeight([...linesOf(world, sale => sale.orgId === orgId), ...coming], goods.id)
  const stockNew = packagesReceived(world, orgId, goods.id) * packageWeight - sold
  return { stock: thousandths(stockNew / packageWeight), stockNew }
}

/**
 * Counts the farmer's sales under this project at whatever point they were made. The result can be
 * negative, which `sell` takes as over the quota.
 */
export function quotaLeft(world: World, project: Project, farmerId: string, coming: SoldLine[] = []) {
  const lines = [...linesOf(world, sale => sale.projectId === project.id && sale.farmerId === farmerId), ...coming]
  /** Of a goods by its package, or loose. */
  const areaOf = (goods: ProgrammeGoods, saleUnit: string) => {
    const sold = lines.filter(line => line.goodsId === goods.id && line.saleUnit === saleUnit)
    const count = sumOf(sold, line => line.saleCount - line.returnCount)
    // Turns a quantity into the area it serves. A dose of 50 millilitres from a 200 millilitre
    // bottle is 0.25 bottles a mu, so three bottles cover 12 mu. Goods without a dose, or with
    // nothing kept, cover none.
    return goods.dosage && count > 0 ? count / soldPerMu(goods.dosage, { ...goods, saleUnit }) : 0
  }
  // All three measures are worked out and `subsidiesType` picks one, so their order must match its
  // numbers: yuan, mu, kilograms. For type 2, ten bags of 40 kilograms use 400 of a quota of 600.
  const used = [
    sumOf(lines, line => amountOfLine({ ...line, saleCount: thousandths(line.saleCount - line.returnCount) })),
    // Different goods go onto the same field.
    Math.max(
      ...project.goodsIds
        .map(programmeGoodsById)
        .flatMap(goods => [areaOf(goods, goods.packageUnit), areaOf(goods, goods.specUnit)]),
    ),
    keptWeight(lines) / 1000,
  ][project.subsidiesType]
  return thousandths(project.quota - used)
}

/** Amounts in fen. */
interface SaleRequest {
  projectId?: string
  farmerId?: string | null
  totalAmount: number
  comm: string
  detailAddRequst: { goodsId: string; saleUnit: string; saleCount: string; totalAmout: number }[]
}

/**
 * Every check runs before the sale is stored, so a refusal changes neither stock nor quota. The
 * request counts in fen and the stored sale in yuan.
 */
export function sell(world: World, orgId: string, request: SaleRequest): SubsidySale {
  const project = approvedProject(world, orgId, request.projectId)
  const farmerId = request.farmerId ?? ''
  demandApproval(world, farmerId, project.id)
  const lines = request.detailAddRequst.map(({ goodsId, saleUnit, saleCount, totalAmout }) => {
    // Takes `dosage` out, so the stored line carries only the remaining goods data.
    const { dosage: _, ...goods } = programmeGoodsById(goodsId)
    const sold = { ...goods, goodsId, saleUnit, saleCount: Number(saleCount), totalAmout: totalAmout / 100 }
    // `saleCount` arrives as text; one that is no number becomes NaN, fails the comparison and is
    // refused here.
    if (!project.goodsIds.includes(goodsId) || !(sold.saleCount > 0)) refuse('订单商品有误')
    // The caller's amount must equal the server's own to the fen: three bags at 19.99 must be sent
    // as 5997.
    if (totalAmout !== inFen(amountOfLine(sold))) refuse('商品金额有误')
    return { ...sold, id: world.newId('line-'), returnCount: 0, returnAmount: 0 }
  })
  // The total is compared with one rounding of the whole order, not with the sum of the rounded
  // lines. Two loose lines of 0.0625 yuan are 6 fen each, but 13 fen together.
  if (lines.length === 0 || request.totalAmount !== inFen(amountOfOrder(lines))) refuse('订单金额有误')
  // All new lines are passed for each goods, so two lines of the same goods, one by the package
  // and one loose, are weighed together.
  for (const { goodsId, goodsName } of lines)
    if (pointStock(world, orgId, programmeGoodsById(goodsId), lines).stockNew < 0) refuse(`${goodsName}库存不足`)
  if (quotaLeft(world, project, farmerId, lines) < 0) refuse('超过农户的补贴额度')
  const id = world.newId()
  const head = { id, orgId, orderNo: `BTXS${id}`, orderTime: world.now(), projectId: project.id, farmerId }
  const sale = { ...head, status: SOLD, totalAmount: request.totalAmount / 100, comm: request.comm, lines }
  world.subsidySales.unshift(sale)
  return sale
}

/**
 * Changing the status is enough: `linesOf` skips the sale from then on, which gives back both
 * stock and quota.
 */
export function cancelSale(sale: SubsidySale) {
  if (!stands(sale)) refuse('订单已撤销')
  sale.status = CANCELLED
}

/** `returnAmount` in fen. */
export function takeBack(sale: SubsidySale, returned: { id: string; returnCount: number; returnAmount: number }[]) {
  if (!stands(sale)) refuse('订单已撤销')
  if (returned.length === 0) refuse('没有退货商品')
  // Checks every item first and only collects the writes, so one refused item leaves the whole
  // sale untouched.
  const changes = returned.map(({ id, returnCount, returnAmount }) => {
    const line = sale.lines.find(known => known.id === id) ?? refuse('订单中没有该商品')
    // Adds to earlier returns: of 4 sold with 1 already back, 3 more are accepted and 4 more are
    // refused.
    const count = thousandths(line.returnCount + returnCount)
    if (!(returnCount > 0) || count > line.saleCount) refuse('退货数量超过可退数量')
    if (!Number.isInteger(returnAmount)) refuse('退款金额有误')
    const amount = yuan(line.returnAmount + returnAmount / 100)
    return () => Object.assign(line, { returnCount: count, returnAmount: amount })
  })
  for (const change of changes) change()
  sale.status = PARTLY_RETURNED
}

/** An order of all that a project has, delivered at once. */
function restock(world: World, orgId: string, { id, goodsIds }: Project, saleCount: number, orderType = 0) {
  // Each goods of the project gets the same number of packages. `orderType` doubles as the index
  // of the wholesale point, so it must be 0 or 1.
  const orderRecords = goodsIds.map(goodsId => ({ goodsId, saleCount }))
  return orderGoods(
    world,
    orgId,
    { projectId: id, targetOrgId: wholesalePoints[orderType].id, orderType, orderRecords },
    '',
  )
}

/** Makes the head store a point of the running projects, with forty packages for each. */
export function equipPoint(world: World) {
  // An existing point is used again, but a second call in the same world is refused by
  // `applyPoint`, which allows one application for each project.
  const { id } = pointOfStore(world, HEAD) ?? registerPoint(world, { name: '春生农资店', dataSourceId: HEAD })
  for (const project of runningProjects) {
    // Must come before the order, since `orderGoods` demands an approved project. Completing the
    // order then makes the packages count as stock.
    applyPoint(world, id, project, '')
    endPurchase(world, restock(world, id, project, 40, 1), COMPLETED)
  }
}

export const past: Past = (world, { daysAgo, dice, at }) => {
  // A function, because the point does not exist when the days are planned; it is looked up when a
  // planned action runs.
  const orgId = () => pointOfStore(world, HEAD)!.id
  // Nothing else is planned for this day. Its action must run before those of the later days,
  // which need the point and its stock.
  if (daysAgo === PAST_DAYS - 1) return at(8, () => equipPoint(world))
  if (daysAgo % 30 === 1)
    at(9, () => {
      const order = restock(world, orgId(), dice.one(runningProjects), 20)
      // The order placed on day 1 is not completed, so its packages do not count as stock yet;
      // those of days 31, 61 and so on are.
      if (daysAgo > 1) endPurchase(world, order, COMPLETED)
    })
  // Sales fall on days 0, 3, 6 and so on. The remainders tested below, 6 of 21 and 12 of 45, are
  // multiples of 3 as well, so they do meet days with a sale.
  if (daysAgo % 3 > 0) return
  at(dice.hour(), () => {
    const project = dice.one(runningProjects)
    const lines = dice.some(project.goodsIds.map(programmeGoodsById), 2).map(goods => ({
      ...goods,
      saleUnit: goods.packageUnit,
      saleCount: dice.between(2, 4),
    }))
    // Goes through `sell` with amounts in fen and counts as text, so past sales meet the same
    // checks as any other.
    const sale = sell(world, orgId(), {
      projectId: project.id,
      farmerId: `farmer-${dice.between(1, 12)}`,
      totalAmount: inFen(amountOfOrder(lines)),
      comm: '',
      detailAddRequst: lines.map(line => ({
        goodsId: line.id,
        saleUnit: line.saleUnit,
        saleCount: String(line.saleCount),
        totalAmout: inFen(amountOfLine(line)),
      })),
    })
    const [first] = sale.lines
    // Comes before the cancellation, because `takeBack` refuses a cancelled sale and a day such as
    // 237 meets both conditions.
    if (daysAgo % 21 === 6) takeBack(sale, [{ id: first.id, returnCount: 1, returnAmount: inFen(first.goodsPrice) }])
    if (daysAgo % 45 === 12) cancelSale(sale)
  })
}
