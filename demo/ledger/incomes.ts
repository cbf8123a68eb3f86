/** What a store takes beside its sales, and the types that it books that under. */
import { refuse } from '../refuse'
import { HEAD } from './stores'
import { staffOf, type User } from './users'
import type { Past, Seed, World } from './world'

export interface IncomeType {
  id: string
  name: string
  /** A public type has none. */
  storeId?: string
}

/**
 * The id comes from the caller, while store, time and clerk are filled in by bookIncome.
 */
export interface Income {
  id: string
  storeId: string
  time: string
  clerkName: string
  typeId: string
  /** As the type was called then. */
  typeName: string
  amount: number
  payType: string
  remark: string
}

declare module './world' {
  interface World {
    incomeTypes: IncomeType[]
    incomes: Income[]
  }
}

export const seed: Seed = {
  // The first two have no store and are open to all stores; the others belong to the head store.
  incomeTypes: () => [
    { id: 'income-type-1', name: '技术服务费' },
    { id: 'income-type-2', name: '其他收入' },
    { id: 'income-type-3', name: '飞防作业', storeId: HEAD },
    { id: 'income-type-4', name: '农机租赁', storeId: HEAD },
  ],
  incomes: () => [],
}

export const incomeTypesOf = (world: World, storeId: string) =>
  world.incomeTypes.filter(type => !type.storeId || type.storeId === storeId)

/**
 * A type of another store is refused as unknown, since the search covers just what this store may
 * use. Public types are found but refused with a reason of their own, because a change would reach
 * every store.
 */
export function ownIncomeType(world: World, storeId: string, id: unknown): IncomeType {
  const type = incomeTypesOf(world, storeId).find(known => known.id === id) ?? refuse('收款类型不存在')
  return type.storeId ? type : refuse('公共类型无法删除或编辑')
}

/**
 * Surrounding spaces do not make a name different, and a name of spaces alone counts as empty.
 * Public names are taken too, but two stores may each have a type of the same name.
 */
export function freeTypeName(world: World, storeId: string, wanted = ''): string {
  const name = wanted.trim() || refuse('收款类型名称不能为空')
  return incomeTypesOf(world, storeId).some(type => type.name === name) ? refuse('收款类型名称重复') : name
}

/** Once for each id. */
export function bookIncome(world: World, user: User, draft: Omit<Income, 'storeId' | 'time' | 'clerkName'>): Income {
  // A repeat gets the first booking back unchanged, even if its draft differs, so sending a
  // request twice does not count the money twice. Ids are compared across all stores.
  const earlier = world.incomes.find(({ id }) => id === draft.id)
  if (earlier) return earlier
  const income = { ...draft, storeId: user.storeId, time: world.now(), clerkName: user.userName }
  world.incomes.push(income)
  return income
}

export const past: Past = (world, { daysAgo, dice, at }) => {
  // Today is never skipped, while an earlier day has an even chance of an income.
  if (daysAgo > 0 && !dice.chance(0.5)) return
  at(dice.hour(), () => {
    const type = dice.one(incomeTypesOf(world, HEAD))
    // The type's name is copied into the income, so that renaming the type later leaves this
    // booking as it was. A roll of 12 gives an amount of 120.
    bookIncome(world, dice.one(staffOf(world, HEAD)), {
      id: world.newId('income-'),
      typeId: type.id,
      typeName: type.name,
      amount: dice.between(3, 60) * 10,
      payType: dice.one(['微信', '支付宝']),
      remark: dice.one(['', '', '小古城村', '径山茶园']),
    })
  })
}
