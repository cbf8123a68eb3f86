/*
 * Opens an empty-handed start for a new recovery record, filled from the saved goods and the
 * picked giver, if there are any.
 */
import { useForm } from '../../ui/forms/useForm'
import { recyclingDrafts, recyclingKeys } from '../keys'
import { RecordFormPage } from '../ownRecords/RecordFormPage'
import { recordForm } from '../ownRecords/record'

export default function NewRecord() {
  const form = useForm(recordForm(recyclingKeys.saveGoods.get(), recyclingDrafts.recovery_memeber('').get()))
  return <RecordFormPage title="新增回收记录" form={form} />
}
