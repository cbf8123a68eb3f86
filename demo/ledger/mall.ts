/** The platform's mall, in which members spend their platform score. */
import { refuse } from '../refuse'
import { sumOf, thousandths } from './amounts'
import type { Member } from './members'
import type { Past, Seed, World } from './world'

/**
 * One article on offer; `score` is the price of a single piece, and `stock` falls with each
 * exchange.
 */
export interface MallGoods {
  id: string
  name: string
  typeCode: string
  score: number
  stock: number
  about: string
}

/**
 * Each line copies the name and the price of one piece, so a later change to the goods leaves old
 * orders as they were. The outer `score` is the total of the lines.
 */
export interface MallOrder {
  id: string
  orderNo: string
  storeId: string
  memberId: string
  memberName: string
  time: string
  lines: { goodsName: string; quantity: number; score: number }[]
  score: number
  remark: string
}

declare module './world' {
  interface World {
    mallGoods: MallGoods[]
    mallOrders: MallOrder[]
  }
}

export const mallTypes = [
  { typeCode: 'tools', typeName: '农具' },
  { typeCode: 'safety', typeName: '劳保用品' },
  { typeCode: 'home', typeName: '生活用品' },
]

const offer: [name: string, typeCode: string, score: number, stock: number, about: string][] = [
  ['防护口罩', 'safety', 50, 200, '配药、打药时佩戴'],
  ['丁腈手套', 'safety', 80, 150, '耐农药，可反复清洗'],
  ['修枝剪', 'tools', 600, 30, '适合果树、茶树'],
  ['电动喷雾器', 'tools', 2801, 3, '16升，充一次电可打二十桶'],
  ['量杯', 'tools', 30, 300, '500毫升，刻度清晰'],
  ['护目镜', 'safety', 150, 60, '防雾，防飞溅'],
  ['高筒雨靴', 'safety', 450, 40, '防滑耐磨'],
  ['保温杯', 'home', 380, 0, '不锈钢，600毫升'],
  ['洗衣液', 'home', 260, 80, '2千克装'],
  ['菜籽油', 'home', 900, 25, '5升装'],
  ['镰刀', 'tools', 120, 70, '锰钢刀刃'],
  ['毛巾', 'home', 60, 180, '纯棉'],
]

export const seed: Seed = {
  // Ids count from 1 in the order of `offer`, so 防护口罩 is "mall-1"; a row put in between would
  // shift the ids after it.
  mallGoods: () =>
    offer.map(([name, typeCode, score, stock, about], at) => ({
      id: `mall-${at + 1}`,
      name,
      typeCode,
      score,
      stock,
      about,
    })),
  mallOrders: () => [],
}

/** The score is worked out from the mall's own prices. */
export function exchangeInMall(
  world: World,
  member: Member,
  wanted: { goodsId: string; quantity: number }[],
  remark: string,
) {
  const taken = wanted.map(({ goodsId, quantity }) => {
    const goods = world.mallGoods.find(({ id }) => id === goodsId) ?? refuse('商品已下架')
    // Written as a negation so that NaN is refused as well as 0 and negative numbers.
    if (!(quantity >= 1)) refuse('商品数量不正确')
    return quantity <= goods.stock ? { goods, quantity } : refuse(`${goods.name}库存不足`)
  })
  // Two 护目镜 at 150 and one 毛巾 at 60 come to 360.
  const score = sumOf(taken, ({ goods, quantity }) => goods.score * quantity)
  if (taken.length === 0) refuse('请选择商品')
  if (score > member.tobrixScore) refuse('会员积分不足')
  // Every refusal stands above this line, so a refused exchange takes neither score nor stock and
  // leaves no order.
  member.tobrixScore = thousandths(member.tobrixScore - score)
  for (const { goods, quantity } of taken) goods.stock = thousandths(goods.stock - quantity)
  world.mallOrders.push({
    id: world.newId('mall-order-'),
    orderNo: world.newId('DH'),
    storeId: member.storeId,
    memberId: member.id,
    memberName: member.name,
    time: world.now(),
    lines: taken.map(({ goods, quantity }) => ({ goodsName: goods.name, quantity, score: goods.score })),
    score,
    remark,
  })
}

/** Farmers earn score in their own app, and now and then spend some here. */
export const past: Past = (world, { daysAgo, dice, at }) => {
  // True 1, 21, 41 days ago and so on, which never falls on a day of the spending below.
  if (daysAgo % 20 === 1) {
    at(dice.hour(), () => {
      // Times compare as text: the default "2020-03-01 09:00:00" sorts before "2021", so members
      // with that joining time are passed over.
      const newcomer = dice.one(world.members.filter(({ time, phone }) => phone && time > '2021'))
      // A member who is bound already keeps his id; the binding also lets him be drawn for the
      // spending below.
      newcomer.bindUserId ??= world.newId('farmer-')
      newcomer.tobrixScore += 500
    })
  }
  if (daysAgo % 5) return
  at(dice.hour(), () => {
    // Drawn when the step runs, from whoever is bound by then.
    const member = dice.one(world.members.filter(({ bindUserId }) => bindUserId))
    member.tobrixScore += dice.between(4, 9) * 100
    // Leaves out 修枝剪 at 600 for its price and 保温杯 for its stock of 0.
    const cheap = world.mallGoods.filter(({ score, stock }) => score < 500 && stock > 0)
    const wanted = dice.some(cheap, dice.between(1, 2)).map(({ id }) => ({ goodsId: id, quantity: dice.between(1, 2) }))
    exchangeInMall(world, member, wanted, dice.one(['', '到店自取']))
  })
}
