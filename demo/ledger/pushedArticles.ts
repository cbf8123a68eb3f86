/** The articles that the regulator pushes to the stores. A user removes one for himself alone. */
import { AddDays, now, timeText } from '../../src/core/values/time'
import type { Seed } from './world'

/**
 * Turns a fixed list of texts into the articles that a new world starts with, working out id,
 * picture, views and time from each one's place in the list.
 */
const texts: [type: number, title: string, text: string][] = [
  [2, '申领农药经营许可证需要哪些条件', '要有懂农药的经营人员、合适的营业和仓储场所，以及可追溯的电子台账。'],
  [1, '进货查验要看三样', '查验产品包装、标签和质量检验合格证，并留存供货方的许可证明。'],
  [1, '售药时的询问和告知义务', '问清病虫害发生情况，正确说明使用范围、剂量和注意事项。'],
  [6, '高温天气施药注意事项', '避开中午高温时段，穿戴防护用品，连续作业不宜过久。'],
  [6, '剩余药液怎么处理', '按需配药，不得倒入河塘沟渠，器械清洗后妥善存放。'],
  [44, '农药标签上的二维码', '每个二维码对应唯一的销售包装，扫码可查登记和生产信息。'],
  [5, '限制使用农药的销售要求', '专柜存放、实名购买，不得通过互联网销售。'],
]

/**
 * Place 2 has no picture, 194 views and a time 13 days back. Each article gets an array of its own
 * for removedBy, so a removal from one leaves the others alone.
 */
const pushedArticles = () =>
  texts.map(([type, title, text], place) => ({
    id: `pushed-${place + 1}`,
    type,
    title,
    content: `<p>${text}</p><h3>请注意</h3><ul><li>向店员传达到位</li><li>有疑问请联系<b>当地农业执法队</b></li></ul>`,
    organsName: '余杭区农业农村局',
    imgUrl: place % 2 ? '/demo/adverts/field.svg' : '',
    pageView: 120 + place * 37,
    time: timeText(AddDays(now(), -3 - place * 5)),
    removedBy: [] as string[],
  }))

declare module './world' {
  interface World {
    pushedArticles: ReturnType<typeof pushedArticles>
  }
}

export const seed: Seed = { pushedArticles }
