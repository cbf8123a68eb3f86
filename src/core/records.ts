/** For declaring a server's records, of which any field may be null or missing. */
export type Nullable<Fields> = { [Name in keyof Fields]?: Fields[Name] | null }
export type Texts<Name extends string> = Nullable<Record<Name, string>>
export type Figures<Name extends string> = Nullable<Record<Name, number>>
