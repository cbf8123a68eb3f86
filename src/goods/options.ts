export interface Option {
  value: string
  label: string
}

export const asOptions = (values: string[]): Option[] => values.map(value => ({ value, label: value }))

/** The choices, and first what is set although it is none of them. */
export const withCurrent = (options: Option[], value: string, label = value): Option[] =>
  !value || options.some(option => option.value === value) ? options : [{ value, label }, ...options]
