import { open } from '../../core/navigation/address'
import { recyclingDrafts, recyclingKeys } from '../keys'
import { RecordFormPage } from '../ownRecords/RecordFormPage'
import { type RecordForm, recordForm, typedRecord } from '../ownRecords/record'

const picked = recyclingDrafts.recovery_memeber('')

/** The form keeps whom it names by itself, so that a return without a choice changes nothing. */
function pickRecyclingMember(form: RecordForm) {
  recyclingKeys.saveGoods.set(typedRecord(form))
  picked.remove()
  open('recovery_gerMember', { from: 'add' })
}

export default () => (
  <RecordFormPage
    title="新增回收记录"
    start={recordForm(recyclingKeys.saveGoods.get(), picked.get())}
    pickMember={pickRecyclingMember}
  />
)
