/** Dosing formulas: the stores' own, their public copies, the copies that others collected, and the makers'. */
import type { FormulaBody } from '../../src/agronomy/formulas/records'
import { refuse } from '../refuse'
import { cropNamed, pestTypes } from './crops'
import { bookDocument, type TradeDocument } from './documents'
import { goodsById } from './goods'
import { membersOf } from './members'
import { pestPicture } from './pestLore'
import { profileOf } from './storeProfiles'
import { HEAD, storeOf } from './stores'
import { staffOf, type User } from './users'
import { defaultWarehouse } from './warehouses'
import type { Past, Seed, World } from './world'

/**
 * storeId decides who holds the formula. The other fields are a snapshot that goes with it, and
 * the coordinates let publicFormulas measure how far away a shared formula is.
 */
interface Author {
  storeId: string
  createName: string
  storeName: string
  storeAddress: string
  latitude: number
  longitude: number
}

/**
 * The image list and goods list of the form are left out because a record keeps a single imgUrl
 * and plain goods lines instead. The function written turns the one shape into the other.
 */
export interface Formula extends Omit<FormulaBody, 'formulaImageList' | 'formulaGoodsList'>, Author {
  id: string
  kind: 'own' | 'collected' | 'maker'
  createTimeStr: string
  imgUrl?: string
  goods: { goodsId: string; goodsName: string; quantity: number }[]
  /** The id of its public copy while it is shared, or of the one that it was collected from. */
  commonFormulaId?: string
  /** In kilometres. */
  sharedDistance?: number
}

declare module './world' {
  interface World {
    formulas: Formula[]
  }
}

/** whose | crop | stage | pest | goods by the start of their name, with quantities | water */
const table = `
own|水稻|分蘖期|稻瘟病|三环唑*2 春雷霉素*1|30
own|水稻|孕穗期|纹枯病|井冈霉素*1 嘧菌酯*1|45
own|水稻|分蘖期|二化螟|氯虫苯甲酰胺*2 甲维盐*1|30
own|水稻|秧苗期|稗草|氰氟草酯*1 苄嘧磺隆*2|30
own|小麦|抽穗期|蚜虫|吡虫啉*3 磷酸二氢钾*1|30
own|番茄|结果期|早疫病|代森锰锌*1 苯醚甲环唑*2|45
neighbour|水稻|抽穗期|稻瘟病|三环唑*3 芸苔素内酯*1|45
neighbour|柑橘|膨大期|红蜘蛛|阿维菌素*1 螺螨酯悬浮剂*1|100
maker|水稻|孕穗期|稻瘟病|嘧菌酯*1|30
maker|水稻|分蘖期|稻飞虱|噻虫嗪*2|45
maker|白菜|莲座期|小菜蛾|苏云金杆菌*2|30
`

/**
 * The fixed coordinates matter for the neighbour's rows: publicFormulas compares their distance
 * from the viewing store with the 20 kilometres that the seed sets.
 */
const outsider = (storeId: string, storeName: string, createName: string, storeAddress: string): Author => ({
  ...{ storeId, storeName, createName, storeAddress },
  ...{ latitude: 30.39, longitude: 119.9 },
})

export const seed: Seed = {
  formulas: world =>
    table
      .trim()
      .split('\n')
      .map((row, index): Formula => {
        // The order of the columns is the contract of the table. The goods column is split further
        // below, by spaces and then by the star, so "三环唑*2 春雷霉素*1" becomes two lines with the
        // quantities 2 and 1.
        const [whose, cropName, growthPhaseName, pestName, goods, water] = row.split('|')
        // Crop and pest have to be known by exactly these names. The exclamation marks silence the
        // compiler, and a misspelt row fails as soon as a field of the missing record is read.
        const crop = cropNamed(cropName)!
        const pest = crop.pests.find(known => known.pestDistinct === pestName)!
        // Ids follow the position of the row, so the first is formula-1. A row inserted in the
        // middle renumbers those after it, together with the public ids that are built from them.
        const id = `formula-${index + 1}`
        return {
          ...{ id, cropName, growthPhaseName, pestName, cropId: crop.id, pestId: pest.id },
          ...(whose === 'neighbour' && { commonFormulaId: `public-${id}`, sharedDistance: 20 }),
          ...(whose === 'own'
            ? authorOf(world, staffOf(world, HEAD)[0])
            : whose === 'maker'
              ? outsider('maker', '丰茂生物', '技术服务部', '杭州市萧山区')
              : outsider('neighbour', '瓶窑惠农服务部', '周建华', '瓶窑镇西溪街7号')),
          kind: whose === 'maker' ? 'maker' : 'own',
          formulaName: `${cropName}/${pestName}治疗方案`,
          categoryId: crop.category.value,
          categoryName: crop.category.label,
          growthPhaseId: crop.stages.find(stage => stage.growthPhaseName === growthPhaseName)?.id,
          formulaType: pestTypes.indexOf(pest.type) + 1,
          dosage: `${water}千克/亩`,
          description: '二次稀释，均匀喷雾；避开高温和雨前，遵守标签上的安全间隔期。',
          introduction: `${cropName}${growthPhaseName}初见${pestName}时施用，7至10天后视情况再施一次。`,
          createTimeStr: '2026-04-08 09:30:00',
          imgUrl: pestPicture(pest),
          goods: goods.split(' ').map(entry => {
            // The first goods whose name starts with the entry is taken. Without a match the line
            // keeps the name from the table and the id "foreign".
            const [name, quantity] = entry.split('*')
            const known = world.goods.find(({ goodsName }) => goodsName.startsWith(name))
            return { goodsId: known?.id ?? 'foreign', goodsName: known?.goodsName ?? name, quantity: Number(quantity) }
          }),
        }
      }),
}

function authorOf(world: World, user: User): Author {
  const store = storeOf(world, user)
  // Coordinates that do not convert to a number become NaN, which is never within a distance, so
  // such a store sees the shared formulas of its own chain and no others.
  const { address, latitude, longitude } = profileOf(world, store)
  return {
    ...{ storeId: store.id, storeName: store.storeName, createName: user.userName, storeAddress: address ?? '' },
    ...{ latitude: Number(latitude), longitude: Number(longitude) },
  }
}

/** An own formula of the user's store, or a copy that it collected. */
export const heldFormula = (world: World, user: User, id: unknown) =>
  world.formulas.find(formula => formula.id === id && formula.storeId === user.storeId) ?? refuse('配方不存在')

/**
 * There are two refusals: one for an id that the store does not hold, and one for a formula that
 * it holds but that is collected or a maker's.
 */
export function ownFormula(world: World, user: User, id: unknown) {
  const formula = heldFormula(world, user, id)
  return formula.kind === 'own' ? formula : refuse('只能操作自己的配方')
}

/** What a store sees of the shared ones: those of its own chain, and the others within their distance. */
export function publicFormulas(world: World, user: User): Formula[] {
  const here = authorOf(world, user)
  // A store without a head store counts as its own chain, and so does an id that is not among the
  // stores, such as "neighbour".
  const chainOf = (storeId: string) => world.stores.find(({ id }) => id === storeId)?.headStoreId ?? storeId
  // Degrees are treated as a flat grid: 111 kilometres for one of latitude and 96 for one of
  // longitude, which fits latitudes near 30 degrees. A difference of 0.1 in latitude alone gives
  // 11.1 kilometres.
  const kilometres = (there: Author) =>
    Math.hypot((there.latitude - here.latitude) * 111, (there.longitude - here.longitude) * 96)
  // A missing or zero sharedDistance means that the formula is not shared. Within a chain the
  // distance is not measured.
  return world.formulas.filter(
    formula =>
      formula.sharedDistance &&
      (chainOf(formula.storeId) === chainOf(here.storeId) || kilometres(formula) <= formula.sharedDistance),
  )
}

/**
 * The search runs over what the user may see, so a public id out of reach is refused like an
 * unknown one. Collected copies carry the same public id but no distance, and therefore are not
 * found here.
 */
export const publicFormula = (world: World, user: User, id: unknown) =>
  publicFormulas(world, user).find(formula => formula.commonFormulaId === id) ?? refuse('配方不存在或已取消共享')

/** What a form says of a formula. */
function written(world: World, { id: _, formulaImageList, formulaGoodsList, ...fields }: FormulaBody) {
  if (!fields.formulaName || !formulaGoodsList?.length) return refuse('请填写配方名称和用药组合')
  // A picture that was loaded comes back as its address, a new one as its name.
  const picture = formulaImageList?.[0]?.imgUrl
  // The id of the body has been dropped, so an edit cannot move a record to another id.
  // "Formula/a.png" and "/demo/bucket/Formula/a.png" both become "/demo/bucket/erp/Formula/a.png",
  // and an address already in that form stays as it is. Without a picture imgUrl is undefined,
  // which clears the old one on a change.
  return {
    ...fields,
    formulaType: Number(fields.formulaType),
    imgUrl: picture?.replace(/^(\/demo\/bucket\/)?Formula\//, '/demo/bucket/erp/Formula/'),
    goods: formulaGoodsList.map(line => {
      // The id and name come from the goods found, not from the form, so "1000@store-2" is kept as
      // "1000".
      const { id, goodsName } = goodsById(world, line.storeGoodsId ?? '')
      return { goodsId: id, goodsName, quantity: Number(line.quantity) }
    }),
  }
}

export function addFormula(world: World, user: User, body: FormulaBody) {
  const made = { id: world.newId('formula-new-'), kind: 'own', createTimeStr: world.now() } as const
  // The later spreads win: author, id, kind and creation time override whatever the form sent
  // under those names. New formulas go to the front of the list.
  world.formulas.unshift({ ...written(world, body), ...authorOf(world, user), ...made })
}

/**
 * Both arguments are worked out before anything is assigned, so a refusal by either leaves the
 * record untouched.
 */
export const changeFormula = (world: World, user: User, body: FormulaBody) =>
  Object.assign(ownFormula(world, user, body.id), written(world, body))

export function collectFormula(world: World, user: User, publicId: unknown) {
  const formula = publicFormula(world, user, publicId)
  // One test catches two cases, because the store's own shared formula carries the public id just
  // as a collected copy does. The owner of the formula found then decides which message is given.
  if (world.formulas.some(held => held.storeId === user.storeId && held.commonFormulaId === publicId))
    refuse(formula.storeId === user.storeId ? '不能收藏自己的配方' : '已收藏过该配方')
  // The copy changes hands through storeId but keeps the author's names and address. It also keeps
  // commonFormulaId, which the duplicate test above and followsFormula rely on. Clearing
  // sharedDistance stops the copy from being offered as a shared formula itself.
  const copy = { id: world.newId('formula-copy-'), storeId: user.storeId, sharedDistance: undefined }
  world.formulas.unshift({ ...formula, ...copy, kind: 'collected' })
}

/** Whether a sale was made from a formula, from its public copy, or from a copy that was collected. */
export function followsFormula(world: World, sale: TradeDocument, id: string): boolean {
  const soldId = (sale.request as { formulaId?: string } | undefined)?.formulaId
  if (!soldId) return false
  // Original and copies meet at the public id: a copy of public-formula-7 and a shared original
  // with that public id both give "public-formula-7". An id that matches no record, such as a
  // public id itself, stands for itself, as does a formula that was never shared.
  const publicIdOf = (formulaId: string) =>
    world.formulas.find(formula => formula.id === formulaId)?.commonFormulaId ?? formulaId
  return publicIdOf(soldId) === publicIdOf(id)
}

/** Every few days a member buys by a formula. */
export const past: Past = (world, { daysAgo, dice, at }) => {
  // True for 1, 6, 11 days ago and so on, so nothing is sold this way today.
  if (daysAgo % 5 !== 1) return
  at(dice.hour(), () => {
    const formula = dice.one(world.formulas.filter(({ storeId }) => storeId === HEAD))
    const wareHouseId = defaultWarehouse(world, HEAD).id
    bookDocument(world, dice.one(staffOf(world, HEAD)), {
      kind: 'sale',
      channel: 'retail',
      partner: dice.one(membersOf(world, HEAD).filter(member => member.memberGrade !== '0')),
      lines: formula.goods.map(({ goodsId, quantity: count }) => {
        // The member price applies, since the buyer is a member, and a goods without one is booked
        // at 0.
        return { goodsId, wareHouseId, count, price: goodsById(world, goodsId).memberPrice ?? 0 }
      }),
      request: { formulaId: formula.id, saleGoods: [] },
    })
  })
}
