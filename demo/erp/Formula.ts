/*
 * Manages the formulas a store holds, its own and the collected ones, and shows those that other
 * stores share. The list actions choose their formulas with held or othersShared and leave paging
 * to formulaPage. Sharing makes no second record: the own formula gets a sharedDistance and a
 * commonFormulaId, and that public id is what collecting goes by.
 */
import type { FormulaBody } from '../../src/agronomy/formulas/records'
import { type Action, type ErpCall, ok, only, page } from '../erp'
import { cropCategories, cropNamed, crops, pestTypes } from '../ledger/crops'
import {
  addFormula,
  changeFormula,
  collectFormula,
  type Formula,
  heldFormula,
  ownFormula,
  publicFormula,
  publicFormulas,
} from '../ledger/formulas'
import { formulaPage, formulaRecord } from './answers/formulas'

export const GetCropByName: Action = ({ body }) =>
  page(
    crops.filter(crop => crop.nameCn.includes(body.cropName ?? '')).map(crop => only(crop, 'id', 'nameCn')),
    body,
  )

export const GetGrowthPhaseTypeWithImage: Action = ({ query }) => ok(cropNamed(query.get('CropName'))?.stages)

/**
 * Name and type narrow the list only when given, as every name includes the empty text. An unknown
 * crop leaves the answer without a list.
 */
export const getPestByName: Action = ({ body: { crop, pestName, pestType } }) =>
  ok(
    cropNamed(crop)?.pests.filter(
      pest => pest.pestDistinct.includes(pestName ?? '') && (!pestType || pest.type === pestType),
    ),
  )

/**
 * The value is the position in pestTypes plus one. GetStatisticsCount counts diseases, pests and
 * weeds by the fixed types 1, 2 and 3, so a new order in pestTypes would break the match.
 */
export const GetFormulaType: Action = () => ok(pestTypes.map((label, index) => ({ value: index + 1, label })))

export const GetCategoryType: Action = ({ query }) =>
  ok(crops.find(({ id }) => id === query.get('ClassifyId'))?.category)

const held = ({ world, user }: ErpCall, kind: Formula['kind']) =>
  world.formulas.filter(formula => formula.storeId === user.storeId && formula.kind === kind)

const othersShared = ({ world, user }: ErpCall) =>
  publicFormulas(world, user).filter(({ storeId }) => storeId !== user.storeId)

export const MyFormulaList: Action = call => formulaPage(call, held(call, 'own'))

export const MyCollectFormulaList: Action = call => formulaPage(call, held(call, 'collected'))

/**
 * A formula counts as shared while its sharedDistance is set and not 0; CancelShear takes it off
 * this list.
 */
export const MySharedFormulaList: Action = call =>
  formulaPage(
    call,
    held(call, 'own').filter(formula => formula.sharedDistance),
  )

export const OtherSharedFormulaList: Action = call => formulaPage(call, othersShared(call))

/** Its rows are the public copies themselves. */
export const CommonRecommend: Action = call =>
  formulaPage(
    { ...call, body: { ...call.body, searchWhereAnd: [call.body.cropName, call.body.pestName] } },
    othersShared(call).map(formula => ({ ...formula, id: formula.commonFormulaId! })),
  )

export const GetStatisticsCount: Action = call => {
  // Collected formulas are left out of all the numbers below.
  const own = held(call, 'own')
  // Counts distinct pest names among the own formulas of one type. flatMap spreads a list of names
  // and drops other types through the empty array: formulas against A and B, and against B alone,
  // give 2.
  const pestCount = (type: number) =>
    new Set(own.flatMap(formula => (formula.formulaType === type ? formula.pestName : []))).size
  return ok({
    formulaCount: own.length,
    cropCount: new Set(own.map(formula => formula.cropName)).size,
    diseaseCount: pestCount(1),
    pestCount: pestCount(2),
    weedCount: pestCount(3),
    categoryCountList: [{ value: '', label: '全部' }, ...cropCategories].map(({ value, label }) => ({
      categoryId: value,
      categoryName: label,
      nCount: own.filter(formula => !value || formula.categoryId === value).length,
    })),
  })
}

export const GetById: Action = ({ world, user, query }) =>
  ok(formulaRecord(world, heldFormula(world, user, query.get('id'))))

export const GetPublicById: Action = ({ world, user, query }) => {
  const formula = publicFormula(world, user, query.get('id'))
  return ok(formulaRecord(world, formula, formula.commonFormulaId))
}

export const Add: Action<FormulaBody> = ({ world, user, body }) => ok(addFormula(world, user, body))

export const Modify: Action<FormulaBody> = ({ world, user, body }) => ok(changeFormula(world, user, body).id)

export const Delete: Action = ({ world, user, query }) => {
  const deleted = heldFormula(world, user, query.get('id'))
  // The comparison is by identity, so exactly the record that heldFormula returned goes.
  world.formulas = world.formulas.filter(formula => formula !== deleted)
  return ok()
}

export const Shear: Action = ({ world, user, body }) => {
  const formula = ownFormula(world, user, body.storeFormulaId)
  // Derived from the formula's own id, so sharing again yields the same public id and only changes
  // the distance: id 12 becomes public-12 each time.
  formula.commonFormulaId = `public-${formula.id}`
  formula.sharedDistance = Number(body.sharedDistance)
  return ok()
}

export const CancelShear: Action = ({ world, user, body }) => {
  // commonFormulaId stays set, so its presence does not mean that the formula is shared now.
  ownFormula(world, user, body.storeFormulaId).sharedDistance = undefined
  return ok()
}

export const CollectionFormula: Action = ({ world, user, query }) =>
  ok(collectFormula(world, user, query.get('CommonFormulaId')))
