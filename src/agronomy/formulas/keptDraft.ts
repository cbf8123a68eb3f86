import type { Entry } from '../../core/storage/keyForms'
import { cropKeys } from '../../sale/keys'
import { formulaKeys } from '../keys'
import { type Choices, type Draft, leftForm, openedDraft } from './draft'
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

export function keepDraft(draft: Draft, formulaId?: string | null) {
  for (const name of choices) {
    const key: Entry<unknown> = choiceKeys[name]
    if (draft[name]) key.set(draft[name])
    else key.remove()
  }
  formulaKeys.otherThing.set(leftForm(draft, formulaId ?? ''))
}

export function keptDraft(record: FormulaBody): Draft {
  const chosen: Choices = Object.fromEntries(choices.map(name => [name, choiceKeys[name].get()]))
  return openedDraft(record, chosen, formulaKeys.otherThing.get())
}

export function forgetDraft() {
  for (const key of [...Object.values(choiceKeys), formulaKeys.otherThing]) key.remove()
}

/** A form that was left by the system's back key: its crop would turn up in the note of the next sale. */
export function forgetAbandonedDraft() {
  if (formulaKeys.otherThing.get()) forgetDraft()
}
