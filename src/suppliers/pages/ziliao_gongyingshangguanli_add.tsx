/*
 * Adds a supplier, or in the guided tour only lets one be filled in. The picks of the searches are
 * read once; the fields begin with them, and `supplierBody` later takes the source and the store
 * link from them. In the real form both saving and going back forget the picks.
 */
import { Button } from 'antd-mobile'
import { useState } from 'react'
import { back, open } from '../../core/navigation/address'
import { success } from '../../core/tell'
import { offersStoreBinding } from '../../members/storeBinding'
import { FormFrame } from '../../ui/forms/FormPage'
import { SaveButtons } from '../../ui/forms/SaveButtons'
import { beginNext } from '../../ui/forms/useForm'
import { Guided, TourPage } from '../../ui/Guide'
import { uiKeys } from '../../ui/keys'
import { addSupplier } from '../form/addSupplier'
import { SupplierCard, useSupplierForm } from '../form/SupplierCard'
import { firstFields, newChecks, supplierBody, tourChecks } from '../form/supplierForm'
import { forgetPicks, keptPicks, leaveForm } from '../formKeys'

const title = '新增供应商'

const ways = {
  从平台选择: () => open('addSupplierList', { from: 'tjsp' }),
  通讯录导入: () => open('memberImportAddressBook', { from: 'supplier' }),
}

export default () => (uiKeys.isGuide.get() ? <NewSupplierTour /> : <NewSupplier />)

function NewSupplier() {
  // React calls `keptPicks` once and without an argument, so it reads the drafts under ''. The
  // state outlasts `forgetPicks`, which only clears the storage.
  const [origin] = useState(keptPicks)
  const form = useSupplierForm(firstFields(origin), newChecks)

  async function save(addsAnother: boolean) {
    if (!form.passes()) return
    // Also handed through `addSupplier` to `create`, beside the direct call below. The picks must
    // go before `beginNext`, or the next form could begin with the same firm.
    function finish() {
      forgetPicks()
      if (addsAnother) beginNext()
      else back()
    }
    await form.save(fields => addSupplier(supplierBody(fields, origin), finish))
    success('供应商新增成功')
    finish()
  }

  return (
    <FormFrame title={title} onBack={leaveForm} foot={<SaveButtons save={save} />}>
      <SupplierCard {...{ form, ways }} searchesName={offersStoreBinding()} />
    </FormFrame>
  )
}

/** The tour checks what was typed, and sends nothing. */
function NewSupplierTour() {
  // Only the name pick is used, as this form is given no `ways` to the platform search.
  const form = useSupplierForm(firstFields({ named: keptPicks().named }), tourChecks)
  function save() {
    if (!form.passes()) return
    uiKeys.isAddGys.set('true')
    back()
  }
  return (
    <TourPage title={title} tip="填写供应商信息后，点击保存">
      <Guided>
        <SupplierCard form={form} />
        <Button block color="primary" onClick={save}>
          保存
        </Button>
      </Guided>
    </TourPage>
  )
}
