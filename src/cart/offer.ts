/** What a picker offers when all its rows are in memory: every package level of every goods, and what was found among them. */
import type { GoodsFilter } from '../goods/list/filters'
import { shownRows, swapShown } from '../goods/packageRows'
import type { StockLine } from '../stock/records'

interface Level {
  id: string
  baseGoodsId: string
  show: boolean
}

export interface Offer<Row> {
  rows: Row[]
  /** What a search or filter has found among them, while one is in force; levels that aren't shown too. */
  hits?: Row[]
}

type RowOf<State extends Offer<unknown>> = State['rows'][number]

/** The rows of the list: each goods at one of its levels, unless a search has found only others. */
export const listedRows = <Row extends Level>({ rows, hits }: Offer<Row>): Row[] => shownRows(hits ?? rows)

/** The row that a scan leaves no doubt about, shown or not. */
export const onlyHit = <Row>({ hits }: Offer<Row>): Row | undefined => (hits?.length === 1 ? hits[0] : undefined)

export const withRows = <State extends Offer<unknown>>(
  state: State,
  change: (rows: RowOf<State>[]) => RowOf<State>[],
): State => ({ ...state, rows: change(state.rows), hits: state.hits && change(state.hits) })

/** Lists a goods at another package level: in the former one's place or at its own, and in the search in force too. */
export function packageChosen<State extends Offer<Level>>(
  state: State,
  listedId: string,
  chosenId: string,
  tradePlaces = true,
): State {
  const chosen = state.rows.find(row => row.id === chosenId)
  if (!chosen || listedId === chosenId) return state
  const hits = state.hits?.some(row => row.id === chosenId) ? state.hits : state.hits?.concat(chosen)
  return withRows({ ...state, hits }, rows => swapShown(rows, listedId, chosenId, { tradePlaces }))
}

/** Prices changed in the cart show in the list too, and stay there when the line goes. Other rows stay the same objects. */
export function takePrices<Row extends { id: string }>(rows: Row[], cart: Row[], prices: (keyof Row)[]): Row[] {
  if (cart.length === 0) return rows
  const lines = new Map(cart.map(line => [line.id, line]))
  return rows.map(row => {
    const line = lines.get(row.id)
    if (!line || prices.every(price => line[price] === row[price])) return row
    return { ...row, ...Object.fromEntries(prices.map(price => [price, line[price]])) }
  })
}

type Text = string | null | undefined
type Coded = { [Name in 'firstLetter' | 'goodsCode' | 'goodsQrCode' | 'goodsGuidCode' | 'goodsClassLabel']?: Text }

/** Where a kind of row has its name and its detail type; the servers' lists differ in these two. */
export interface Naming<Row> {
  name(row: Row): Text
  detailType(row: Row): Text
}

export const stockNaming: Naming<StockLine> = { name: row => row.goodsName, detailType: row => row.goodsCategoryName }

/** A text goes before the choices of the filter panel; without either there is no search. */
export function findRows<Row extends Coded>(
  rows: Row[],
  { text, filter }: { text: string; filter?: GoodsFilter },
  naming: Naming<NoInfer<Row>>,
): Row[] | undefined {
  if (text.trim()) {
    // A pattern reads the fields as they are: no index to build at the load, no copies in small letters at each key.
    const wanted = new RegExp(text.replace(/[\\^$.*+?()[\]{}|]/g, '\\$&'), 'i')
    const has = (field: Text) => !!field && wanted.test(field)
    return rows.filter(
      row =>
        has(naming.name(row)) ||
        has(row.firstLetter) ||
        has(row.goodsCode) ||
        has(row.goodsQrCode) ||
        has(row.goodsGuidCode),
    )
  }
  if (!filter?.detailType && !filter?.tag) return undefined
  const { detailType, tag } = filter
  return rows.filter(
    row => (!detailType || naming.detailType(row) === detailType.label) && (!tag || row.goodsClassLabel === tag),
  )
}
