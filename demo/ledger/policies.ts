/** What the region's regulator demands. A store learns it with its menu, as it signs in. */
import type { MenuEntry } from '../../src/account/records'
import type { Seed, World } from './world'

declare module './world' {
  interface World {
    /** Ids of the switches that are on. */
    policies: Set<string>
  }
}

export const seed: Seed = { policies: () => new Set() }

const names = {
  R_ERP_1034008: '农药须填施用作物',
  R_ERP_1034009: '禁限用药须填施用作物',
  R_ERP_1034010: '蔬菜用药须填施用作物',
  R_ERP_1034011: '豇豆用药须填施用作物',
  R_ERP_1034013: '销售须拍购买人照片',
  R_ERP_1034003: '购买限用药须实名',
  R_ERP_1034014: '购买限用药须留地址',
  R_ERP_1034005: '所有购买人须实名',
  R_ERP_1034007: '不得匿名销售',
  R_ERP_1034012: '会员须留手机号',
  R_ERP_1034015: '门店须申报是否网上经营',
  R_ERP_1034016: '农药进货须填生产日期',
}

export const policySwitches = (world: World) =>
  Object.entries(names).map(([id, name]) => ({ id, name, isOn: world.policies.has(id) }))

export type PolicyChoice = ReturnType<typeof policySwitches>[number]

export const policyEntries = (world: World): MenuEntry[] =>
  policySwitches(world)
    .filter(policy => policy.isOn)
    .map(({ id, name }) => ({ id, name, bpid: 'R_ERP_1034', approute: '', sort: Number(id.slice(-3)) }))
