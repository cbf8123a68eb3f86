/*
 * Loads the record named in the address into the form. A giver picked on the member page arrives
 * in a draft under the record's id and replaces the loaded one.
 */
import { useLayoutEffect } from 'react'
import { getUrlParam } from '../../core/navigation/address'
import { useForm } from '../../ui/forms/useForm'
import { recyclingDrafts } from '../keys'
import { RecordFormPage } from '../ownRecords/RecordFormPage'
import { giverOf, recordForm, recordParts } from '../ownRecords/record'
import { getRecord } from '../ownRecords/recordWork'

export default function RecordEditor() {
  const id = getUrlParam('recoveryId') ?? ''
  const load = () => getRecord(id, '加载商品信息失败')
  const form = useForm({ load, fieldsOf: recordForm, ...recordParts })
  // Waits for the loaded fields, which the giver is to change. The boolean dependency makes this
  // run when they arrive, not at each edit.
  useLayoutEffect(() => {
    const picked = recyclingDrafts.recovery_memeber(id).get()
    if (!form.fields || !picked) return
    form.change(giverOf(picked))
    // He counts once: who is typed after him stays.
    recyclingDrafts.recovery_memeber(id).remove()
  }, [Boolean(form.fields)])
  return <RecordFormPage title="编辑回收记录" form={form} />
}
