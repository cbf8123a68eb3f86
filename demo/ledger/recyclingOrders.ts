/** What points have taken back from farmers, and what the central point has taken over. Stock and purses follow each order. */

import type { Claimant, OrderImage, RecyclingOrderLine, RecyclingOrderRequest, Step } from '../../src/recycling/records'
import { refuse } from '../refuse'
import { numberOf, sumOf, yuan } from './amounts'
import { beyondNotes, completeNotes, offeredLots } from './deliveryNotes'
import type { Dice } from './dice'
import { membersOf } from './members'
import { bookInPurse, EXPENSE, INCOME, OTHER_INCOME } from './recyclingPurses'
import { FILM, specUnitOf } from './recyclingRules'
import { type Lot, putIn, takeOut } from './recyclingStock'
import { paperPicture, profileOf } from './storeProfiles'
import { HEAD, storeOf } from './stores'
import { CENTRAL_POINT, keepUnit, type Unit, unitById, unitOf } from './units'
import { staffOf } from './users'
import { PAST_DAYS, type Past, type Seed, type World } from './world'

export interface OrderLine extends Lot {
  /** Paid for a piece or a kilogram. */
  actualFee: number
  /** Of film. */
  saleQuantity?: number
  promotionArea?: number
}

export interface RecyclingOrder {
  id: string
  orderNo: string
  unitId: string
  orderType: Step
  /** 1 is packaging, 2 farm film. */
  type: number
  time: string
  giver: string
  phone: string
  memberType: number
  imgList: OrderImage[]
  lines: OrderLine[]
  /** What the giver gets. */
  actualTotalFee: number
  remark?: string
  addOrderTime?: string
  isFarmerSettlementFunds?: boolean
  isGoodsCollect?: boolean
  claimant?: Claimant
  /** Its packaging has left the point. */
  isHandedOn?: boolean
}

declare module './world' {
  interface World {
    recyclingOrders: RecyclingOrder[]
  }
}

export const seed: Seed = { recyclingOrders: () => [] }

/** The member type of a point that hands its whole batch over. */
const A_POINT = 88

export const orderOf = (world: World, unit: Unit, id: unknown) =>
  world.recyclingOrders.find(order => order.id === id && order.unitId === unit.id) ?? refuse('单据不存在')

/** The packaging that points have collected, whichever point it was. */
export const collections = (world: World) =>
  world.recyclingOrders.filter(({ orderType, type }) => orderType === 1 && type === 1)

export function checkPictures(world: World, step: Step, images: OrderImage[]) {
  const rule = world.recyclingRules.steps.find(({ recyclingStepsType }) => recyclingStepsType === step)
  const has = (type: number) => images.some(({ attachmentType }) => attachmentType === type)
  if (rule?.isSign && !has(2)) refuse('缺少交回人签名')
  if (rule?.isUploadAttachments && !has(1)) refuse('缺少附件')
}

function linesOf(world: World, sent: RecyclingOrderLine[]): OrderLine[] {
  if (sent.length === 0) refuse('回收明细不能为空')
  return sent.map(line => {
    const kind = specUnitOf(world, line.specUnitId)
    const [quantity, actualFee] = [numberOf(line.quantity), numberOf(line.actualFee)]
    if (quantity <= 0 || !(kind.isWeighed || Number.isInteger(quantity))) refuse('回收数量不正确')
    if (actualFee < 0 || actualFee > kind.fee) refuse('回收单价不正确')
    return { specUnitId: kind.id, quantity, actualFee }
  })
}

export const feeOf = (lines: OrderLine[]) => yuan(sumOf(lines, line => line.quantity * line.actualFee))

/** What is left of the whole beside the fee: rounded each by itself, the two could miss the shown sum by a cent. */
function rewardOf(world: World, lines: OrderLine[]) {
  const whole = sumOf(
    lines,
    line => line.quantity * (line.actualFee + specUnitOf(world, line.specUnitId).departmentFee),
  )
  return yuan(yuan(whole) - feeOf(lines))
}

export function file(world: World, order: Omit<RecyclingOrder, 'orderNo' | 'time'>): RecyclingOrder {
  const time = world.now()
  const filed = { ...order, time, orderNo: `HS${time.slice(0, 10).replace(/-/g, '')}${world.newId()}` }
  world.recyclingOrders.push(filed)
  return filed
}

/** A point takes packaging from a farmer. It pays his fee, unless the programme pays that to his card. */
export function collect(world: World, point: Unit, request: RecyclingOrderRequest): RecyclingOrder {
  const { id, giver, phone, remark, addOrderTime, isFarmerSettlementFunds, imgList } = request
  const lines = linesOf(world, request.orderPurchaseGoods)
  const actualTotalFee = feeOf(lines)
  putIn(world, point.id, lines)
  if (!isFarmerSettlementFunds) bookInPurse(world, point.id, EXPENSE, '回收费', actualTotalFee)
  return file(world, {
    ...{ id, giver, phone, remark, addOrderTime, isFarmerSettlementFunds, imgList, lines, actualTotalFee },
    unitId: point.id,
    orderType: 1,
    type: 1,
    memberType: request.departmentTag,
  })
}

export function deleteOrder(world: World, order: RecyclingOrder) {
  if (order.orderType === 2 || order.isHandedOn) refuse('该单据已接货，不能删除')
  if (order.type !== FILM) {
    takeOut(world, order.unitId, order.lines)
    if (!order.isFarmerSettlementFunds) bookInPurse(world, order.unitId, OTHER_INCOME, '删单退回', order.actualTotalFee)
  }
  world.recyclingOrders = world.recyclingOrders.filter(other => other !== order)
}

/** The packaging goes to the central point, which pays the point its fee and its reward. */
function handOn(world: World, point: Unit, central: Unit, lines: OrderLine[], fromStock: Lot[] = lines) {
  if (central.subTag !== CENTRAL_POINT) refuse('只有集中点可以接货')
  if (point.id === central.id) refuse('不能接收本单位的单据')
  takeOut(world, point.id, fromStock)
  putIn(world, central.id, lines)
  for (const [name, money] of Object.entries({ 回收费: feeOf(lines), 奖励金: rewardOf(world, lines) })) {
    bookInPurse(world, point.id, INCOME, name, money)
    bookInPurse(world, central.id, EXPENSE, name, money)
  }
}

/** The central point takes one order over, as its point has recorded it. */
export function takeOver(world: World, central: Unit, orderId: string) {
  const order = collections(world).find(({ id }) => id === orderId) ?? refuse('单据不存在')
  if (order.isHandedOn) refuse('该单据已接货，请勿重复接货')
  handOn(world, unitById(world, order.unitId), central, order.lines)
  file(world, { ...order, id: world.newId('receipt-'), unitId: central.id, orderType: 2 })
  order.isHandedOn = true
}

interface Batch {
  id: string
  imgList: OrderImage[]
  orderPurchaseGoods: RecyclingOrderLine[]
}

/** The central point takes what it accepts of a point's notes and stock. The rest stays there, and belongs to no order any more. */
export function takeBatch(world: World, central: Unit, point: Unit, { id, imgList, orderPurchaseGoods }: Batch) {
  const lines = linesOf(world, orderPurchaseGoods)
  handOn(world, point, central, lines, beyondNotes(world, point.id, lines))
  completeNotes(world, point, central, lines)
  for (const order of collections(world)) if (order.unitId === point.id) order.isHandedOn = true
  file(world, {
    ...{ id, imgList, lines, unitId: central.id, orderType: 2, type: 1, isGoodsCollect: true },
    giver: point.name,
    phone: point.contactInformation ?? '',
    memberType: A_POINT,
    actualTotalFee: yuan(feeOf(lines) + rewardOf(world, lines)),
  })
}

export const signature: OrderImage = { orderNum: 1, imageUrl: paperPicture('签名'), attachmentType: 2 }

export function someCollection(world: World, dice: Dice): RecyclingOrderRequest {
  const member = dice.one(membersOf(world, HEAD).filter(({ phone }) => phone))
  const kinds = world.specUnits.filter(({ type, isAccount }) => type === 1 && !isAccount)
  return {
    id: world.newId('collection-'),
    orderType: 1,
    type: 1,
    giver: member.name,
    phone: member.phone,
    memberId: member.id,
    departmentTag: member.departmentTag,
    remark: '',
    addOrderTime: '',
    isFarmerSettlementFunds: dice.chance(0.2),
    imgList: [signature],
    orderPurchaseGoods: dice.some(kinds, dice.between(1, 3)).map(({ id, fee, isWeighed }) => ({
      specUnitId: id,
      quantity: isWeighed ? dice.between(5, 120) / 10 : dice.between(4, 80),
      actualFee: fee,
    })),
  }
}

export function foundPoint(world: World): Unit {
  const [owner] = staffOf(world, HEAD)
  const store = profileOf(world, storeOf(world, owner))
  return keepUnit(world, owner, { ...store, name: '春生农资回收点', description: '回收农药、肥料包装物' })
}

/** The head store is a point from the first day on. The central point comes by every ten days: for one order, or for all. */
export const past: Past = (world, { daysAgo, dice, at }) => {
  const [owner] = staffOf(world, HEAD)
  const point = () => unitOf(world, owner)
  const central = unitById(world, 'unit-central')
  if (daysAgo === PAST_DAYS - 1) {
    bookInPurse(world, foundPoint(world).id, OTHER_INCOME, '项目周转金', 2000)
    bookInPurse(world, central.id, OTHER_INCOME, '项目周转金', 50_000)
  }
  if (daysAgo < 3 || dice.chance(0.6)) at(dice.hour(), () => collect(world, point(), someCollection(world, dice)))
  if (daysAgo % 20 === 2)
    at(17, () => takeOver(world, central, dice.one(collections(world).filter(order => !order.isHandedOn)).id))
  if (daysAgo % 20 === 12)
    at(17, () => {
      const orderPurchaseGoods = offeredLots(world, point().id).map(lot => ({
        ...lot,
        actualFee: specUnitOf(world, lot.specUnitId).fee,
      }))
      takeBatch(world, central, point(), { id: world.newId('receipt-'), imgList: [signature], orderPurchaseGoods })
    })
}
