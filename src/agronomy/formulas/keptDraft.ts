import type { Entry } from '../../core/keyForms'
import { formulaKeys } from '../keys'
import { type Choices, type Draft, leftForm, openedDraft } from './draft'
import type { FormulaBody } from './records'

const choices = ['cropName', 'growStage', 'orderType', 'pestName', 'recipeGoods'] as const

export function keepDraft(draft: Draft, formulaId?: string | null) {
  for (const name of choices) {
    const key: Entry<unknown> = formulaKeys[name]
    if (draft[name]) key.set(draft[name])
    else key.remove()
  }
  formulaKeys.otherThing.set(leftForm(draft, formulaId ?? ''))
}

export function keptDraft(record: FormulaBody): Draft {
  const chosen: Choices = Object.fromEntries(choices.map(name => [name, formulaKeys[name].get()]))
  return openedDraft(record, chosen, formulaKeys.otherThing.get())
}

export function forgetDraft() {
  for (const key of Object.values(formulaKeys)) key.remove()
}
