/** What the goods look like in a shop with a past: a bottle, a bag or a box in the colour of its kind, drawn when it is asked for. */
import { escaped } from '../http'
import { PAST_DAYS, type Past } from './world'

const FOLDER = 'Goods/drawn/'

const colours: Record<string, string> = {
  除草剂: '#2f8f4e',
  杀虫剂: '#d9822b',
  杀菌剂: '#2b6cb0',
  植物生长调节剂: '#7a4fb5',
  水稻: '#c9a227',
  玉米: '#e0b030',
  蔬菜: '#5ba344',
}

const bottle =
  '<path d="M41 10h18v12H41z" fill="#5f6963"/><path d="M43 22h14v8q13 4 13 16v40q0 6-6 6H36q-6 0-6-6V46q0-12 13-16z" fill="COLOUR"/>'
const bag =
  '<path d="M24 12h52l-3 7q5 34 3 73H24q-2-39 3-73z" fill="COLOUR"/><path d="M26 19h48" stroke="#fff" opacity=".6"/>'
const box =
  '<path d="M16 30l12-12h56v58L72 90H16z" fill="COLOUR"/><path d="M16 30h56v60M72 30l12-12" fill="none" stroke="#fff" opacity=".6"/>'
const shapes: Record<string, string> = { 瓶: bottle, 支: bottle, 桶: bottle, 袋: bag, 包: bag }

export const past: Past = (world, { daysAgo }) => {
  // On the second day, when the goods without markup have come in too.
  if (daysAgo !== PAST_DAYS - 2) return
  const smallest = new Map(world.goods.filter(goods => goods.packageLevel === 1).map(goods => [goods.id, goods]))
  for (const goods of world.goods) {
    const { packageUnit, goodsCategoryName, goodsName } = smallest.get(goods.baseGoodsId) ?? goods
    goods.maxImgUrl = `${FOLDER}${packageUnit}-${goodsCategoryName}-${goodsName}.svg`
    goods.maxImgUrlStr = goods.minImgUrl = `/demo/bucket/erp/${goods.maxImgUrl}`
  }
  // A suit looks like the first of its parts.
  for (const suit of world.suits)
    suit.maxImgUrl = suit.minImgUrl = world.goods.find(({ id }) => id === suit.parts[0].goodsId)?.minImgUrl
}

/** The picture of an object's name, if it is one of these. */
export function drawnGoods(objectName: string): string | undefined {
  const [, unit, kind, name] = /Goods\/drawn\/(.*?)-(.*?)-(.*)\.svg$/.exec(objectName) ?? []
  if (!name) return
  const label = `<rect x="32" y="50" width="36" height="26" rx="2" fill="#fff"/>
<text x="50" y="67" font-size="13" font-family="sans-serif" text-anchor="middle" fill="#1c231d">${escaped(name.slice(0, 2))}</text>`
  return `<svg xmlns="http://www.w3.org/2000/svg" viewBox="0 0 100 100"><path d="M0 0h100v100H0z" fill="#f1f5ef"/>
${(shapes[unit] ?? box).replace('COLOUR', colours[kind] ?? '#8a6d4b')}${label}</svg>`
}
