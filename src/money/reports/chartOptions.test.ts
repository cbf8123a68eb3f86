import { expect, test } from 'vitest'
import { getBar1Option, getPie1Option } from './chartOptions'

// The brackets count as characters: in the first row 六（甲 are the sixth to eighth, so the break
// falls inside them.
test.each([
  ['一二三四五六', '甲乙丙丁', '一二三四五六（甲\n乙丙丁）'],
  ['一二三四五六七八', '', '一二三四五六七八'],
  ['一二三四五六七八九十一二三四五六七八', null, '一二三四五六七八\n九十一二三四五六七八'],
])('the bar of %s breaks once, after eight characters', (goods_name, register_name, text) => {
  expect(getBar1Option([{ goods_name, register_name }]).yAxis.data).toEqual([text])
})

test('a slice tells its share and each part of its name on a line', () => {
  const { series, tooltip } = getPie1Option([{ label: '销量高,利润低', total: 3 }])
  const slice = { ...series.data[0], percent: 37.5 }
  expect(series.label.formatter(slice)).toBe('37.5%\n销量高\n利润低')
  expect(tooltip.formatter(slice)).toBe('37.5%(3种)\n- 销量高\n- 利润低')
})

test('without figures each chart has one empty piece', () => {
  const piece = { name: '', value: 0 }
  expect(getBar1Option(null).yAxis.data).toEqual(['商品'])
  expect(getBar1Option(null).tooltip.formatter(piece)).toBe('0 元')
  expect(getPie1Option(null).series.label.formatter(piece)).toBe('100%')
})
