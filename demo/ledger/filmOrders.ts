/** Farm film that units have handed out. It is the programme's own, so neither stock nor purse of a unit hear of it. */
import type { Claimant, RecyclingOrderRequest } from '../../src/recycling/records'
import { refuse } from '../refuse'
import { numberOf } from './amounts'
import type { Dice } from './dice'
import { membersOf } from './members'
import { feeOf, file, type OrderLine, signature } from './recyclingOrders'
import { FILM, specUnitOf } from './recyclingRules'
import { villages } from './regions'
import { paperPicture } from './storeProfiles'
import { HEAD } from './stores'
import { type Unit, unitOf } from './units'
import { staffOf } from './users'
import { PAST_DAYS, type Past, type World } from './world'

export type FilmRequest = RecyclingOrderRequest & Claimant

/** How many kilograms a farmer pays for with each subsidised one. */
const ownShare = (isAllSubsidy?: boolean) => (isAllSubsidy ? 0 : 3)

function linesOf(world: World, { orderPurchaseGoods }: FilmRequest): OrderLine[] {
  if (orderPurchaseGoods.length === 0) refuse('补贴明细不能为空')
  return orderPurchaseGoods.map(line => {
    const kind = specUnitOf(world, line.specUnitId)
    const [quantity, saleQuantity, actualFee] = [line.quantity, line.saleQuantity, line.actualFee].map(numberOf)
    if (kind.type !== FILM) refuse('包装规格不存在')
    if (saleQuantity <= 0 || Math.abs(quantity - saleQuantity * ownShare(kind.isAllSubsidy)) > 0.005)
      refuse('补贴数量与自筹数量不符')
    if (actualFee < 0 || actualFee > kind.fee) refuse('单价不正确')
    return { specUnitId: kind.id, quantity, saleQuantity, actualFee, promotionArea: numberOf(line.promotionArea) }
  })
}

export function handOutFilm(world: World, unit: Unit, request: FilmRequest) {
  const { id, giver, phone, remark, addOrderTime, imgList, idCord, regionId, regionName, villageGroup } = request
  const lines = linesOf(world, request)
  file(world, {
    ...{ id, giver, phone, remark, addOrderTime, imgList, lines },
    claimant: { idCord, regionId, regionName, villageGroup },
    unitId: unit.id,
    orderType: 1,
    type: FILM,
    memberType: request.departmentTag,
    actualTotalFee: feeOf(lines),
  })
}

/** The member type of a plain farmer. */
const FARMER = 0

function someFilm(world: World, dice: Dice): FilmRequest {
  const member = dice.one(
    membersOf(world, HEAD).filter(
      ({ phone, idCard, departmentTag, boundStore }) => phone && idCard && departmentTag === FARMER && !boundStore,
    ),
  )
  const { id, fee, isAllSubsidy } = dice.one(world.specUnits.filter(kind => kind.type === FILM && !kind.isAccount))
  const village = dice.one(villages)
  const promotionArea = dice.between(2, 12)
  const saleQuantity = promotionArea * 1.5
  return {
    id: world.newId('film-'),
    orderType: 1,
    type: FILM,
    giver: member.name,
    phone: member.phone,
    memberId: member.id,
    departmentTag: member.departmentTag,
    idCord: member.idCard,
    regionId: village.regionCode,
    regionName: village.shortName,
    villageGroup: dice.one(['一组', '三组', '八组']),
    remark: '',
    addOrderTime: '',
    isFarmerSettlementFunds: false,
    imgList: [signature],
    orderPurchaseGoods: [
      { specUnitId: id, actualFee: fee, promotionArea, saleQuantity, quantity: saleQuantity * ownShare(isAllSubsidy) },
    ],
  }
}

/** The head store hands film out about twice a week, and keeps the picture of one member's identity card for it. */
export const past: Past = (world, { daysAgo, dice, at }) => {
  const [owner] = staffOf(world, HEAD)
  // A picture is known by its ending.
  if (daysAgo === PAST_DAYS - 1)
    membersOf(world, HEAD).find(({ id }) => id === 'm-3')!.idCardUrl = `${paperPicture('身份证')}?.png`
  if (daysAgo === 0 || dice.chance(0.3))
    at(dice.hour(), () => handOutFilm(world, unitOf(world, owner), someFilm(world, dice)))
}
