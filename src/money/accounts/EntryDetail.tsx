import { Button } from 'antd-mobile'
import { isChainHead, otherStore } from '../../account/branches'
import { open } from '../../core/navigation/address'
import { Lost, orElse } from '../../core/servers/server'
import { toast } from '../../core/tell'
import { words } from '../../core/values/words'
import { getMember } from '../../members/actions'
import { Details } from '../../ui/Details'
import { Page } from '../../ui/Page'
import { useSubmit } from '../../ui/submit'
import { HandedOver } from '../HandedOver'
import type { Holder } from './holders'
import type { AccountSummary, CreditBillEntry } from './records'

const title = '账款详情'

/** The branch whose member this is. The head of its chain may look at the branch's documents, and do nothing to them. */
async function branchOf(account?: AccountSummary) {
  if (!account || !isChainHead()) return undefined
  try {
    return otherStore((await getMember(account.storeMemberId)).branchStoreId)
  } catch (failure) {
    // A deleted member has no branch. After a lost request nobody knows whether he has one, and his sale stays closed.
    if (failure instanceof Lost) throw failure
    return orElse(undefined)(failure)
  }
}

/** One entry, and the way to the document that it came from. */
export function EntryDetail({ holder: { keys, detail, isChainWide } }: { holder: Holder }) {
  const { submit } = useSubmit()

  async function openDocument({ billType, sourceId }: CreditBillEntry) {
    toast(detail.onTheWay ?? '')
    const page = Number(billType) === detail.returnType ? detail.returnPage : detail.documentPage
    open(page, { id: sourceId, branchStoreId: isChainWide ? await branchOf(keys.account.get()) : undefined })
  }
  return (
    <HandedOver entry={keys.entry} title={title}>
      {entry => (
        <Page
          title={title}
          foot={
            entry.sourceId && (
              <div className="page-buttons">
                <Button color="primary" onClick={() => submit(() => openDocument(entry))}>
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
