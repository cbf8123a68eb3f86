/*
 * Builds the filters for a list of pesticides: a range of registration dates and two choices of
 * several values. Each draws its control from a draft query, hands changed fields to `choose`, and
 * words what is in force.
 */
import { TickButtons } from '../../ui/choices/ChoiceButtons'
import { DateRange } from '../../ui/choices/DateRange'
import { asOptions } from '../../ui/choices/options'
import type { Filter } from '../../ui/lists/filters'
import type { InputQuery } from './forms'

/**
 * Covers each field that the filters below set, so a new filter needs its field here.
 */
export const unfiltered = { starttime: '', endtime: '', pesticide_category: '', formulation: '' }

const daysOf = ({ starttime = '', endtime = '' }: InputQuery) => ({ from: String(starttime), to: String(endtime) })

const registered: Filter<InputQuery> = {
  label: '登记时间',
  wide: true,
  control: (draft, choose) => (
    <DateRange
      inAnyOrder
      earliest="1900-01-01"
      value={daysOf(draft)}
      onChange={({ from, to }) => choose({ starttime: from, endtime: to })}
    />
  ),
  // One end is enough: a start of 2020-01-01 alone reads '2020-01-01~'.
  inForce(query) {
    const { from, to } = daysOf(query)
    return from || to ? `${from}~${to}` : undefined
  },
}

function anyOf(label: string, field: string, choices: string[]): Filter<InputQuery> {
  // A choice not made is an empty text in the query, not a list, and counts as nothing ticked.
  const chosenIn = ({ [field]: chosen }: InputQuery) => (Array.isArray(chosen) ? chosen : [])
  return {
    label,
    wide: true,
    control: (draft, choose) => (
      <TickButtons
        aria-label={label}
        options={asOptions(choices)}
        value={chosenIn(draft)}
        onChange={chosen => choose({ [field]: chosen })}
      />
    ),
    // An empty list joins to an empty text, which becomes undefined, as in `registered`.
    inForce: query => chosenIn(query).join(',') || undefined,
  }
}

export const pesticideFilters = (categories: string[], formulations: string[]) => [
  registered,
  anyOf('类型', 'pesticide_category', categories),
  anyOf('剂型', 'formulation', formulations),
]
