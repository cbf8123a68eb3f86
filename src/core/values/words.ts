/** A text with fields of a record in it: words`${name} ${unit}`. An empty field shows as nothing, where a plain template prints "null". */
export const words = (parts: TemplateStringsArray, ...fields: unknown[]): string =>
  parts.reduce((text, part, index) => `${text}${fields[index - 1] ?? ''}${part}`)

/** A field of a record as a form holds it. */
export const text = (field?: string | number | null) => String(field ?? '')

export const yesNo = (flag: unknown) => (flag ? '是' : '否')
