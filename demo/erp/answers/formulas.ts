/** The shapes in which formulas are listed and shown. */
import type { FormulaListRow, FormulaRecord } from '../../../src/agronomy/formulas/records'
import { type ErpCall, only, page } from '../../erp'
import { type Formula, followsFormula } from '../../ledger/formulas'
import type { World } from '../../ledger/world'

const description = (formula: Formula) => ({
  ...only(formula, 'id', 'formulaName', 'cropId', 'cropName', 'categoryId', 'categoryName', 'formulaType'),
  ...only(formula, 'growthPhaseId', 'growthPhaseName', 'pestId', 'pestName'),
})

const goodsLines = (world: World, formula: Formula) =>
  formula.goods.map(line => {
    // The goods may no longer exist. The defaults below then fill in the measure and units, so a
    // line reads 100 毫升 per 瓶, and it counts as not for sale because its state is not 1.
    const goods = world.goods.find(({ id }) => id === line.goodsId)
    const { specMetering = 100, specUnit = '毫升', packageUnit = '瓶' } = goods ?? {}
    return { ...line, specMetering, specUnit, packageUnit, isCanSale: goods?.state === 1 }
  })

/** `id` is the one that it was asked by. */
export function formulaRecord(world: World, formula: Formula, id = formula.id): FormulaRecord {
  // Only the name of the goods id changes here, from goodsId to storeGoodsId.
  const formulaGoodsList = goodsLines(world, formula).map(({ goodsId, ...line }) => ({
    ...line,
    storeGoodsId: goodsId,
  }))
  // The id comes after the spread description so that it replaces the formula's own, and the
  // orders are counted by that same id. One goods that is not for sale makes allowOrder false,
  // while a formula without goods passes, as every() is true of an empty list.
  return {
    ...description(formula),
    ...only(
      formula,
      'dosage',
      'description',
      'introduction',
      'createName',
      'createTimeStr',
      'storeName',
      'storeAddress',
    ),
    id,
    formulaImageList: formula.imgUrl ? [{ imgUrl: formula.imgUrl, isDefault: true, sort: 0 }] : [],
    formulaGoodsList,
    allowOrder: formulaGoodsList.every(line => line.isCanSale),
    orderCount: world.documents.filter(sale => sale.state === 'done' && followsFormula(world, sale, id)).length,
  }
}

/** A page of those that fit the body: any text of `searchWhereOr`, and every one of `searchWhereAnd`. */
export function formulaPage({ world, body }: Pick<ErpCall, 'world' | 'body'>, formulas: Formula[]) {
  const found = formulas.filter(formula => {
    // The three names are searched as one text, so the terms of searchWhereAnd may be spread over
    // them, one in the crop and another in the pest. An absent searchWhereOr turns into one empty
    // text that fits every formula, since some() would find nothing in an empty list.
    const has = (text: string) => `${formula.formulaName} ${formula.cropName} ${formula.pestName}`.includes(text)
    return (
      (body.searchWhereOr ?? ['']).some(has) &&
      (body.searchWhereAnd ?? []).every(has) &&
      (!body.categoryId || formula.categoryId === body.categoryId) &&
      (!body.formulaType || formula.formulaType === Number(body.formulaType))
    )
  })
  const rows = found.map(
    (formula): FormulaListRow => ({
      formula: { ...description(formula), ...only(formula, 'commonFormulaId', 'imgUrl') },
      goodsList: goodsLines(world, formula).map(({ isCanSale: _, ...line }) => line),
    }),
  )
  return page(rows, body)
}
