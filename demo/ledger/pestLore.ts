/** What is known of the pests, the soils they are found on, and the photos of them that stores have given. */
import type { contributionBody } from '../../src/agronomy/diagnosis/contribution'
import { crops, registeredUses } from './crops'
import type { Seed, World } from './world'

declare module './world' {
  interface World {
    pestPhotos: (ReturnType<typeof contributionBody> & { storeId: string })[]
  }
}

export const seed: Seed = { pestPhotos: () => [] }

/** Of each kind of pest: symptoms, when it occurs, and what is done against it. */
const lore: Record<string, string[]> = {
  病害: [
    '叶片先出现水渍状小点，后扩大成褐色病斑，严重时连片枯死。',
    '病菌在病残体上越冬，连续阴雨、偏施氮肥、田间郁闭时发病重。',
    '选用抗病品种，清除病残体；发病初期喷施登记的杀菌剂，轮换用药。',
  ],
  虫害: [
    '取食叶片和嫩茎，受害处失绿、卷曲或形成孔洞，植株长势变弱。',
    '一年发生多代，温暖的年份发生早、数量大。',
    '保护天敌，及早查田；在低龄期喷施登记的杀虫剂。',
  ],
  草害: [
    '与作物争光、争水、争肥，造成苗弱减产。',
    '以种子繁殖，播种后两至三周为出草高峰。',
    '播前封闭，苗后在杂草三叶期前施用登记的除草剂，辅以人工拔除。',
  ],
}

/** The name of a drawn picture, below the address of `services/plants.ts`. */
export const pestPictureName = ({ id }: { id: string }) => `${id}.svg`
export const pestPicture = (pestOrCrop: { id: string }) => `/demo/plants/${pestPictureName(pestOrCrop)}`

/** Every pest on every crop. */
export const pests = crops.flatMap(crop =>
  crop.pests.map(pest => {
    const [damageSymptoms, occurrenceRegularity, control] = lore[pest.type]
    const introduction = `${pest.pestDistinct}是${crop.nameCn}上常见的${pest.type}，各产区均有发生，防治不及时会明显减产。`
    return { ...pest, crop: crop.nameCn, introduction, damageSymptoms, occurrenceRegularity, control }
  }),
)

export type Pest = (typeof pests)[number]

export const pestOf = (crop: unknown, name: unknown) =>
  pests.find(pest => pest.crop === crop && pest.pestDistinct === name)

/** Those that a word or a spoken sentence names, by their crop, their name or both. */
export function pestsNamed(text: string): Pest[] {
  const isNamed = (name: string) => text !== '' && (text.includes(name) || name.includes(text))
  const both = pests.filter(pest => isNamed(pest.crop) && isNamed(pest.pestDistinct))
  return both.length > 0 ? both : pests.filter(pest => isNamed(pest.crop) || isNamed(pest.pestDistinct))
}

/** As the query service lists it. */
export const pestSummary = (pest: Pest) => ({
  Id: pest.id,
  Pest: `${pest.crop}${pest.pestDistinct}`,
  Type: pest.type,
  DefaultImg: pestPictureName(pest),
})

/** The pesticides that are registered against it, or that a formula uses for it. */
export function remediesOf(world: World, pest?: Pest) {
  const used = world.formulas.filter(({ pestId }) => pestId === pest?.id).flatMap(formula => formula.goods)
  return world.goods.filter(
    goods =>
      goods.packageLevel === 1 &&
      goods.goodsType === 1 &&
      !goods.isEnable &&
      (used.some(({ goodsId }) => goodsId === goods.id) ||
        registeredUses(world.goods, goods.registerNumber ?? null).includes(`${pest?.crop}_${pest?.pestDistinct}`)),
  )
}

export const soils = [
  ['水稻土', '长江中下游平原、四川盆地、珠江三角洲'],
  ['红壤', '江西、湖南、浙江南部的低山丘陵'],
  ['黄壤', '贵州、四川及南方山地'],
  ['潮土', '黄淮海平原和沿江冲积平原'],
  ['黑土', '黑龙江、吉林中部'],
  ['滨海盐土', '江苏、浙江沿海滩涂'],
].map(([name, localArea], index) => ({ id: `soil-${index + 1}`, name, localArea }))
