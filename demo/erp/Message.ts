import { type Action, ok, page } from '../erp'
import { bannedPesticides, restrictedPesticides } from '../ledger/listedPesticides'

export const NotReadMsgCount: Action = () => ok(null, { totalCount: 0 })

export const GetLimit: Action = ({ body }) => {
  const listed = body.isLimit === 'true' ? restrictedPesticides : bannedPesticides
  const wanted = String(body.search ?? '').toLowerCase()
  return page(
    listed.filter(row => `${row.goodsName} ${row.goodsNameEng}`.includes(wanted)),
    body,
  )
}
