import { useState } from 'react'
import { memberKeys } from '../../members/keys'
import type { DocumentFilterRecord } from '../../members/records'
import { PickButton, type TextField } from '../../ui/forms/Field'
import type { Filter } from '../../ui/lists/filters'
import { useLeftChoices } from './useLeftChoices'

interface Options<Query> {
  label: string
  /** The field of the picked record that names him, and the field of the query that takes the name. */
  name: 'memberName' | 'supplierName'
  field: TextField<Query>
  /** The field that takes his id, where the list has one: it narrows whatever name is searched for. */
  idField?: TextField<Query>
  openPicker(draft: Query): void
  /** The list was opened for one partner, and whoever was picked elsewhere is none of its business. */
  isFixed?: boolean
}

export interface PickedPartner<Query> {
  picked?: DocumentFilterRecord
  /** What else the panel showed before the picker was opened. */
  choices?: Partial<Query>
  /** His row of the panel. */
  filter?: Filter<Query>
  /** What "查 询" puts in force. */
  confirmed?: Partial<Query>
  forget(): void
}

/** The member or supplier whom a picker page has left for the filter of a list. */
export function usePickedPartner<Query>({
  label,
  name,
  field,
  idField,
  openPicker,
  isFixed,
}: Options<Query>): PickedPartner<Query> {
  const [picked, setPicked] = useState(isFixed ? undefined : memberKeys.xuanzehuiyuan.get)
  // His id stays in force after a reset, until the list is asked again.
  const [nameOfId] = useState(picked?.[name])
  const { choices, leave } = useLeftChoices<Query>()

  function leaveFor(draft: Query) {
    leave({ ...draft, [field]: undefined, ...(idField && { [idField]: undefined }) })
    openPicker(draft)
  }
  const filter: Filter<Query> = {
    label,
    control: draft => (
      <PickButton aria-label={label} text={picked?.[name]} placeholder="请选择" onClick={() => leaveFor(draft)} />
    ),
    inForce(query) {
      const names = new Set([idField && query[idField] && nameOfId, query[field]])
      return [...names].filter(Boolean).join('、') || undefined
    },
  }
  return {
    picked,
    choices,
    filter: isFixed ? undefined : filter,
    confirmed: picked && ({ [field]: picked[name] ?? '' } as Partial<Query>),
    forget() {
      memberKeys.xuanzehuiyuan.remove()
      setPicked(undefined)
    },
  }
}
