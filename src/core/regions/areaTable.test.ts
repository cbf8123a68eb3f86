/*
 * Checks the region table both ways: from names to a path of codes, and from a code to the regions
 * below it.
 */
import { expect, test } from 'vitest'
import { areasBelow, findCounty } from './areaTable'

// 朝阳区 lies in more than one province: "长春" matches no city, so 吉林省 decides, and without either
// name the lowest code wins.
test.each([
  ['浙江省', '杭州市', '余杭区', '86-33/86-3301/86-330110'],
  ['吉林省', '长春市', '朝阳区', '86-22/86-2201/86-220104'],
  ['江苏省', '徐州市', '鼓楼区', '86-32/86-3203/86-320302'],
  ['吉林省', '长春', '朝阳区', '86-22/86-2201/86-220104'],
  [undefined, undefined, '朝阳区', '86-11/86-1101/86-110105'],
  ['浙江省', '杭州市', '没有区', ''],
])('%s %s %s lies at %j', (province, city, county, path) => {
  const codes = findCounty(province, city, county).map(region => region.regionCode)
  expect(codes.join('/')).toBe(path)
})

test('the table leads from the country down to a county, and ends there', () => {
  expect(areasBelow('86')).toContainEqual({ regionCode: '86-33', regionName: '浙江省' })
  expect(areasBelow('86-33')).toContainEqual({ regionCode: '86-3301', regionName: '杭州市' })
  expect(areasBelow('86-3301')).toContainEqual({ regionCode: '86-330110', regionName: '余杭区' })
  // Six digits give index 3, past the last level, so the list is empty.
  expect(areasBelow('86-330110')).toEqual([])
})
