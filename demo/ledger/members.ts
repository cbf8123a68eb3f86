/** The stores' customers. */
import { refuse } from '../refuse'
import { BRANCH, HEAD } from './stores'
import { PAST_DAYS, type Past, type Seed, type World } from './world'

export interface Member {
  id: string
  storeId: string
  name: string
  firstLetter: string
  phone: string
  /** Money that the member has with the store; below 0 it is owed. */
  accountAmount: number
  accountScore: number
  depositAmount: number
  creditAmount: number
  /** "0" is a temporary member. */
  memberGrade: string
  idCard: string
  address: string
  regionId: string
  isInfoCompleted: boolean
  /** When he became a member. */
  time: string
}

declare module './world' {
  interface World {
    members: Member[]
  }
}

const farmer = (id: string, name: string, firstLetter: string, traits: Partial<Member>): Member => ({
  id,
  storeId: HEAD,
  name,
  firstLetter,
  phone: `1390000${id.replace(/\D/g, '').padStart(4, '0')}`,
  accountAmount: 0,
  accountScore: 0,
  depositAmount: 0,
  creditAmount: 5000,
  memberGrade: '1',
  idCard: '330110197001010011',
  address: '余杭区径山镇小古城村',
  regionId: '86-33/86-3301/86-330110',
  isInfoCompleted: true,
  time: '2020-03-01 09:00:00',
  ...traits,
})

export const seed: Seed = {
  // One of each kind that a rule asks about.
  members: () => [
    farmer('m-1', '陈大山', 'CDS', { accountAmount: 50, accountScore: 120 }),
    farmer('m-2', '孙桂芳', 'SGF', { accountAmount: 1000, accountScore: 860 }),
    farmer('m-3', '周永福', 'ZYF', { accountAmount: -320.5 }),
    farmer('m-4', '吴老三', 'WLS', { phone: '', memberGrade: '1' }),
    farmer('m-5', '郑散客', 'ZSK', { memberGrade: '0', isInfoCompleted: false }),
    farmer('m-6', '冯金宝', 'FJB', { idCard: '', isInfoCompleted: false, address: '', regionId: '' }),
    farmer('m-7', '绿野合作社', 'LYHZS', { accountAmount: 12680, accountScore: 5400 }),
  ],
}

export const membersOf = (world: World, storeId: string) => world.members.filter(member => member.storeId === storeId)

export const memberOf = (world: World, storeId: string, id: unknown): Member =>
  membersOf(world, storeId).find(member => member.id === id) ?? refuse('会员不存在')

const newcomers = [
  ['何秀英', 'HXY', BRANCH],
  ['沈建国', 'SJG', HEAD],
  ['丰收家庭农场', 'FSJTNC', HEAD],
  ['河东果蔬合作社', 'HDGSHZS', BRANCH],
  ['朱阿根', 'ZAG', HEAD],
  ['许美珍', 'XMZ', HEAD],
  ['高水林', 'GSL', BRANCH],
  ['蒋文斌', 'JWB', HEAD],
  ['径山茶场', 'JSCC', HEAD],
  ['韩玉兰', 'HYL', HEAD],
  ['杨志强', 'YZQ', BRANCH],
  ['潘长庚', 'PCG', HEAD],
]

/** Somebody joins every week. */
export const past: Past = (world, { daysAgo, at }) => {
  const week = (PAST_DAYS - 1 - daysAgo) / 7
  if (!newcomers[week]) return
  const [name, firstLetter, storeId] = newcomers[week]
  at(7, () => world.members.push(farmer(`m-${101 + week}`, name, firstLetter, { storeId, time: world.now() })))
}
