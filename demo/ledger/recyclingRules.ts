/** What the recycling programme takes back, what it pays, and what it asks for at each step. */
import type { RecyclingStepRule, RegionProceedsConfig } from '../../src/recycling/records'
import { refuse } from '../refuse'
import type { Seed, World } from './world'

/** A container of one goods type at one size. Fees are yuan for a piece or a kilogram. */
export interface SpecUnit {
  id: string
  /** 1 is packaging, 2 farm film. */
  type: number
  goodsType: number
  goodsTypeName: string
  containerName: string
  /**
   * The seed numbers this by the row's place, so two rows with the same containerName still have
   * different values.
   */
  containerType: number
  /** Its size in words, and as a number of millilitres or grams. */
  levelType: string
  /**
   * For film this is the width in millimetres, so it must not be read as a volume or a weight
   * without looking at the type.
   */
  spec: number
  /**
   * Decides what a quantity of this kind means: kilograms if true, pieces if false. The fees,
   * measureOf and unitTextOf all follow it.
   */
  isWeighed: boolean
  fee: number
  departmentFee: number
  goodsCollectFee: number
  isAccount?: boolean
  isPrice?: boolean
  isAllSubsidy?: boolean
}

declare module './world' {
  interface World {
    specUnits: SpecUnit[]
    recyclingRules: { steps: RecyclingStepRule[]; proceeds: RegionProceedsConfig }
  }
}

const pesticide = { type: 1, goodsType: 1, goodsTypeName: '农药', isWeighed: false }
const fertiliser = { type: 1, goodsType: 4, goodsTypeName: '肥料', isWeighed: false }

/**
 * The order is fee, departmentFee, goodsCollectFee. All three are plain numbers, so a swapped pair
 * would pass the type check.
 */
const fees = (fee: number, departmentFee: number, goodsCollectFee: number) => ({ fee, departmentFee, goodsCollectFee })

const packaging = [
  { ...pesticide, containerName: '塑料瓶', levelType: '300ml以下', spec: 300, ...fees(0.2, 0.05, 0.02) },
  { ...pesticide, containerName: '塑料瓶', levelType: '300ml以上', spec: 1000, ...fees(0.5, 0.1, 0.04) },
  { ...pesticide, containerName: '铝箔袋', levelType: '散装', spec: 50, isWeighed: true, ...fees(6, 1.5, 0.5) },
  { ...pesticide, containerName: '玻璃瓶', levelType: '往年积存', spec: 500, isAccount: true, ...fees(0.3, 0.05, 0) },
  { ...fertiliser, containerName: '编织袋', levelType: '散装', spec: 50_000, isWeighed: true, ...fees(1.2, 0.3, 0.1) },
  { ...fertiliser, containerName: '塑料桶', levelType: '5L以上', spec: 5000, isPrice: true, ...fees(1, 0.2, 0.1) },
]

/**
 * The value of SpecUnit.type for farm film; the packaging rows have 1.
 */
export const FILM = 2

const thick = { type: FILM, goodsType: 11, goodsTypeName: '加厚地膜', isWeighed: true, containerName: '卷装' }
/**
 * Takes everything from the thick film but the goods type and its name, so a change to the
 * weighing or the container there reaches these rows too.
 */
const degradable = { ...thick, goodsType: 12, goodsTypeName: '可降解地膜' }

/** Its `spec` is its width in millimetres. */
const film = [
  { ...thick, levelType: '宽1.2米', spec: 1200, ...fees(11.5, 0.3, 0) },
  { ...thick, levelType: '宽2米', spec: 2000, ...fees(12, 0.3, 0) },
  { ...thick, levelType: '去年结转', spec: 1200, isAccount: true, ...fees(9.8, 0.3, 0) },
  { ...degradable, levelType: '宽1.2米', spec: 1200, ...fees(24, 0.5, 0.1) },
  { ...degradable, containerName: '示范包', levelType: '试验田', spec: 800, isAllSubsidy: true, ...fees(24, 0.5, 0) },
]

export const seed: Seed = {
  // Ids come from the place in the joined list: the six packaging rows are spec-1 to spec-6 and
  // film starts at spec-7. A row put in before others shifts their ids, and stock changes refer to
  // kinds by id, so new rows belong at the end of the film list.
  specUnits: () =>
    [...packaging, ...film].map((kind, place) => ({ ...kind, id: `spec-${place + 1}`, containerType: place + 1 })),
  // Built inside the function, so each call gives a world its own object and a change to one
  // world's rules does not reach another.
  recyclingRules: () => ({
    steps: [
      { recyclingStepsType: 1, isSign: true, isUploadAttachments: false },
      { recyclingStepsType: 2, isSign: true, isUploadAttachments: false },
    ],
    proceeds: { independentProceeds: true, isFarmerSettlement: false },
  }),
}

/**
 * The id may be of any type but is compared strictly, so a number or a missing value matches
 * nothing and is refused.
 */
export const specUnitOf = (world: World, id: unknown) =>
  world.specUnits.find(kind => kind.id === id) ?? refuse('包装规格不存在')

/**
 * The first packaging row reads 农药塑料瓶（300ml以下）. takeOut uses this text to say which stock falls
 * short.
 */
export const nameOf = (kind: SpecUnit) => `${kind.goodsTypeName}${kind.containerName}（${kind.levelType}）`

export const measureOf = ({ isWeighed }: SpecUnit) =>
  isWeighed ? { chargingtype: 2, chargingtypename: '重量' } : { chargingtype: 1, chargingtypename: '数量' }

export const unitTextOf = ({ isWeighed }: SpecUnit) => (isWeighed ? 'kg' : '个')
