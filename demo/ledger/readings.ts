/** What the platform gives its stores to read: articles and loan offers, each with the count of its readings. */
import { AddDays, now, timeText } from '../../src/core/values/time'
import type { Seed } from './world'

/**
 * Supplies the fixed categories and the articles and loan offers that a new world starts with.
 * Both makers map short rows of text to full records, and derive ids, dates and counts from a
 * row's place. An article points to its category by id, so the first text of its row has to be one
 * of the ids here.
 */
export const categories = [
  { id: 'pests', name: '病虫防治', parentCode: '01' },
  { id: 'soil', name: '科学施肥', parentCode: '01' },
  { id: 'safety', name: '安全用药', parentCode: '01' },
  { id: 'policy', name: '政策法规', parentCode: '02' },
  { id: 'season', name: '农事动态', parentCode: '02' },
]

/**
 * Gives date and time. The loan offers keep both, while the articles cut the text to its first ten
 * characters, the day.
 */
const inDays = (days: number) => timeText(AddDays(now(), days))

/**
 * The order of the rows counts: a row put in between shifts the ids, days and views of those after
 * it. Place 3 is dated 14 days back and has 86 + (411 % 400) = 97 views.
 */
const articles = () =>
  [
    [
      'pests',
      '水稻纹枯病的识别与防治',
      '叶鞘上出现云纹状病斑，分蘖末期到孕穗期是防治适期。',
      '合理密植，适时晒田，不偏施氮肥。施药时用足水量，喷到稻株中下部。',
    ],
    [
      'pests',
      '稻飞虱怎么查、怎么治',
      '拍打稻丛基部查虫量，抓住低龄若虫高峰期。',
      '施药后田间保持浅水层，不同作用机理的药剂轮换使用。',
    ],
    [
      'pests',
      '茶小绿叶蝉绿色防控',
      '勤采分批采，配合色板诱杀，减少用药次数。',
      '确需用药时选用在茶树上登记的品种，并遵守安全间隔期。',
    ],
    [
      'pests',
      '小麦赤霉病重在预防',
      '扬花初期是用药关键期，遇连阴雨要再防一次。',
      '关注天气预报，雨前抢晴施药；发病后再治效果很差。',
    ],
    ['pests', '大棚番茄灰霉病管理', '低温高湿易发病，先通风降湿，再考虑用药。', '及时摘除病叶病果，带出棚外处理。'],
    [
      'soil',
      '看懂复合肥包装上的三个数字',
      '依次是氮、磷、钾的含量，三者之和是总养分。',
      '中微量元素不计入总养分。进货时核对执行标准和生产企业。',
    ],
    [
      'soil',
      '尿素追肥要深施覆土',
      '撒在地表容易挥发，深施可以提高利用率。',
      '尿素要经转化才能被吸收，应比需肥期提前几天施用。',
    ],
    [
      'soil',
      '测土配方施肥怎样取土样',
      '多点取样、混合均匀，避开田埂和肥堆。',
      '在收获后、施肥前取耕层土壤，写明地块和作物。',
    ],
    [
      'safety',
      '什么是安全间隔期',
      '最后一次施药到收获之间必须间隔的天数。',
      '间隔期印在标签上。售药时请向农户讲清楚。',
    ],
    ['safety', '二次稀释法配药', '先用少量水配成母液，再加足水搅匀。', '配药时戴好手套和口罩，现配现用。'],
    [
      'safety',
      '农药包装废弃物不要乱丢',
      '清洗三次，清洗液倒入药箱，空瓶交回门店。',
      '门店应设置回收装置，并记录回收台账。',
    ],
    [
      'safety',
      '农药仓库的日常管理',
      '分类存放、通风避光，先进先出。',
      '每月盘点一次，临期商品及早处理，过期农药不得销售。',
    ],
    [
      'policy',
      '购销台账要保存两年以上',
      '如实记录农药的名称、规格、数量、来源和去向。',
      '每笔进货和销售当天入账，检查时才能随时调取。',
    ],
    ['policy', '限制使用农药实行实名购买', '销售时须登记购买人身份和用途。', '请提醒农户带好身份证，并提供用药指导。'],
    ['season', '本周多雨，注意清沟排水', '雨后田间湿度大，病害容易流行。', '雨停后及时查田，抢晴防治。'],
  ].map(([categoryId, title, contentDescription, advice], place) => ({
    id: `article-${place + 1}`,
    categoryId,
    title,
    contentDescription,
    content: `<p>${contentDescription}</p><h3>要点</h3><p>${advice}</p><p><img src="/demo/adverts/field.svg" alt=""></p>`,
    createTimeStr: inDays(-2 - place * 4).slice(0, 10),
    viewCount: 86 + ((place * 137) % 400),
  }))

/**
 * The first offer ends in 120 days with 52 readings, the second in 210 days with 37. A fifth row
 * would bring the count below zero, to -8.
 */
const loans = () =>
  [
    ['春耕备货贷', '用于农资旺季前集中进货，随借随还。'],
    ['门店经营贷', '凭门店的经营台账申请，无需抵押。'],
  ].map(([advertisingName, purpose], place) => ({
    id: `loan-${place + 1}`,
    advertisingName,
    advertisingImage: '/demo/adverts/field.svg',
    advertisingStartDate: inDays(-30),
    advertisingEndDate: inDays(120 + place * 90),
    advertisingContent: `<p>${purpose}</p><h3>申请条件</h3><ul><li>持有效的经营许可证</li><li>连续经营一年以上</li></ul>`,
    readCount: 52 - place * 15,
  }))

declare module './world' {
  interface World {
    /**
     * Taken from the maker's result, so a field added there is part of the world's type at once.
     */
    articles: ReturnType<typeof articles>
    loans: ReturnType<typeof loans>
  }
}

/**
 * The makers are handed over uncalled, so the dates are reckoned when a world is filled and not
 * when this module loads.
 */
export const seed: Seed = { articles, loans }
