/** For declaring a server's records, of which any field may be null or missing. */
export type Nullable<Fields> = { [Name in keyof Fields]?: Fields[Name] | null }
export type Texts<Name extends string> = Nullable<Record<Name, string>>
export type Figures<Name extends string> = Nullable<Record<Name, number>>

/** The named fields of a record and no more. */
export const only = <Row, Name extends keyof Row>(record: Row, ...names: Name[]) =>
  Object.fromEntries(names.map(name => [name, record[name]])) as Pick<Row, Name>

/** Each value once, where it first stood. */
export const distinct = <Value>(values: Value[]) => [...new Set(values)]
