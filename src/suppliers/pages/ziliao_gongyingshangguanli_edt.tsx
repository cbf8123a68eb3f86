import { Button } from 'antd-mobile'
import { useState } from 'react'
import { open } from '../../core/navigation/address'
import { $http } from '../../core/servers/server'
import { loading, lostMsg, success } from '../../core/tell'
import { destructive } from '../../ui/buttons'
import { MissingRecord } from '../../ui/MissingRecord'
import { Page } from '../../ui/Page'
import { useSubmit } from '../../ui/submit'
import { useAnswer } from '../../ui/useAnswer'
import { deleteSupplier, loadSupplier, openPurchases, returnToList } from '../actions'
import { SupplierCard, useSupplierFields } from '../form/SupplierCard'
import { editChecks, editedBody } from '../form/supplierForm'
import { forgetPicks, keptPicks, leaveForm } from '../formKeys'
import type { SupplierRecord } from '../records'

const frame = { title: '编辑供应商', onBack: leaveForm }

export default function EditSupplier() {
  const loaded = useAnswer(loadSupplier)
  if (loaded.answer) return <Editor record={loaded.answer} />
  return (
    <Page {...frame}>
      <MissingRecord loading={loaded} />
    </Page>
  )
}

function Editor({ record }: { record: SupplierRecord }) {
  const { submit } = useSubmit()
  const [origin] = useState(() => ({ ...keptPicks(record.id), record }))
  const form = useSupplierFields(origin, editChecks)

  function finish() {
    forgetPicks()
    returnToList()
  }

  async function save() {
    if (!form.passes()) return
    const data = editedBody(form.fields, origin, await loading(loadSupplier(), { covered: true }))
    await $http({ url: '/api/Supplier/Update', data, loading: 'covered', lostMsg })
    success('供应商编辑成功')
    finish()
  }

  const ways = {
    从平台选择: () => open('addSupplierList', { from: 'editsp', for: record.id }),
    供货记录: () => openPurchases(record),
  }
  return (
    <Page
      {...frame}
      foot={
        <div className="page-buttons">
          <Button {...destructive} onClick={() => submit(async () => (await deleteSupplier(record)) && finish())}>
            删除
          </Button>
          <Button color="primary" onClick={() => submit(save)}>
            保存
          </Button>
        </div>
      }
    >
      <SupplierCard form={form} ways={ways} searchesName />
    </Page>
  )
}
