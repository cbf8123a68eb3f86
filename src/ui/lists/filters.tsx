import type { ReactNode } from 'react'
import { ChoiceButtons } from '../choices/ChoiceButtons'
import type { Option } from '../choices/options'
import { pickOption } from '../choices/pickOption'
import { Switch } from '../choices/Tick'
import { PickButton, Select, type TextField } from '../forms/Field'
import { NumberInput } from '../forms/NumberInput'
import { TextInput } from '../forms/TextInput'

/** A row of the filter panel. */
export interface Filter<Query> {
  label: string
  /** Takes the whole width of the panel. */
  wide?: boolean
  control(draft: Query, choose: (change: Partial<Query>) => void): ReactNode
  /** What the bar says of it; nothing while it narrows nothing. */
  inForce(query: Query): string | undefined
}

/** One of some values for a field of the query; the empty value narrows nothing. */
interface Choice<Query> {
  label: string
  field: TextField<Query>
  options: Option[]
  /** Stands before the choice in the bar, where that alone would not tell what it is: "仓库". */
  noun?: string
  /** What another choice here undoes. */
  clears?: Partial<Query>
}

function choiceFilter<Query>(
  { label, field, options, noun, clears }: Choice<Query>,
  draw: (props: { options: Option[]; value: string; onChange(value: string): void }) => ReactNode,
): Filter<Query> {
  return {
    label,
    control: (draft, choose) =>
      draw({
        options,
        value: draft[field] as string,
        onChange: value => choose({ ...clears, [field]: value } as Partial<Query>),
      }),
    inForce(query) {
      const chosen = options.find(({ value }) => value !== '' && value === query[field])
      return chosen && (noun ? `${noun}：${chosen.label}` : chosen.label)
    },
  }
}

/** A few choices, all in sight. */
export const buttonsFilter = <Query,>(choice: Choice<Query>): Filter<Query> => ({
  ...choiceFilter(choice, props => <ChoiceButtons aria-label={choice.label} {...props} />),
  wide: true,
})

/** From so many choices on, one is looked for. */
const MANY = 20

export const selectFilter = <Query,>(choice: Choice<Query> & { placeholder?: string }): Filter<Query> =>
  choiceFilter(choice, ({ options, value, onChange }) => {
    const select = { 'aria-label': choice.label, placeholder: choice.placeholder }
    if (options.length < MANY) return <Select {...select} {...{ options, value, onChange }} />
    async function pick() {
      const chosen = await pickOption(choice.label, options, ({ label }) => label)
      if (chosen) onChange(chosen.value)
    }
    return <PickButton {...select} text={options.find(option => option.value === value)?.label} onClick={pick} />
  })

/** A typed text; `noun` stands before it in the bar, and in the empty field unless that has words of its own. */
export const textFilter = <Query,>({
  label,
  field,
  noun,
  placeholder = noun,
}: {
  label: string
  field: TextField<Query>
  noun: string
  placeholder?: string
}): Filter<Query> => ({
  label,
  control: (draft, choose) => (
    <TextInput
      placeholder={placeholder}
      value={draft[field] as string}
      onChange={typed => choose({ [field]: typed } as Partial<Query>)}
    />
  ),
  inForce: query => (query[field] ? `${noun}：${query[field]}` : undefined),
})

interface Range<Query> {
  label: string
  /** What the bar calls it. */
  noun: string
  least: TextField<Query>
  most: TextField<Query>
  placeholders: [least: string, most: string]
}

/** The least and the most of a number. */
export function numberRange<Query>({ label, noun, least, most, placeholders }: Range<Query>): Filter<Query> {
  const textOf = (query: Query, field: TextField<Query>) => query[field] as string
  return {
    label,
    wide: true,
    control: (draft, choose) => (
      <div className="field-pair">
        {[least, most].map((field, place) => (
          <NumberInput
            key={place}
            placeholder={placeholders[place]}
            value={textOf(draft, field)}
            onChange={typed => choose({ [field]: typed } as Partial<Query>)}
          />
        ))}
      </div>
    ),
    inForce(query) {
      const bounds = [textOf(query, least), textOf(query, most)]
      return bounds.some(Boolean) ? `${noun}：${bounds.map(bound => bound || '不限').join(' - ')}` : undefined
    },
  }
}

/** Narrows the list while it is on; the bar then says `noun`. */
export const switchFilter = <Query,>(label: string, field: keyof Query, noun: string): Filter<Query> => ({
  label,
  control: (draft, choose) => (
    <Switch
      aria-label={label}
      checked={Boolean(draft[field])}
      onChange={on => choose({ [field]: on } as Partial<Query>)}
    />
  ),
  inForce: query => (query[field] ? noun : undefined),
})
