import { $record, type Request } from '../../core/servers/server'
import { lostMsg } from '../../core/tell'
import type { FormulaRecord } from './records'

/** An own formula as it is stored. */
export const getFormula = (id: string, loading: Request['loading'] = true) =>
  $record<FormulaRecord>({ url: `/Api/Formula/GetById?id=${encodeURIComponent(id)}`, loading, lostMsg })
