import { useEffect } from 'react'
import { decimal, ToQuit } from '../../core/values/money'
import { recyclingKeys } from '../keys'
import { OrderList } from '../orders/OrderList'
import { filmUnit, getUnit } from '../unit/profiles'

/** The film that a unit has handed out. */
export default function FilmRecords() {
  const unit = recyclingKeys.plasticFilmSubsidyStore
  // The page is covered meanwhile, or the form could be opened without the unit's region.
  useEffect(() => void getUnit(filmUnit, { showMsg: false, loading: 'covered' }).then(unit.set), [])
  return (
    <OrderList
      title="地膜补贴"
      placeholder="请输入要查询的姓名或电话"
      kind={{ orderType: 1, type: 2 }}
      detailPage="plasticFilmSubsidyDetail"
      formPage="plasticFilmSubsidyAdd"
      onLeave={unit.remove}
      sums={{
        amount: { label: '自筹金额', figure: order => order.totalFee },
        subject: {
          label: '明细',
          of: ({ goods, totalQuantity }) =>
            (goods?.join(' ') ?? '') +
            (decimal(totalQuantity).gt(0) ? `，总数量 ${ToQuit(totalQuantity, false)} 个` : ''),
        },
      }}
    />
  )
}
