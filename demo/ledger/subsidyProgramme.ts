/** The subsidy programme: its projects and their goods, and the stores that serve it. */
import { addSecond, readTime, timeText } from '../../src/core/values/time'
import type { servicePointOf } from '../../src/subsidy/point/registration'
import { refuse } from '../refuse'
import type { Seed, World } from './world'

export const plants = {
  粮食作物: { rice: '水稻', wheat: '小麦', maize: '玉米' },
  经济作物: { tea: '茶树', rape: '油菜' },
  蔬菜: { cabbage: '白菜', tomato: '番茄' },
}

/**
 * Flattens the groups into one lookup from plant id to name. Ids must be unique across groups,
 * since a later group would overwrite an equal key.
 */
const plantNames: Record<string, string> = Object.assign({}, ...Object.values(plants))

export const plantOf = (plantId: string) => ({ plantId, plantName: plantNames[plantId] ?? refuse('作物不存在') })

export interface ProgrammeGoods {
  id: string
  goodsName: string
  goodsType: number
  goodsPrice: number
  specMetering: number
  specUnit: string
  packageUnit: string
  /** What one mu may receive. */
  dosage?: { useDosage: number; useUnit: string }
}

/**
 * Reads the pack and the dose from short texts: '200毫升/瓶' gives 200, 毫升 and 瓶, and '0.5升' gives
 * 0.5 and 升. Goods without a dose get an undefined `dosage`, and `quotaLeft` then counts no area
 * for them.
 */
const goods = (id: string, goodsName: string, goodsType: number, goodsPrice: number, pack: string, perMu?: string) => {
  // The pack size must be a whole number, as the first group takes digits only. A text without a
  // slash does not match, and the destructuring then throws while the module loads.
  const [, metering, specUnit, packageUnit] = /^(\d+)(.+)\/(.+)$/.exec(pack)!
  const [, dose, useUnit] = /^([\d.]+)(.+)$/.exec(perMu ?? '') ?? []
  const dosage = perMu ? { useDosage: Number(dose), useUnit } : undefined
  return { id, goodsName, goodsType, goodsPrice, specMetering: Number(metering), specUnit, packageUnit, dosage }
}

const programmeGoods: ProgrammeGoods[] = [
  goods('sg-1', '苏云金杆菌悬浮剂', 1, 12.5, '200毫升/瓶', '50毫升'),
  goods('sg-2', '枯草芽孢杆菌可湿性粉剂', 1, 19.99, '500克/袋', '100克'),
  goods('sg-3', '生物菌肥', 4, 10, '3千克/袋'),
  goods('sg-4', '矿物油乳油', 1, 36, '1升/瓶', '0.5升'),
  goods('sg-5', '商品有机肥', 4, 28, '40千克/袋'),
  goods('sg-6', '水稻配方肥', 4, 85, '25千克/袋'),
  goods('sg-7', '诱虫黄板', 9, 15, '20片/包'),
]

export const programmeGoodsById = (id: string) => programmeGoods.find(known => known.id === id) ?? refuse('商品不存在')

export interface Project {
  id: string
  name: string
  /**
   * Also the index by which `quotaLeft` picks its measure: 0 is yuan, 1 is mu, 2 is kilograms.
   * `quota` is in that same unit.
   */
  subsidiesType: number
  /** What each farmer is granted, in yuan, mu or kilograms. */
  quota: number
  plantIds: string[]
  goodsIds: string[]
  comm: string
  isSignTickets?: boolean
  isCerCardPhoto?: boolean
}

export const projects: Project[] = [
  {
    id: 'project-green',
    name: '绿色防控农资补贴',
    subsidiesType: 0,
    quota: 300,
    plantIds: ['rice', 'tea', 'tomato'],
    goodsIds: ['sg-1', 'sg-2', 'sg-3', 'sg-7'],
    comm: '每户补贴300元，须上传签名小票和手持身份证照片。',
    isSignTickets: true,
    isCerCardPhoto: true,
  },
  {
    id: 'project-rice',
    name: '水稻统防统治补贴',
    subsidiesType: 1,
    quota: 40,
    plantIds: ['rice'],
    goodsIds: ['sg-1', 'sg-2', 'sg-4'],
    comm: '每户补贴40亩，按每亩用量供药。',
  },
  {
    id: 'project-soil',
    name: '有机肥替代化肥补贴',
    subsidiesType: 2,
    quota: 600,
    plantIds: ['rice', 'tea', 'cabbage'],
    goodsIds: ['sg-3', 'sg-5'],
    comm: '每户补贴600千克。',
  },
  {
    id: 'project-grain',
    name: '粮油配方肥补贴',
    subsidiesType: 2,
    quota: 200,
    plantIds: ['wheat', 'rape'],
    goodsIds: ['sg-6'],
    comm: '每户补贴200千克，正在招募服务点。',
  },
]

/** Those that have been running for a while; the last still looks for its points and farmers. */
export const runningProjects = projects.slice(0, 3)

/**
 * Finds any project, approved or not. Use `approvedProject` where a service point must have passed
 * the review.
 */
export const projectById = (id?: string | null) => projects.find(known => known.id === id) ?? refuse('项目不存在')

export type ServicePoint = Partial<ReturnType<typeof servicePointOf>> & { id: string }

/** What the programme's office or a wholesale point sees to by itself, at `dueAt`. */
export interface Awaited {
  /**
   * Compared as text with `world.now()`, so it must be written in the same layout as the clock.
   */
  dueAt: string
}

declare module './world' {
  interface World {
    servicePoints: ServicePoint[]
    pointApplications: (Awaited & { orgId: string; projectId: string })[]
    /** How long a review and a delivery take. */
    subsidyWaitSeconds: number
    /** The service point of each token. */
    subsidySessions: Map<string, ServicePoint>
  }
}

/**
 * Each entry is a function, so every call makes a new array or Map and worlds do not share them.
 */
export const seed: Seed = {
  servicePoints: () => [],
  pointApplications: () => [],
  subsidyWaitSeconds: () => 8,
  subsidySessions: () => new Map(),
}

/**
 * The clock plus the waiting time: with the seeded 8 seconds, something asked for at 10:00:00 is
 * due at 10:00:08.
 */
export const dueSoon = (world: World) => timeText(addSecond(readTime(world.now())!, world.subsidyWaitSeconds))

/**
 * Comparing texts gives the order of time only because the year comes first and all parts have a
 * fixed width. The very second of `dueAt` already counts as due.
 */
export const isDue = (world: World, { dueAt }: Awaited) => dueAt <= world.now()

export const pointOfStore = (world: World, storeId?: string | null) =>
  world.servicePoints.find(({ dataSourceId }) => dataSourceId === storeId)

/**
 * A store can have one point, found by its `dataSourceId`. The id is set after the spread, so it
 * comes from the world.
 */
export function registerPoint(world: World, told: Omit<ServicePoint, 'id'>): ServicePoint {
  if (pointOfStore(world, told.dataSourceId)) refuse('该门店已是服务点')
  const point = { ...told, id: world.newId('point-') }
  world.servicePoints.push(point)
  return point
}

/**
 * The default is worked out anew at each call. A caller may pass its own `dueAt`, as `equipPoint`
 * does for its seeded applications.
 */
export function applyPoint(world: World, orgId: string, project: Project, dueAt = dueSoon(world)) {
  // Waiting and approved applications both block another for the same project.
  if (world.pointApplications.some(known => known.orgId === orgId && known.projectId === project.id))
    refuse('已申请过该项目，请勿重复申请')
  world.pointApplications.push({ orgId, projectId: project.id, dueAt })
}

/**
 * Derived from the clock at each call, so a project shows up here once its application is due,
 * without any stored change of state.
 */
export const approvedProjects = (world: World, orgId: string) =>
  world.pointApplications
    .filter(application => application.orgId === orgId && isDue(world, application))
    .map(({ projectId }) => projectById(projectId))

/**
 * Gives the project itself, so callers can check goods against its `goodsIds`. A missing id
 * matches nothing and is refused.
 */
export const approvedProject = (world: World, orgId: string, projectId?: string | null) =>
  approvedProjects(world, orgId).find(({ id }) => id === projectId) ?? refuse('服务点未通过该项目的审核')
