import type { Entry } from '../../core/storage/keyForms'
import { cropKeys } from '../../sale/keys'
import { formulaKeys } from '../keys'
import { type Choices, type Draft, digest, leftForm, openedDraft } from './draft'
import type { FormulaBody } from './records'

/** Where the form and its pickers hand each other what is chosen. */
export const choiceKeys = {
  cropName: cropKeys.cropName.row,
  growStage: cropKeys.growStage.row,
  orderType: formulaKeys.orderType,
  pestName: cropKeys.pestName.row,
  recipeGoods: formulaKeys.recipeGoods,
}

const choices = Object.keys(choiceKeys) as (keyof Choices)[]

export function keepDraft(draft: Draft, formulaId?: string | null, own?: number[]) {
  for (const name of choices) {
    const key: Entry<unknown> = choiceKeys[name]
    if (draft[name]) key.set(draft[name])
    else key.remove()
  }
  formulaKeys.otherThing.set({ ...leftForm(draft, formulaId ?? ''), own })
}

/** The form as it opens, and the `digest` of what it began with before its side trips. */
export function keptDraft(record: FormulaBody): { draft: Draft; own?: number[] } {
  const chosen: Choices = Object.fromEntries(choices.map(name => [name, choiceKeys[name].get()]))
  const left = formulaKeys.otherThing.get()
  const draft = openedDraft(record, chosen, left)
  return { draft, own: left && left.formulaId === (record.id ?? '') ? left.own : [digest(draft)] }
}

export function forgetDraft() {
  for (const key of [...Object.values(choiceKeys), formulaKeys.otherThing]) key.remove()
}

/** A form that was left by the system's back key: its crop would turn up in the note of the next sale. */
export function forgetAbandonedDraft() {
  if (formulaKeys.otherThing.get()) forgetDraft()
}
