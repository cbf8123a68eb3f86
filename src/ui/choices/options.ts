/** One of the choices of a `Select` or of `ChoiceButtons`. */
export interface Option {
  value: string
  label: string
}

export const asOptions = (values: string[]): Option[] => values.map(value => ({ value, label: value }))

/** The choices, headed by what is set when it is none of them. */
export const withCurrent = (options: Option[], value: string, label = value): Option[] =>
  !value || options.some(option => option.value === value) ? options : [{ value, label }, ...options]
