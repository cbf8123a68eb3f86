import { recyclingDrafts } from '../keys'
import { RecordFormPage } from '../ownRecords/RecordFormPage'
import { recordForm } from '../ownRecords/record'
import { keptRecord } from '../ownRecords/recordWork'

export default () => (
  <RecordFormPage title="新增回收记录" start={recordForm(keptRecord(), recyclingDrafts.recovery_memeber('').get())} />
)
