/** A formula while it is written: what it begins as, what a visit to a picker changes, and what is sent. */

import type { Check } from '../../core/input/checks'
import { digestOf } from '../../core/servers/doubtRules'
import { pictureName } from '../../core/servers/pictureNames'
import { toMoney } from '../../core/values/money'
import { words } from '../../core/values/words'
import { packageText } from '../../goods/packageText'
import type { FormulaBody, FormulaGoodsLine, FormulaRecord } from './records'

export interface Choices {
  cropName?: { cropName: string; classificationId: string }
  growStage?: { growStage: string; id?: string | null }
  /** The formula's type: its code and its label. */
  orderType?: { value: FormulaBody['formulaType']; type: string }
  pestName?: { pestName: string; type?: string | null; id?: string | null }
  recipeGoods?: FormulaGoodsLine[]
}

/** What the form itself takes: water, precautions, introduction, name and a picture. */
interface OwnFields extends Record<'drug' | 'useDrug' | 'intraduce' | 'orderName', string> {
  /** Where it is shown, and the name that it is saved by. */
  picture?: { address: string; name: string }
}

export interface Draft extends Choices, OwnFields {}

/** What the form notes beside its choices when it is left for a picker. */
export interface LeftForm extends OwnFields {
  /** Empty for a new formula. */
  formulaId: string
  /** See `core/servers/replaceStored.ts`. */
  own?: number[]
  defaultName: string
  type?: string
}

export interface Category {
  value?: string | null
  label?: string | null
}

const typeLabel = (type: FormulaBody['formulaType']) => ['病害', '虫害'][Number(type) - 1] ?? '草害'

const defaultName = ({ cropName, pestName }: Choices) =>
  cropName && pestName ? `${cropName.cropName}/${pestName.pestName}治疗方案` : ''

export function draftOf(record: FormulaBody): Draft {
  const { cropName, growthPhaseName, pestName, formulaType } = record
  const address = record.formulaImageList?.[0]?.imgUrl
  return {
    cropName: cropName ? { cropName, classificationId: record.cropId ?? '' } : undefined,
    growStage: growthPhaseName ? { growStage: growthPhaseName, id: record.growthPhaseId } : undefined,
    orderType: record.id ? { value: formulaType, type: typeLabel(formulaType) } : undefined,
    pestName: pestName ? { pestName, id: record.pestId } : undefined,
    recipeGoods: record.formulaGoodsList ?? [],
    drug: record.dosage ?? '',
    useDrug: record.description ?? '',
    intraduce: record.introduction ?? '',
    orderName: record.formulaName ?? '',
    picture: address ? { address, name: address } : undefined,
  }
}

/** Tells whether two say the same. Of their goods only what a library row and a record tell alike. */
export const digest = ({ recipeGoods = [], ...draft }: Draft) =>
  digestOf([draft, recipeGoods.map(({ goodsName, quantity }) => words`${goodsName}×${toMoney(quantity)}`).sort()])

export function leftForm(draft: Draft, formulaId = ''): LeftForm {
  const { drug, useDrug, intraduce, orderName, picture } = draft
  return {
    drug,
    useDrug,
    intraduce,
    orderName,
    picture,
    formulaId,
    defaultName: defaultName(draft),
    type: draft.orderType?.type,
  }
}

/**
 * The form as it opens. What another formula left is not heeded. Back from a picker, another crop or pest gives it
 * the default name, and the pest goes with its type.
 */
export function openedDraft(record: FormulaBody, choices: Choices, left?: LeftForm): Draft {
  const stored = draftOf(record)
  if (!left) return record.id && choices.recipeGoods ? { ...stored, recipeGoods: choices.recipeGoods } : stored
  if (left.formulaId !== (record.id ?? '')) return stored
  const losesPest = choices.orderType?.type !== left.type
  const chosen = { ...choices, pestName: losesPest ? undefined : choices.pestName }
  const { drug, useDrug, intraduce, picture } = left
  const orderName = defaultName(chosen) === left.defaultName ? left.orderName : defaultName(chosen)
  return { ...chosen, drug, useDrug, intraduce, orderName, picture }
}

/** What must be chosen before a picker has anything to list. */
export const pickerChecks: Record<string, Check<Choices>[]> = {
  growStage: [[draft => !draft.cropName, '请选择主要作物！']],
  pest: [
    [draft => !draft.growStage, '请选择生长阶段！'],
    [draft => !draft.orderType, '请选择配方类型！'],
  ],
}

export const formulaChecks: Check<Draft>[] = [
  [draft => !draft.cropName, '请选择主要作物'],
  [draft => !draft.growStage, '请选择生长阶段'],
  [draft => !draft.orderType, '请选择配方类型'],
  [draft => !draft.pestName, '请选择病/虫/草害'],
  [draft => !draft.orderName, '请填写配方名称'],
  [draft => !draft.recipeGoods?.length, '请选择用药组合'],
  [draft => !draft.drug, '请填写兑水量'],
  [draft => !draft.useDrug, '请填写施药注意事项'],
  [draft => !draft.intraduce, '请填写配方介绍'],
]

export const formulaBody = (draft: Draft, category: Category, id?: FormulaRecord['id'] | null): FormulaBody => ({
  id,
  formulaName: draft.orderName,
  cropId: draft.cropName?.classificationId,
  cropName: draft.cropName?.cropName,
  categoryId: category.value ?? '',
  categoryName: category.label ?? '',
  growthPhaseId: draft.growStage?.id,
  growthPhaseName: draft.growStage?.growStage,
  formulaType: draft.orderType?.value,
  pestId: draft.pestName?.id,
  pestName: draft.pestName?.pestName,
  dosage: draft.drug,
  description: draft.useDrug,
  introduction: draft.intraduce,
  formulaImageList: draft.picture && [{ imgUrl: pictureName(draft.picture.name), isDefault: true, sort: 0 }],
  formulaGoodsList: draft.recipeGoods,
})

/** The goods of a library row as the form holds them. */
export const editedLines = (goods: FormulaGoodsLine[]): FormulaGoodsLine[] =>
  goods.map(line => ({ ...line, specPackage: packageText(line), storeGoodsId: line.goodsId }))

/** The rows of the goods list that have a quantity, in its order. */
export const pickedLines = (rows: FormulaGoodsLine[]): FormulaGoodsLine[] =>
  rows.filter(row => row.quantity).map(row => ({ ...row, storeGoodsId: row.goodsId, publicGoodsId: row.commonGoodsId }))
