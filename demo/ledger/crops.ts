/** What is grown in the region, what befalls it, and what the pesticides are registered for. */
import type { GoodsRecord } from '../../src/goods/records'

/** crop | growth stages | diseases | insects | weeds; a pest's initials follow its name */
const table = `
水稻|秧苗期 分蘖期 孕穗期 抽穗期 灌浆期|稻瘟病DWB 纹枯病WKB 稻曲病DQB|稻飞虱DFS 二化螟EHM 福寿螺FSL|稗草BC 千金子QJZ
小麦|苗期 分蘖期 拔节期 抽穗期 灌浆期|赤霉病CMB 白粉病BFB 纹枯病WKB|蚜虫YC 红蜘蛛HZZ|看麦娘KMN
玉米|苗期 拔节期 大喇叭口期 抽雄期 灌浆期|大斑病DBB 锈病XB|玉米螟YMM 蚜虫YC|马唐MT
大豆|苗期 分枝期 开花期 鼓粒期|根腐病GFB|豆荚螟DJM 蚜虫YC|狗尾草GWC
油菜|苗期 蕾薹期 开花期 角果期|菌核病JHB 霜霉病SMB|蚜虫YC|看麦娘KMN
棉花|苗期 蕾期 花铃期 吐絮期|枯萎病KWB|棉铃虫MLC 红蜘蛛HZZ|马唐MT
番茄|苗期 开花期 结果期|早疫病ZYB 灰霉病HMB|烟粉虱YFS|牛筋草NJC
辣椒|苗期 开花期 结果期|炭疽病TJB 疫病YB|蚜虫YC 蓟马JM|牛筋草NJC
黄瓜|苗期 抽蔓期 结瓜期|霜霉病SMB 白粉病BFB|蚜虫YC|马齿苋MCX
白菜|苗期 莲座期 结球期|软腐病RFB|小菜蛾XCE 蜗牛WN|马齿苋MCX
柑橘|春梢期 开花期 幼果期 膨大期|溃疡病KYB 炭疽病TJB|红蜘蛛HZZ 潜叶蛾QYE|小飞蓬XFP
茶树|萌芽期 采摘期 休眠期|炭疽病TJB|茶小绿叶蝉CXLYC|小飞蓬XFP
豇豆|苗期 抽蔓期 开花结荚期|锈病XB|豆荚螟DJM 蓟马JM|马唐MT
`

export const pestTypes = ['病害', '虫害', '草害']

/** Each with its crops, and the plant class under which the query service knows them. */
const categories = [
  ['粮食作物', '作物', '水稻 小麦 玉米'],
  ['经济作物', '作物', '大豆 油菜 棉花'],
  ['蔬菜', '蔬菜', '番茄 辣椒 黄瓜 白菜 豇豆'],
  ['果树', '果树', '柑橘'],
  ['林木', '树木', '茶树'],
]

export const cropCategories = categories.map(([label], index) => ({ value: `category-${index + 1}`, label }))

export const crops = table
  .trim()
  .split('\n')
  .map((row, index) => {
    const [nameCn, stages, ...kinds] = row.split('|')
    const id = `crop-${index + 1}`
    const category = categories.findIndex(([, , names]) => names.includes(nameCn))
    return {
      id,
      nameCn,
      category: cropCategories[category],
      plantClass: categories[category][1],
      stages: stages.split(' ').map((growthPhaseName, place) => ({ id: `${id}-stage-${place + 1}`, growthPhaseName })),
      pests: kinds.flatMap((pests, kind) =>
        pests.split(' ').map(pest => {
          const [pestDistinct, pestDistinctSpell] = pest.split(/([A-Z]+)/)
          return { id: `${id}-${pestDistinctSpell}`, pestDistinct, pestDistinctSpell, type: pestTypes[kind] }
        }),
      ),
    }
  })

export const cropNamed = (name: string | null) => crops.find(crop => crop.nameCn === name)

/** By the start of a pesticide's name, else by its kind. */
const uses: Record<string, string> = {
  吡虫啉: '水稻_稻飞虱 小麦_蚜虫 黄瓜_蚜虫',
  氯虫苯甲酰胺: '水稻_二化螟 玉米_玉米螟 豇豆_豆荚螟',
  阿维菌素: '柑橘_红蜘蛛 白菜_小菜蛾',
  甲维盐: '水稻_二化螟 豇豆_蓟马',
  代森锰锌: '番茄_早疫病 柑橘_炭疽病',
  草甘膦: '柑橘_小飞蓬 茶树_小飞蓬 非耕地',
  除草剂: '水稻_稗草 玉米_马唐 大豆_狗尾草',
  杀虫剂: '水稻_二化螟 棉花_棉铃虫',
  杀菌剂: '水稻_纹枯病 小麦_赤霉病',
  杀螺剂: '水稻_福寿螺 白菜_蜗牛',
  植物生长调节剂: '水稻 棉花 柑橘',
}

/** Each a crop, or a crop and a pest joined by "_". */
export function registeredUses(goods: GoodsRecord[], number: string | null): string[] {
  const pesticide = goods.find(({ goodsType, registerNumber }) => goodsType === 1 && registerNumber === number)
  const name = Object.keys(uses).find(start => pesticide?.goodsName.startsWith(start))
  return uses[name ?? pesticide?.goodsCategoryName ?? '']?.split(' ') ?? []
}

export const vegetables = ['番茄', '辣椒', '黄瓜', '白菜', '豇豆']
