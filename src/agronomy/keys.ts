import { chosenLines, json, list, perSession, record, text } from '../core/storage/keyForms'
import type { Circumstances } from './diagnosis/contribution'
import type { Recognition, RecognizableCrop } from './diagnosis/records'
import type { Choices, LeftForm } from './formulas/draft'
import type { FormulaGoodsLine, FormulaListRow } from './formulas/records'

/**
 * The draft of a dosing formula, kept while its form is left for a picker. The library removes it before it opens
 * a form, the form when it is saved or left. Its crop, stage and pest are the rows of `cropKeys`.
 */
export const formulaKeys = perSession({
  orderType: record<Required<Choices>['orderType']>('type'),
  recipeGoods: chosenLines<FormulaGoodsLine>('goodsName'),
  otherThing: record<LeftForm>('formulaId', 'orderName', 'drug', 'useDrug', 'intraduce'),
})

export const diagnosisKeys = perSession({
  /** The own and the shared formulas that its solution found. */
  storeDoc: list<FormulaListRow>('formula'),
  commonDoc: list<FormulaListRow>('formula'),
  /** Crop and pest as it opens the library, which removes them. */
  searchWhereAnd: json<string[]>(Array.isArray),
  /** Of a contributed photo while its form is left for a picker: the soil, and all else but crop and pest. */
  landStorage: record<{ name: string; id: string }>('id'),
  photoCircumstances: record<Circumstances>('takePicMonth'),
})

/** Photo recognition from page to page; the way out removes all three. */
export const recognitionKeys = perSession({
  cropType: record<RecognizableCrop>('cropEnName'),
  /** The photo as a data address. */
  imgUrl: text,
  distinguishResult: json<Recognition>(value => typeof value === 'object' && value !== null),
})
