/** For declaring a server's records, of which any field may be null or missing. */
export type Nullable<Fields> = { [Name in keyof Fields]?: Fields[Name] | null }
export type Texts<Name extends string> = Nullable<Record<Name, string>>
export type Figures<Name extends string> = Nullable<Record<Name, number>>

/** The named fields of a record and no more. */
export const only = <Row, Name extends keyof Row>(record: Row, ...names: Name[]) =>
  Object.fromEntries(names.map(name => [name, record[name]])) as Pick<Row, Name>

/** Each value once, where it first stood. */
export const distinct = <Value>(values: Value[]) => [...new Set(values)]

/** The record that stands for a held one by now; the held one itself where it is gone. */
export const newestOf = <Row extends { id?: unknown }>(rows: Row[], held: Row): Row =>
  rows.find(({ id }) => id === held.id) ?? held
