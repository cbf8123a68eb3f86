/** The two charts of the business analysis. Texts come from functions and tooltips are drawn, so no name is read as a template or as markup. */
import { words } from '../../core/values/words'
import type { Analysis } from './records'

/** What a chart tells a formatter of the bar or slice. */
interface Piece {
  name: string
  value?: unknown
  percent?: number
}

const tooltip = (formatter: (piece: Piece) => string) => ({ renderMode: 'richText', confine: true, formatter })
const title = (text: string) => ({ text, left: 'center', top: 0, textStyle: { fontSize: 16 } })

const LINE = 8

function categoryText({ goods_name, register_name }: NonNullable<Analysis['profit_data']>[number]) {
  const letters = [...(register_name ? words`${goods_name}（${register_name}）` : (goods_name ?? ''))]
  if (letters.length > LINE) letters.splice(LINE, 0, '\n')
  return letters.join('')
}

/** The bars of the ten goods with the most profit. */
export function getBar1Option(ranking: Analysis['profit_data']) {
  const best = ranking?.length ? ranking.slice(0, 10) : undefined
  return {
    title: title('商品总利润TOP10'),
    tooltip: tooltip(({ name, value }) => (best ? `${name}: ${value} 元` : '0 元')),
    grid: { top: 56, right: 64, bottom: 24, left: 112 },
    xAxis: { type: 'value', name: '元', splitNumber: 3, axisLabel: { hideOverlap: true } },
    yAxis: {
      type: 'category',
      name: '商品',
      nameLocation: 'start',
      inverse: true,
      axisLabel: { interval: 0, lineHeight: 14 },
      data: best?.map(categoryText) ?? ['商品'],
    },
    series: {
      type: 'bar',
      barMaxWidth: 22,
      label: { show: true, position: 'right', formatter: ({ value }: Piece) => `${value} 元` },
      data: best?.map(({ profit }) => profit ?? 0) ?? [0],
    },
  }
}

export function getPie1Option(classes: Analysis['label_total']) {
  const slices = classes?.length
    ? classes.map(({ label, total }) => ({ name: label ?? '', value: total ?? 0 }))
    : undefined
  const text = (head: (piece: Piece) => string, lead: string) => (piece: Piece) =>
    slices ? [head(piece), ...piece.name.split(',').map(part => lead + part)].join('\n') : '100%'
  return {
    title: title('商品类型占比'),
    tooltip: tooltip(text(({ percent, value }) => `${percent}%(${value}种)`, '- ')),
    series: {
      type: 'pie',
      radius: ['10%', '70%'],
      // Room for the labels on a phone.
      left: 48,
      right: 48,
      label: { overflow: 'none', lineHeight: 15, formatter: text(({ percent }) => `${percent}%`, '') },
      labelLine: { length: 24, length2: 4 },
      data: slices ?? [{ name: '', value: 0 }],
    },
  }
}
