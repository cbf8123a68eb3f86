/** The other stores and the makers that are registered on the platform. */
import type { RegionFields } from '../../src/core/regions/regionFields'
import { refuse } from '../refuse'
import { regionAt } from './regions'
import type { Seed, World } from './world'

export interface Firm {
  id: string
  name: string
  legalPersonName: string
  /** The owner's mobile phone. */
  storeManPhone: string
  /** 1 retail, 2 wholesale, 3 trader, 4 maker. */
  storeSaleType: number
  region: RegionFields
  address: string
  enterpriseCreditCode: string
  businessLicense: string
}

declare module './world' {
  interface World {
    platformStores: Firm[]
    makers: Firm[]
  }
}

function firm(number: number, storeSaleType: number, line: string): Firm {
  const [name, legalPersonName, regionCode, address] = line.split(' ')
  const digits = String(number).padStart(4, '0')
  // The small retailers have handed in no papers.
  const hasPapers = storeSaleType > 1
  return {
    id: `p-${number}`,
    name,
    legalPersonName,
    storeManPhone: `1370000${digits}`,
    storeSaleType,
    region: regionAt(regionCode),
    address,
    enterpriseCreditCode: hasPapers ? `91${regionCode.slice(3, 9)}MA28C0${digits}` : '',
    businessLicense: hasPapers ? `${regionCode.slice(3, 9)}00000${digits}` : '',
  }
}

export const seed: Seed = {
  platformStores: () => [
    firm(1, 2, '浙北农资批发部 钱国强 86-330521101 农资市场12号'),
    firm(2, 2, '钱江农资批发公司 罗永年 86-330109102 建设四路210号'),
    firm(3, 2, '苏南农资配送中心 顾海峰 86-320509102 物流园A区'),
    firm(4, 3, '湘江农资贸易公司 谭立新 86-430121101 黄兴大道9号'),
    firm(5, 3, '金穗农化贸易有限公司 方志明 86-330523 递铺路68号'),
    firm(6, 1, '瓶窑惠农农资店 徐阿毛 86-330110102 华兴路31号'),
    firm(7, 1, '黄湖丰产农资店 章丽华 86-330110103 兴湖路7号'),
    firm(8, 1, '富春江农资服务部 严小龙 86-330122101 七里泷大街102号'),
    firm(9, 1, '横村便民农资店 姚金花 86-330122102 锦华路16号'),
    firm(10, 1, '新市绿源农资店 沈志刚 86-330521102 健康路45号'),
    firm(11, 1, '三垛兴农农资店 吴长林 86-321084101 三阳河路3号'),
    firm(12, 2, '高邮农资批发站 戴春来 86-321084102 运河东路120号'),
    firm(13, 2, '河东供销合作社 俞水根 86-321183101 河东街7号'),
  ],
  makers: () => [
    firm(21, 4, '青禾生物科技有限公司 邵明远 86-320582 化工园区长江路6号'),
    firm(22, 4, '楚天作物保护有限公司 彭晓东 86-430124101 经开区金洲大道18号'),
  ],
}

/** Those whose name or phone holds a text. */
export const firmsWith = (firms: Firm[], text?: string | null) =>
  firms.filter(({ name, storeManPhone }) => [name, storeManPhone].some(own => own.includes(text?.trim() ?? '')))

export const platformStoreOf = (world: World, id: unknown): Firm =>
  world.platformStores.find(store => store.id === id) ?? refuse('店铺不存在')

/** What a member or a supplier keeps of the platform store that it is bound to. */
export function boundStore(world: World, storeId: unknown) {
  const { id, name } = platformStoreOf(world, storeId)
  return { id, name }
}
