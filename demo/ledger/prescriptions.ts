/** The plant clinic: what its doctor may choose from, and what he has prescribed. */
import { emptyDiagnosis, toForm, toRecord } from '../../src/agronomy/prescriptions/codec'
import type { PrescriptionConfig } from '../../src/agronomy/prescriptions/records'
import { dateText, readTime } from '../../src/core/values/time'
import type { PrescriptionRecord } from '../../src/sale/prescription/records'
import { refuse } from '../refuse'
import { membersOf } from './members'
import { HEAD } from './stores'
import type { Past, Seed, World } from './world'

/**
 * Keeps the prescriptions of all stores in one list, and fills the head store's part with sample
 * cases. A new record passes through stored, which checks its crop and day, and is then appended
 * with its own id and store. Reading goes through prescriptionsOf, so each lookup is confined to
 * one store. The sample cases take the same way in: past makes a form, joins it with a diagnosis
 * into a record and hands that to addPrescription.
 */
export interface Prescription extends PrescriptionRecord {
  id: string
  storeId: string
  /** "YYYY-MM-DD" */
  createDate: string
}

declare module './world' {
  interface World {
    prescriptions: Prescription[]
  }
}

export const seed: Seed = { prescriptions: () => [] }

/**
 * The one type is repeated on each measure of the group. The cases below write a measure as its
 * name and this type, as in 排水晒田/4, so a changed number has to be changed there too.
 */
const measures = (groupName: string, type: number, names: string) => ({
  groupName,
  csNameList: names.split(' ').map(content => ({ content, type })),
})

export const clinicConfig: PrescriptionConfig = {
  fyjd: '苗期 分蘖期 拔节期 孕穗期 抽穗期 开花期 结果期 成熟期'.split(' '),
  shbw: '根 茎 叶片 叶鞘 花 穗 果实 全株'.split(' '),
  zz: '变色 斑点 坏死 腐烂 萎蔫 畸形 缺刻 枯心'.split(' '),
  bz: '霉状物 粉状物 点状物 菌核 脓状物 虫体 虫粪'.split(' '),
  cs: [
    measures('农业防治', 4, '清除病残体 合理密植 控制氮肥 排水晒田 轮作'),
    measures('物理防治', 5, '杀虫灯 黄板诱杀 防虫网'),
    measures('生物防治', 6, '释放天敌 性诱剂'),
  ],
}

/** The store's own, the newest first. */
export const prescriptionsOf = (world: World, storeId: string) =>
  world.prescriptions
    .filter(prescription => prescription.storeId === storeId)
    .reverse()
    .sort((a, b) => b.createDate.localeCompare(a.createDate))

/**
 * Searches the store's own list, so another store's id is refused just like an unknown or a
 * missing one.
 */
export const prescriptionById = (world: World, storeId: string, id?: string | null) =>
  prescriptionsOf(world, storeId).find(prescription => prescription.id === id) ?? refuse('处方不存在')

/** A record as it is stored: with its day in full, and an id for each medication line. */
export function stored(world: World, record: PrescriptionRecord) {
  // An empty name is refused as well as a missing one.
  if (!record.cropName) refuse('请选择作物')
  return {
    ...record,
    createDate: dateText(readTime(record.createDate ?? '') ?? refuse('处方日期不正确')),
    recipeItem: record.recipeItem?.map(item => ({
      ...item,
      registGoods: item.registGoods?.map(line => ({ ...line, id: world.newId('dose-') })),
    })),
  }
}

/** Always a new one, whatever id the record brings. */
export function addPrescription(world: World, storeId: string, record: PrescriptionRecord) {
  // Id and store stand after the spread, so they win over fields of the same name in the record.
  // Appending matters too: prescriptionsOf reverses the list before its stable sort by day, which
  // puts the last added of a day first.
  world.prescriptions.push({ ...stored(world, record), id: world.newId('recipe-'), storeId })
}

/** crop | stage | part | symptom | sign | pest | measure | goods with the amount for each use | note */
const cases = `
水稻|分蘖期|叶鞘|斑点|菌核|纹枯病|排水晒田/4|井冈霉素:150 嘧菌酯:30|对准稻株中下部喷雾，保持浅水层
水稻|孕穗期|茎|枯心|虫粪|二化螟|性诱剂/6|氯虫苯甲酰胺:10 甲维盐:40|卵孵高峰期施药，远离鱼塘和桑园
水稻|抽穗期|穗|坏死|霉状物|稻瘟病|控制氮肥/4|三环唑:20 春雷霉素:80|破口前3天施药，齐穗期再施一次
小麦|拔节期|叶片|变色|虫体|蚜虫|黄板诱杀/5|吡虫啉:10|避开蜜蜂采蜜期
番茄|结果期|叶片|斑点|霉状物|早疫病|清除病残体/4|代森锰锌:150 苯醚甲环唑:10|安全间隔期15天
柑橘|结果期|叶片|变色|虫体|红蜘蛛|释放天敌/6|阿维菌素:20|叶片正反面都要喷到
`
  .trim()
  .split('\n')
  .map(row => row.split('|'))

/** Every few days a farmer brings a sick plant. */
export const past: Past = (world, { daysAgo, dice, at }) => {
  // Lets through days 1, 5, 9 and so on before today.
  if (daysAgo % 4 !== 1) return
  const [cropName, stage, part, symptom, sign, pest, measure, doses, useContent] = dice.one(cases)
  const area = dice.between(1, 5)
  at(dice.hour(), () => {
    const member = dice.one(membersOf(world, HEAD))
    // Without a profile for the head store both values are undefined, and the destructuring still
    // works.
    const { legalPersonName, clinicNumber } = world.storeProfiles.find(({ id }) => id === HEAD) ?? {}
    const { form } = toForm({
      ...{ memberId: member.id, memberName: member.name, memberPhone: member.phone },
      ...{ cropName, cropArea: `${area}亩`, createDate: world.now(), cropDoctor: legalPersonName, clinicNumber },
    })
    // A dose such as 井冈霉素:150 finds its goods by the start of their name, so those names must
    // begin as the cases spell them. The packs to buy cover two uses over the whole area, rounded
    // up: 3亩 at 150 need 900, which is 2 packs if one holds 500.
    const recipeGoodsParams = doses.split(' ').map(dose => {
      const [name, vol] = dose.split(':')
      const goods = world.goods.find(({ goodsName }) => goodsName.startsWith(name)) ?? refuse('商品不存在')
      return {
        ...{ goodsId: goods.id, goodsName: goods.goodsName, purchaseUnit: goods.specPackage, useContent },
        ...{ vol: Number(vol), unit: goods.specUnit, usages: ['喷雾法'], useCount: 2, isYFYY: false },
        purchaseVol: Math.ceil((2 * area * Number(vol)) / Number(goods.specMetering)),
      }
    })
    const diagnosis = {
      ...emptyDiagnosis,
      ...{ selectedShbwLabels: part, selectedZzLabels: symptom, selectedBzLabels: sign, justifyResult: pest },
      ...{ checkedFzcs: [measure], recipeGoodsParams },
    }
    // The growth stage is set on the form, while part, symptom, sign and pest belong to its single
    // diagnosis.
    addPrescription(world, HEAD, toRecord({ ...form, selectedFyjdLabels: stage }, [diagnosis]))
  })
}
