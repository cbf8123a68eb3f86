/*
 * Shows one movement of funds, read from the key that the list filled before it opened this page.
 */
import { Details } from '../../ui/Details'
import { Page } from '../../ui/Page'
import { yuanText } from '../reports/amounts'
import { reportKeys } from '../reports/keys'

export default function FundsEntry() {
  // The key may hold nothing; the guards below then leave the values empty instead of failing on a
  // missing entry.
  const entry = reportKeys.zjlsList.get()
  return (
    <Page title="资金流水详情">
      <Details
        lines={[
          ['流水类型', entry?.billTypeName],
          ['变动前金额', entry && yuanText(entry.beginTotalMoney)],
          ['变动金额', entry && yuanText(entry.money)],
          ['变动后金额', entry && yuanText(entry.endTotalMoney)],
          ['流水号', entry?.serialNumber],
          ['单据号', entry?.orderNumber],
          ['时间', entry?.createTimeStr],
          ['备注', entry?.remark],
        ]}
      />
    </Page>
  )
}
