import { anyRecord, list, perSession, record } from '../core/keyForms'
import type { FormulaGoodsLine } from './formulas/records'

/**
 * The draft of a dosing formula, kept while its form is left for a picker. The library removes it before it opens
 * a form, the form when it is saved or left. The first three names serve other flows too, in other shapes.
 */
export const formulaKeys = perSession({
  cropName: record<{ cropName: string; classificationId: string }>('cropName', 'classificationId'),
  growStage: record<{ growStage: string; id?: string | null }>('growStage'),
  pestName: record<{ pestName: string; type?: string | null; id?: string | null }>('pestName'),
  /** The formula's type: its code and its label. */
  orderType: record<{ value: number | string; type: string }>('type'),
  recipeGoods: list<FormulaGoodsLine>('goodsName'),
  /** What was typed: water, precautions, introduction and name. */
  otherThing: anyRecord<Partial<Record<'drug' | 'useDrug' | 'intraduce' | 'orderName', string>>>(),
})
