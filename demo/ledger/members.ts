/** The stores' customers. */
import type { CardFields } from '../../src/members/records'
import { checkCharacter } from '../../src/subsidy/farmers/idCard'
import { refuse } from '../refuse'
import { regionAt, villages } from './regions'
import { BRANCH, HEAD, storeOf } from './stores'
import { PAST_DAYS, type Past, type Seed, type World } from './world'

export interface Member {
  id: string
  storeId: string
  name: string
  firstLetter: string
  /** Of his member card; no two members of a chain have the same. */
  number: string
  phone: string
  /** Money that the member has with the store; below 0 it is owed. */
  accountAmount: number
  accountScore: number
  tobrixScore: number
  depositAmount: number
  creditAmount: number
  /** "0" is a temporary member. */
  memberGrade: string
  /** A code of `memberTypes`. */
  departmentTag: number
  idCard: string
  card: Partial<Omit<CardFields, 'idCardNo'>>
  idCardUrl?: string
  address: string
  regionId: string
  isInfoCompleted: boolean
  /** When he became a member. */
  time: string
  /** His account in the farmers' app. */
  bindUserId?: string
  /** The registered store that he is bound to, and the one that he was made from. */
  boundStore?: { id: string; name: string }
  origin?: { classify: number | string; classifyId: string }
  /** Gone from the lists; his documents keep him. */
  isDeleted?: boolean
}

export const memberGrades = [
  { label: '普通会员', value: '1' },
  { label: '银卡会员', value: '2' },
  { label: '金卡会员', value: '3' },
  { label: '临时会员', value: '0' },
]

export const memberTypes = ['普通农户', '拾荒者', '环卫工人', '环保公司', '第三方公司', '其他'].map((name, code) => ({
  code,
  name,
}))

declare module './world' {
  interface World {
    members: Member[]
  }
}

/** Somebody of the head store's county, whose village and identity number follow from his id. */
export function farmer(id: string, name: string, firstLetter: string, traits: Partial<Member>): Member {
  const place = Number(id.replace(/\D/g, ''))
  // Shifted by one, the tea farm of 径山 lies in that town.
  const village = villages[(place + 1) % villages.length]
  const { regionId, countyName, townName } = regionAt(village.regionCode.slice(0, '86-330110101'.length))
  const birthday = `${1950 + (place % 40)}0412`
  // The last digit before the check character is even for women.
  const order = 2 * (place % 500) + (traits.card?.sex === '女' ? 0 : 1)
  const digits = `330110${birthday}${String(order).padStart(3, '0')}`
  return {
    id,
    storeId: HEAD,
    name,
    firstLetter,
    number: String(100000 + place),
    phone: `1390000${String(place).padStart(4, '0')}`,
    accountAmount: 0,
    accountScore: 0,
    tobrixScore: 0,
    depositAmount: 0,
    creditAmount: 5000,
    memberGrade: '1',
    departmentTag: 0,
    idCard: digits + checkCharacter(digits),
    card: { sex: '男', nation: '汉', birthday, organ: '余杭分局', startDate: '20160518', endDate: '20360518' },
    address: `${countyName}${townName}${village.shortName}`,
    regionId,
    isInfoCompleted: true,
    time: '2020-03-01 09:00:00',
    ...traits,
  }
}

export const seed: Seed = {
  // One of each kind that a rule asks about.
  members: () => [
    farmer('m-1', '陈大山', 'CDS', { accountAmount: 50, accountScore: 120 }),
    farmer('m-2', '孙桂芳', 'SGF', {
      accountAmount: 1000,
      accountScore: 860,
      tobrixScore: 3000,
      bindUserId: 'farmer-2',
      card: { sex: '女' },
    }),
    farmer('m-3', '周永福', 'ZYF', { accountAmount: -320.5 }),
    farmer('m-4', '吴老三', 'WLS', { phone: '', isInfoCompleted: false }),
    farmer('m-5', '郑散客', 'ZSK', { memberGrade: '0', isInfoCompleted: false }),
    farmer('m-6', '冯金宝', 'FJB', { idCard: '', card: {}, isInfoCompleted: false, address: '', regionId: '' }),
    farmer('m-7', '绿野合作社', 'LYHZS', { accountAmount: 12680, accountScore: 5400 }),
  ],
}

export const membersOf = (world: World, storeId: string) =>
  world.members.filter(member => member.storeId === storeId && !member.isDeleted)

export const memberOf = (world: World, storeId: string, id: unknown): Member =>
  membersOf(world, storeId).find(member => member.id === id) ?? refuse('会员不存在')

/** A chain head looks after the members of its branches too; `branchId` narrows them to one store's. */
export function chainMembers(world: World, user: { storeId: string }, branchId?: string | null): Member[] {
  const stores = branchId
    ? [storeOf(world, user, branchId)]
    : world.stores.filter(({ id, headStoreId }) => user.storeId === id || user.storeId === headStoreId)
  return stores.flatMap(({ id }) => membersOf(world, id))
}

export const chainMemberOf = (world: World, user: { storeId: string }, id: unknown): Member =>
  chainMembers(world, user).find(member => member.id === id) ?? refuse('会员不存在')

/** Members move between the stores of a chain, so a card number is taken in all of them. */
function cardHolders(world: World, storeId: string) {
  const headId = world.stores.find(({ id }) => id === storeId)?.headStoreId ?? storeId
  return chainMembers(world, { storeId: headId })
}

export const freeNumber = (world: World, storeId: string) =>
  String(cardHolders(world, storeId).reduce((highest, { number }) => Math.max(highest, Number(number)), 100000) + 1)

/** Changes what a clerk may type of a member. */
export function changeMember(world: World, member: Member, traits: Partial<Member>) {
  const { name, number, idCard, phone } = { ...member, ...traits }
  if (!name.trim()) refuse('会员姓名不能为空')
  if (!/^\d+$/.test(number)) refuse('会员卡号不正确')
  if (cardHolders(world, member.storeId).some(other => other !== member && other.number === number))
    refuse('会员卡号已存在')
  return Object.assign(member, traits, { isInfoCompleted: idCard !== '' && phone !== '' })
}

/** What is not given is empty; the card number is the next free one, and the credit limit that of the others. */
export function addMember(world: World, storeId: string, traits: Partial<Member>) {
  const blank = { phone: '', idCard: '', card: {}, address: '', regionId: '' }
  const member = farmer(world.newId('member-'), '', '', {
    ...blank,
    storeId,
    number: freeNumber(world, storeId),
    time: world.now(),
  })
  world.members.push(changeMember(world, member, traits))
}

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

const women = ['何秀英', '许美珍', '韩玉兰']

/** Somebody joins every week. */
export const past: Past = (world, { daysAgo, at }) => {
  const week = (PAST_DAYS - 1 - daysAgo) / 7
  if (!newcomers[week]) return
  const [name, firstLetter, storeId] = newcomers[week]
  const card = women.includes(name) && { card: { sex: '女', nation: '汉' } }
  at(7, () => world.members.push(farmer(`m-${101 + week}`, name, firstLetter, { storeId, time: world.now(), ...card })))
}
