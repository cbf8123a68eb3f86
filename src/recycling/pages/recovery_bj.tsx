import { getUrlParam } from '../../core/navigation/address'
import { MissingRecord } from '../../ui/MissingRecord'
import { Page } from '../../ui/Page'
import { useAnswer } from '../../ui/useAnswer'
import { recyclingDrafts } from '../keys'
import { leaveForm, RecordFormPage } from '../ownRecords/RecordFormPage'
import { recordForm } from '../ownRecords/record'
import { getRecord, keptRecord } from '../ownRecords/recordWork'

const title = '编辑回收记录'

export default function RecordEditor() {
  const id = getUrlParam('recoveryId') ?? ''
  const { answer: start, ...loading } = useAnswer(async () =>
    recordForm(keptRecord(id) ?? (await getRecord(id, '加载商品信息失败')), recyclingDrafts.recovery_memeber(id).get()),
  )
  if (start) return <RecordFormPage {...{ title, start }} />
  return (
    <Page title={title} onBack={leaveForm}>
      <MissingRecord loading={loading} />
    </Page>
  )
}
