import { Button } from 'antd-mobile'
import { getUrlParam, open } from '../../core/navigation/address'
import { toast } from '../../core/tell'
import { words } from '../../core/values/words'
import { Details } from '../../ui/Details'
import { Page } from '../../ui/Page'
import { HandedOver } from '../HandedOver'
import type { Holder } from './holders'
import type { CreditBillEntry } from './records'

const title = '账款详情'

/** One entry, and the way to the document that it came from. */
export function EntryDetail({ holder: { keys, detail } }: { holder: Holder }) {
  function openDocument({ billType, sourceId }: CreditBillEntry) {
    toast(detail.onTheWay ?? '')
    const page = Number(billType) === detail.returnType ? detail.returnPage : detail.documentPage
    open(page, { id: sourceId, branchStoreId: getUrlParam('branchStoreId') })
  }
  return (
    <HandedOver entry={keys.entry} title={title}>
      {entry => (
        <Page
          title={title}
          foot={
            entry.sourceId && (
              <div className="page-buttons">
                <Button color="primary" onClick={() => openDocument(entry)}>
                  订单详情
                </Button>
              </div>
            )
          }
        >
          <Details
            lines={[
              ['账款单号', entry.orderNo],
              ['账款类型', entry.storeMemberTypeName],
              ['账款金额', words`${entry.accountAmount}${detail.unit}`],
              ['账户抵扣', words`${entry.accountDeductibleAmount}${detail.unit}`],
              ['实际金额', words`${entry.actualAmount}${detail.unit}`],
              ['备注', entry.remark],
              ['操作人', entry.createName],
              ['时间', entry.createTimeStr],
            ]}
          />
        </Page>
      )}
    </HandedOver>
  )
}
