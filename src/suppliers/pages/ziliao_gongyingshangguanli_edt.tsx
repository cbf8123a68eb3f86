/*
 * Edits a supplier by laying the picks of the searches over the loaded record and sending the
 * result as an update. Saving and a confirmed deletion both end in `finish`, which goes to the
 * list, while the back button of the frame takes `leaveForm`.
 */
import { Button } from 'antd-mobile'
import { useState } from 'react'
import { getUrlParam, open } from '../../core/navigation/address'
import { $http } from '../../core/servers/server'
import { lostMsg, success } from '../../core/tell'
import { destructive } from '../../ui/buttons'
import { FormFrame } from '../../ui/forms/FormPage'
import { useSubmit } from '../../ui/submit'
import { deleteSupplier, loadSupplier, openPurchases, returnToList } from '../actions'
import { SupplierCard, useSupplierForm } from '../form/SupplierCard'
import { editChecks, firstFields, supplierBody } from '../form/supplierForm'
import { forgetPicks, keptPicks, leaveForm } from '../formKeys'
import type { SupplierRecord } from '../records'

export default function EditSupplier() {
  const { submit } = useSubmit()
  // Read once, under the id in the address, so picks meant for a new supplier, kept under '', stay
  // out.
  const [picks] = useState(() => keptPicks(getUrlParam('supplierId') ?? ''))
  // Picks win over the record: if 禾丰 is edited and 惠农店 was picked by name, the form begins with
  // 惠农店 but keeps the contact and phone of the record.
  const fieldsOf = (record: SupplierRecord) => firstFields({ ...picks, record })
  const form = useSupplierForm({ load: loadSupplier, fieldsOf }, editChecks)
  const { record } = form

  function finish() {
    forgetPicks()
    returnToList()
  }

  async function save() {
    if (!form.passes()) return
    await form.save((fields, record) => {
      // This `record` is the one that `form.save` passes in, not the outer one, which may be
      // unset. It supplies the `id` to update.
      const data = supplierBody(fields, { ...picks, record })
      return $http({ url: '/api/Supplier/Update', data, loading: 'covered', lostMsg })
    })
    success('供应商编辑成功')
    finish()
  }

  const ways = {
    从平台选择: () => open('addSupplierList', { from: 'editsp', for: record?.id }),
    供货记录: () => record && openPurchases(record),
  }
  // The buttons wait for the record, so nothing can be deleted or saved before it is loaded.
  return (
    <FormFrame
      title="编辑供应商"
      onBack={leaveForm}
      foot={
        record && (
          <div className="page-buttons">
            <Button {...destructive} onClick={() => submit(async () => (await deleteSupplier(record)) && finish())}>
              删除
            </Button>
            <Button color="primary" onClick={() => submit(save)}>
              保存
            </Button>
          </div>
        )
      }
    >
      <SupplierCard {...{ form, ways }} id={record?.id} searchesName />
    </FormFrame>
  )
}
