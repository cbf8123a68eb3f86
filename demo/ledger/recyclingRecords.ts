/** A store's own notes of the packaging that it has taken back. No stock and no purse follows them. */
import type { Package, RecyclingRecord } from '../../src/recycling/ownRecords/record'
import { refuse } from '../refuse'
import { memberOf, membersOf } from './members'
import { HEAD } from './stores'
import type { Past, Seed, World } from './world'

interface KeptRecord extends RecyclingRecord {
  id: string
  storeId: string
  createTime: string
}

declare module './world' {
  interface World {
    recyclingRecords: KeptRecord[]
  }
}

export const seed: Seed = { recyclingRecords: () => [] }

export const recordsOf = (world: World, storeId: string) =>
  world.recyclingRecords.filter(record => record.storeId === storeId)

/**
 * Looks only among the store's own records, so an id that belongs to another store is refused just
 * like an unknown one.
 */
export const recordOf = (world: World, storeId: string, id: unknown) =>
  recordsOf(world, storeId).find(record => record.id === id) ?? refuse('回收记录不存在')

/** A bag is worth half a bottle, and what is large more than what is small. */
export function defaultFee({ spec, specUnit, pack }: Package) {
  // The spec is text and has to be made a number first. The limit itself still counts as small:
  // 100 millilitres or 300 give the lower fee, 500 the higher.
  const isLarge = Number(spec) > (specUnit === '克' ? 100 : 300)
  // A bag of 30 grams is small and comes to 0.2 / 2 = 0.1; a 500 millilitre bottle stays at 0.5.
  return (isLarge ? 0.5 : 0.2) / (pack === '袋' ? 2 : 1)
}

/** What a form may write. Lines without an id are new. */
export function contentOf(world: World, storeId: string, { giver, phone, remark, memberId, items }: RecyclingRecord) {
  if (items.length === 0) refuse('回收明细不能为空')
  // A giver need not be a member. The lookup runs only when an id is given, and its result is not
  // used.
  if (memberId) memberOf(world, storeId, memberId)
  return {
    giver,
    phone,
    remark,
    memberId,
    items: items.map(line => ({ ...line, id: line.id ?? world.newId('item-') })),
  }
}

/**
 * The content is checked before anything is stored, so a refused record leaves the list as it was.
 */
export function addRecord(world: World, storeId: string, record: RecyclingRecord) {
  const content = contentOf(world, storeId, record)
  // contentOf passes on named fields only, so an id or a storeId that came along with the form
  // cannot replace these.
  world.recyclingRecords.push({ ...content, id: world.newId('record-'), storeId, createTime: world.now() })
}

const packages = [
  { pack: '瓶/罐', spec: '500', specUnit: '毫升', material: '塑料' },
  { pack: '瓶/罐', spec: '100', specUnit: '毫升', material: '玻璃' },
  { pack: '袋', spec: '30', specUnit: '克', material: '塑料' },
]

export const past: Past = (world, { daysAgo, dice, at }) => {
  if (daysAgo % 3 !== 0) return
  at(dice.hour(), () => {
    // Members with a boundStore are left out of the draw.
    const member = dice.one(membersOf(world, HEAD).filter(({ boundStore }) => !boundStore))
    // The fee is kept twice, as text in actualFee and as a number in defaultFee; both start from
    // the same value.
    const items = dice.some(packages, dice.between(1, 2)).map(kind => ({
      ...kind,
      goodsType: '农药',
      quantity: String(dice.between(3, 40)),
      actualFee: String(defaultFee(kind)),
      defaultFee: defaultFee(kind),
    }))
    addRecord(world, HEAD, { giver: member.name, phone: member.phone || '--', memberId: member.id, remark: '', items })
  })
}
