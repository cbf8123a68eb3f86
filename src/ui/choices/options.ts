import { words } from '../../core/values/words'

/** One of the choices of a `Select` or of `ChoiceButtons`. */
export interface Option {
  value: string
  label: string
}

export const asOptions = (values: string[]): Option[] => values.map(value => ({ value, label: value }))

/** The choices, headed by what is set when it is none of them. */
export const withCurrent = (options: Option[], value: string, label = value): Option[] =>
  !value || options.some(option => option.value === value) ? options : [{ value, label }, ...options]

/** Answers what each of them is called: by his name, and a namesake by a mark such as his phone too. */
export function toldApart<Person>(
  people: Person[],
  tell: (person: Person) => [name?: string | null, mark?: string | null],
): (person: Person) => string {
  const counts = new Map<unknown, number>()
  for (const [name] of people.map(tell)) counts.set(name, (counts.get(name) ?? 0) + 1)
  return person => {
    const [name, mark] = tell(person)
    return mark && counts.get(name) !== 1 ? words`${name}（${mark}）` : words`${name}`
  }
}
