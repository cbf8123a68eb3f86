/*
 * Tests the rules behind a new goods as plain functions, with no page and no server: what a save
 * refuses, what is sent, how prices follow each other, and what a class change, store defaults or
 * a goods base record do to the form. Most cases lay a few edits over `complete`, a form that
 * passes every check, with `bottle` as its only level. The expected amounts are worked out from
 * the numbers in `prices`, so changing a fixture shifts results in many tests.
 */
import { expect, test } from 'vitest'
import { refusalOf } from '../form/goodsFields'
import { addRefusal, withLevel } from '../form/levelRules'
import { type LevelPrices, newGoodsRules, typeDiscount, typePrice, typeRetail } from '../prices/pricePair'
import { withImport, withOnlyHit, withoutHit, withPackagesOf } from './fromGoodsBase'
import { goodsAddBody, newGoodsChecks } from './goodsAdd'
import { blankGoods, chooseType, type NewGoods, type NewLevel, newLevel, setLazyConfig } from './newGoods'
import { newLevelRules, withLockedDeposits } from './newLevels'

/**
 * An import finds the detail type by its label among those of the class, so '杀菌剂' gives the code
 * 'a' in class 1.
 */
const types = [
  { label: '杀菌剂', value: 'a', parentId: 1 },
  { label: '复合肥', value: 'b', parentId: 4 },
]
/**
 * With 'typed', an empty deposit is refused on saving; with 'none' it passes. The first table
 * below has a row for each.
 */
const blank = blankGoods({ types, packageUnits: [], deposit: 'typed' })

/**
 * Discounts count in tenths of the retail price, and the set agrees with itself: 12.5 × 0.95 =
 * 11.875, rounded to 11.88, and 12.5 × 0.8 = 10.
 */
const prices: LevelPrices = {
  costPrice: '8',
  retailPrice: '12.5',
  memberDiscount: '9.5',
  memberPrice: '11.88',
  tradeDiscount: '8',
  tradePrice: '10',
  deposit: '0.5',
}
/**
 * Without `own` the level keeps the prices of `newLevel()`. An empty object is enough to give it
 * the full set from `prices`, so `level('箱', '4')` and `level('箱', '4', {})` differ.
 */
const level = (packageUnit: string, specBigQuantity: string, own?: Partial<LevelPrices>): NewLevel => ({
  ...newLevel(),
  packageUnit,
  specBigQuantity,
  ...(own && { prices: { ...prices, ...own } }),
})
const bottle = level('瓶', '1', {})
const complete: NewGoods = {
  ...blank,
  goodsName: '稻安',
  goodsCategoryCode: 'a',
  goodsCategoryName: '杀菌剂',
  manufacturerName: '丰茂',
  registerNumber: 'pd1',
  specMetering: '2000',
  specUnit: '克',
  levels: [bottle],
}
const priced = (own: Partial<LevelPrices>) => ({ levels: [level('瓶', '1', own)] })
/**
 * The trade discount is not among the six values, so a wrong one shows only through the trade
 * price.
 */
const shown = (own: LevelPrices) =>
  [own.costPrice, own.retailPrice, own.memberDiscount, own.memberPrice, own.tradePrice, own.deposit].join('|')

// `undefined` means that the save goes ahead. Rows that break two rules fix the order of the
// checks, since only the first refusal is shown: a malformed bar code comes before a missing name.
// The order depends on the class too: a cost of 0 with no retail price is refused for the cost in
// class 1 and for the retail price in class 4. The limit for 克 is inclusive, as `complete` passes
// with exactly 2000.
test.each<[Partial<NewGoods>, string | undefined]>([
  [{}, undefined],
  [{ goodsCode: '69-1', goodsName: '' }, '条形码只可输入数字'],
  [{ levels: [{ ...bottle, number: '1.2345' }], goodsCategoryCode: '' }, '请输入正确的进货量'],
  [{ goodsCategoryCode: '', goodsName: '' }, '请选择商品类型'],
  [{ goodsType: 3, goodsCategoryCode: '', registerNumber: '', specMetering: '5000', specUnit: '粒' }, undefined],
  [{ goodsType: 3, manufacturerName: '' }, '请输入登记证持有企业'],
  [{ goodsType: 9, goodsCategoryCode: '', manufacturerName: '', specUnit: '卷' }, undefined],
  [{ registerNumber: '', specMetering: '' }, '请导入商品或扫码识别登记证号'],
  [{ specMetering: '.5' }, '请输入合法的规格'],
  [{ goodsType: 4, specMetering: '' }, '请输入正确的规格'],
  [{ goodsType: 4, specUnit: '' }, '请输入正确的包装单位'],
  [{ levels: [bottle, level('', '')] }, '换算关系未填写完整，请检查！'],
  [{ levels: [bottle, level('箱', '1', {})] }, undefined],
  [priced({ costPrice: '0', retailPrice: '' }), '进货价不能小于等于零，请检查！'],
  [{ ...priced({ costPrice: '0', retailPrice: '' }), goodsType: 4 }, '零售价设置未填写完整，请检查！'],
  [priced({ costPrice: '12.345' }), '价格设置未填写完整，请检查！'],
  [{ levels: [bottle, level('箱', '2.5')] }, '换算关系未填写完整，请检查！'],
  [priced({ deposit: '' }), '价格设置未填写完整，请检查！'],
  [{ ...priced({ deposit: '' }), deposit: 'none' }, undefined],
  [{ expirationDays: '' }, '请输入保质期！'],
  [{ levels: [bottle, level('盒', '10'), level('箱', '12', {})] }, '请点击2级包装按钮，确认规格信息！'],
  [{ specMetering: '2000.5' }, '单位 “克” 规格的最大值为2000，请修改后重试！'],
])('the save of %j says %s', (edited, text) =>
  expect(refusalOf(newGoodsChecks, { ...complete, ...edited })?.[0]).toBe(text),
)

test('each level is sent with the smallest packages that it holds', () => {
  const { diffFields } = goodsAddBody(
    { ...complete, levels: [bottle, level('盒', '10', {}), level('箱', '12', {})] },
    'id',
  )
  // Counts multiply up the levels: a 箱 of 12 盒 with 10 瓶 each holds 120.
  expect(diffFields.map(level => level.baseGoodsCount)).toEqual([1, 10, 120])
  // The registration number goes out in capitals, the conversion as a number and a quantity left
  // empty as 0, while the specification stays a string.
  expect(diffFields[2]).toMatchObject({ registerNumber: 'PD1', specMetering: '2000', specBigQuantity: 12, number: 0 })
})

// In case 0 the missing member discount becomes 10, which is no reduction, so the member price
// equals the retail price. In case 1 an emptied retail price leaves the rest alone. In case 3 a
// member price above the retail price is accepted and gives a discount above 10: 15 / 12.5 × 10 =
// 12.
test.each([
  [typeRetail({ ...prices, memberDiscount: '' }, '20', newGoodsRules), '8|20|10|20.00|16.00|0.5'],
  [typeRetail(prices, '', newGoodsRules), '8||9.5|11.88|10|0.5'],
  [typeDiscount(prices, 'member', '', newGoodsRules), '8|12.5||0.00|10|0.5'],
  [typePrice(prices, 'member', '15', newGoodsRules), '8|12.5|12|15|10|0.5'],
])('prices within a level, case %#', (typed, expected) => expect(shown(typed)).toBe(expected))

// A box holds 10 bottles and a carton 4 boxes, and the bottle's retail price is corrected from
// 12.5 to 14. In the first case the box keeps its typed 100, and its member price is 100 × 0.95.
// In the second the box keeps its typed 119 while its retail price becomes 140.00, so the discount
// turns into 119 / 140 × 10 = 8.5. The carton is 4 times the box throughout.
test.each<[string, keyof LevelPrices, (own: LevelPrices) => LevelPrices, string[]]>([
  [
    'retail',
    'retailPrice',
    own => typeRetail(own, '100', newGoodsRules),
    ['80.00|100|9.5|95.00|80.00|5.0', '320.00|400.00|9.5|380.00|320.00|20.0'],
  ],
  [
    'member',
    'memberPrice',
    own => typePrice(own, 'member', '119', newGoodsRules),
    ['80.00|140.00|8.5|119|112.00|5.0', '320.00|560.00|8.5|476.00|448.00|20.0'],
  ],
])(
  'a typed %s price of a box stays when that of the bottle is corrected, and all else follows',
  (_, name, type, own) => {
    for (const goodsType of [1, 4]) {
      const { openPrices, typePrices } = newLevelRules({ ...complete, goodsType })
      // `openPrices` answers either the levels or a text that refuses, hence the cast.
      const [, box] = openPrices!([bottle, level('盒', '10')], 1) as NewLevel[]
      // The carton joins without prices and is opened only after the box was typed, so it fills
      // from the typed box.
      const typed = typePrices([bottle, box, level('箱', '4')], 1, type(box.prices), name)
      const opened = openPrices!(typed, 2) as NewLevel[]
      const corrected = typePrices(opened, 0, typeRetail(prices, '14', newGoodsRules), 'retailPrice')
      expect(corrected.slice(1).map(level => shown(level.prices))).toEqual(own)
    }
  },
)

// The typed cost of 150 stays, although 8 × 20 would give 160. The member price comes from the new
// retail price, 250 × 0.95 = 237.50, and not from the bottle's rounded one, as 11.88 × 20 would be
// 237.60. The deposit is not filled here. The refusal counts levels from 1, so index 1 is called
// level 2.
test('a level that comes up fills only what is empty, and only from a whole level below', () => {
  const open = newLevelRules(complete).openPrices!
  const box = level('盒', '20')
  const levels = [bottle, { ...box, prices: { ...box.prices, costPrice: '150' } }, level('箱', '2')]
  const opened = open(levels, 1) as NewLevel[]
  expect(shown(opened[1].prices)).toBe('150|250.00|9.5|237.50|200.00|')
  const lacking = withLevel(opened, 1, { prices: { ...opened[1].prices, memberPrice: '', tradeDiscount: '' } })
  expect(open(lacking, 2)).toBe('2级单位的会员金额丶批发折扣未填写，请完善后重试')
})

test('what was filled in follows another conversion up to the largest package, and what was typed stays', () => {
  const { openPrices, typePrices, typeConversion } = newLevelRules(complete)
  // Opened from the bottom up, because a level fills from the one below it.
  const opened = [1, 2].reduce(
    (levels, index) => openPrices!(levels, index) as NewLevel[],
    [bottle, level('盒', '2'), level('箱', '10')],
  )
  const typed = typePrices(opened, 1, typeRetail(opened[1].prices, '24', newGoodsRules), 'retailPrice')
  // The typed 24 stays and its member price remains 24 × 0.95. The cost was filled in, so it
  // follows the conversion: 8 × 20 = 160, and 1600 for the 10 boxes above.
  expect(typeConversion(typed, 1, '20').map(({ prices }) => shown(prices))).toEqual([
    '8|12.5|9.5|11.88|10|0.5',
    '160.00|24|9.5|22.80|19.20|10.0',
    '1600.00|240.00|9.5|228.00|192.00|100.0',
  ])
})

test('what was filled in from an emptied price of level 1 is mended with it', () => {
  const { openPrices, typePrices } = newLevelRules(complete)
  const filled = openPrices!([bottle, level('盒', '2')], 1) as NewLevel[]
  // Empties the cost of the bottle and then types 80. The box must come out at 80 × 2 = 160.00 and
  // not stay stuck on what the empty price gave it.
  const [, box] = ['', '80'].reduce(
    (levels, costPrice) => typePrices(levels, 0, { ...prices, costPrice }, 'costPrice'),
    filled,
  )
  expect(shown(box.prices)).toBe('160.00|25.00|9.5|23.75|20.00|')
})

// The conversion goes from 2 to 20, so the retail price becomes 12.5 × 20 = 250. The member
// discount of 9 was set on the box itself and survives, which makes 225.00 and not 237.50.
test('a discount of its own goes with the new price of a box whose conversion was wrong', () => {
  const { openPrices, typePrices, typeConversion } = newLevelRules(complete)
  const filled = openPrices!([bottle, level('盒', '2')], 1) as NewLevel[]
  const reduced = typePrices(filled, 1, typeDiscount(filled[1].prices, 'member', '9', newGoodsRules), 'memberDiscount')
  const opened = openPrices!(typeConversion(reduced, 1, '20'), 1) as NewLevel[]
  expect(shown(opened[1].prices)).toBe('160.00|250.00|9|225.00|200.00|10.0')
})

test.each(['locked', 'typed'] as const)(
  'a %s deposit follows the conversion, and five levels are the most',
  deposit => {
    const rules = newLevelRules({ ...complete, deposit })
    // The bottle's deposit of 0.5 times 20.
    expect(rules.typeConversion([bottle, level('箱', '')], 1, '20')[1]).toMatchObject({
      specBigQuantity: '20',
      prices: { deposit: '10.0' },
    })
    // The bottle and four more make five levels, so a sixth is refused.
    expect(addRefusal([bottle, ...['包', '盒', '箱', '件'].map(unit => level(unit, '2'))], rules)).toBe(
      '最多能够添加五级单位',
    )
  },
)

// These levels carry no deposits that match their conversions. Locked ones are worked out on
// saving, 0.5 × 10 = 5.0 and then 5.0 × 6 = 30.0.
test('locked deposits are saved by the conversions in force, typed ones as they stand', () => {
  const levels = [bottle, level('盒', '10'), level('箱', '6')]
  const saved = (deposit: NewGoods['deposit']) =>
    withLockedDeposits({ ...complete, deposit, levels }).levels.map(({ prices }) => prices.deposit)
  expect(saved('locked').slice(1)).toEqual(['5.0', '30.0'])
  expect(saved('typed')).toEqual(levels.map(({ prices }) => prices.deposit))
})

/**
 * The defaults are numbers, while the form holds strings.
 */
const config = {
  isLazybones: true,
  specMetering: 10,
  specUnit: '克',
  packageUnit: '个',
  retailPrice: 3,
  memberPrice: 2,
}

test('a change of class clears level 1, and keeps the higher levels and the other packing', () => {
  const start = setLazyConfig({ ...complete, levels: [bottle, level('箱', '20', {})] }, config)
  // 2 / 3 × 10, rounded to one decimal.
  expect(start.levels[0].prices.memberDiscount).toBe('6.7')
  const packing = (form: NewGoods) =>
    [form.specMetering, ...form.levels.map(level => level.packageUnit + level.specBigQuantity)].join()
  const fertiliser = chooseType(start, 4)
  // In class 4 the second level loses its 箱 and 20 but keeps its price of 12.5, as the check of
  // retail prices below shows. Returning to class 1 brings 箱20 back.
  expect(packing(fertiliser)).toBe('10,个1,')
  expect(fertiliser).toMatchObject({ goodsName: '稻安', registerNumber: '', goodsCategoryCode: '' })
  expect(fertiliser.levels.map(level => level.prices.retailPrice)).toEqual(['', '12.5'])
  expect(packing(chooseType(fertiliser, 1))).toBe(',1,箱20')
  // Passes through class 9 with the given unit and returns to class 4: 千克 is kept, 台 is emptied.
  const unitAfterOther = (specUnit: string) => chooseType({ ...chooseType(fertiliser, 9), specUnit }, 4).specUnit
  expect(['千克', '台'].map(unitAfterOther)).toEqual(['千克', ''])
})

/**
 * Has no `goodName`, so an import takes `registerName` as the name of the goods and puts `name`
 * into the form's `registerName`. The picture path holds 'Goods' twice and is cut at the last one.
 */
const record = {
  goodsCodeType: 1,
  registerName: '登记名',
  name: '成分',
  productSType: '杀菌剂',
  specMetering: 5,
  specUnit: 'KG',
  manufacturerID: 'm',
  manufacturerName: '丰茂',
  barCode: '69',
  maxImgUrl: 'http://x/Goods/erp/Goods/a.png',
}

// Class 5 is not among the classes of the form and falls back to 1. In class 4 the type code stays
// empty even though '复合肥' is a known type, because the clerk must confirm it.
test.each<[number, Partial<NewGoods>, string?]>([
  [1, { goodsType: 1, goodsCategoryCode: 'a', registerName: '成分', manufacturerId: 'm', maxImgUrl: 'Goods/a.png' }],
  [2, { goodsType: 2, specMetering: '5', specUnit: '千克' }],
  [3, { goodsType: 3, manufacturerName: '丰茂' }],
  [4, { goodsType: 4, goodsCode: '69', goodsName: '登记名', goodsCategoryCode: '' }, '复合肥'],
  [5, { goodsType: 1 }],
  [9, { goodsType: 9, goodsCategoryName: '杀菌剂' }],
])('an import of class %i', (goodsCodeType, fields, productSType = record.productSType) =>
  expect(withImport(blank, { ...record, goodsCodeType, productSType })).toMatchObject(fields),
)

// The record's unit 箱 is already that of the second level, so the first keeps 瓶. The typed code 77
// wins over the record's 69, but a generated code gives way to it.
test('an import of what was typed leaves the barcode in hand, the prices and what the record does not say', () => {
  const typed = { ...complete, goodsCode: '77', levels: [bottle, level('箱', '20', {})] }
  const { levels, ...form } = withImport(typed, { ...record, unit: '箱', manufacturerName: null })
  expect(form).toMatchObject({ goodsCode: '77', goodsName: '登记名', manufacturerName: '丰茂', specMetering: '5' })
  expect(levels).toEqual(typed.levels)
  expect(withImport({ ...typed, goodsTM: true }, record)).toMatchObject({
    goodsCode: '69',
    goodsTM: false,
  })
})

test('another choice in the goods base keeps the packages with their prices, but for the unit of the first', () => {
  const left = { ...complete, levels: [bottle, level('箱', '20', {})] }
  const packages = (unit: string, goodsCodeType = 1) =>
    withPackagesOf(withImport(blank, { ...record, goodsCodeType, unit }), left).levels
  // With 箱 already used by the higher level, the first unit is left empty so that no unit appears
  // twice. A choice of another class takes over no packages, which leaves the single level of the
  // blank form.
  expect(packages('袋')).toEqual([{ ...bottle, packageUnit: '袋' }, left.levels[1]])
  expect(packages('箱')[0]).toEqual({ ...bottle, packageUnit: '' })
  expect(packages('袋', 4)).toHaveLength(1)
})

// Prices with three decimals are refused on saving, so 0.125 becomes 0.13. No trade price is among
// these defaults, so it stays empty.
test('a default with more decimals than a price may have is rounded, so that the goods can be saved', () => {
  const { levels } = setLazyConfig(blank, { costPrice: 0.125, retailPrice: 3.333, memberPrice: 3 })
  expect(levels[0].prices).toMatchObject({ costPrice: '0.13', retailPrice: '3.33', memberPrice: '3', tradePrice: '' })
})

// The import runs first, so its 5, 千克 and 瓶 stand against the store's 10, 克 and 个. Only the retail
// price was still open.
test('the defaults of the store fill what an import has left empty', () => {
  const { specMetering, specUnit, levels } = setLazyConfig(withImport(blank, { ...record, unit: '瓶' }), config)
  expect([specMetering, specUnit, levels[0].packageUnit, levels[0].prices.retailPrice]).toEqual([
    '5',
    '千克',
    '瓶',
    '3',
  ])
})

// The hit has no bar code, so the scanned one is used, and without a scanned one the former '1'
// must not remain. Unlike an import, this way leaves the unit as 'KG'.
test('the only hit of a scan leaves the scanned barcode, and nothing of the goods before', () => {
  const before = { ...complete, goodsCode: '1', manufacturerId: 'other' }
  const hit = { ...record, barCode: null, productSType: '新类型' }
  const fields = { goodsCode: '77', goodsCategoryCode: '', manufacturerId: '', registerName: '登记名', specUnit: 'KG' }
  expect(withOnlyHit(before, hit, '77')).toMatchObject(fields)
  expect(withOnlyHit(before, hit, '').goodsCode).toBe('')
})

test('what the goods base said of one goods does not pass to the next that is scanned, nor to an unknown one', () => {
  const told = { qrCode: 'label', termProcessingManufacturerName: '代工厂', plantID: 'crop-1', plantName: '水稻' }
  const former = withImport(blank, { ...record, ...told, goodsCodeType: 4 })
  const own = { manufacturerName: '', termProcessingManufacturerName: '', plantName: '', picture: '', maxImgUrl: null }
  expect(withOnlyHit(former, { goodsCodeType: 4, goodName: '尿素' }, '77')).toMatchObject({ ...own, goodsName: '尿素' })
  // The name is the same but the registration differs, which counts as the goods of another maker,
  // so the former details go here as well.
  const namesake = { goodsCodeType: 4, goodName: former.goodsName, registerID: 'other' }
  expect(withOnlyHit(former, namesake, '77')).toMatchObject(own)
  expect(withoutHit(former, '404')).toMatchObject({ ...own, goodsName: '', goodsQrCode: null })
  // Nothing in `complete` came from the goods base, so an unknown scan changes nothing.
  expect(withoutHit(complete, '404')).toEqual(complete)
  // Without a scanned code the label is kept, while the other former details still go.
  expect(withoutHit(former, '')).toMatchObject({ ...own, goodsQrCode: 'label' })
  // The photo was taken by hand on a form that no record had filled, so a hit under another name
  // leaves it.
  const typed = { ...complete, goodsType: 4, picture: 'photo' }
  expect(withOnlyHit(typed, { goodsCodeType: 4, goodName: '尿素' }, '77').picture).toBe('photo')
})
