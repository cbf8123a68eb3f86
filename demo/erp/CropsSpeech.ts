import { type Action, ok } from '../erp'
import { pestSummary, pestsNamed } from '../ledger/pestLore'

/** A recording of the demo host says in its address what was spoken. */
export const Seach: Action = ({ body }) => {
  const spoken = new URLSearchParams(body.url.split('?')[1]).get('spoken') ?? ''
  const rows = pestsNamed(spoken).map(pestSummary)
  const data = rows.map(row => ({ id: row.Id, pest: row.Pest, type: row.Type, defaultImg: row.DefaultImg }))
  return ok({ data }, { dataExtend: spoken })
}
