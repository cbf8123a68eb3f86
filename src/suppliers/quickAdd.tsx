/*
 * Collects a new supplier in a form dialog and passes it to addSupplier. The text inputs and the
 * region field edit one set of fields through `change`. Name, contact and phone must be filled in,
 * while region and address may stay empty. An undefined result from the dialog makes the answer
 * false and shows no success message.
 */
import { isTelephone } from '../core/input/patterns'
import { reload } from '../core/navigation/address'
import { regionFields } from '../core/regions/regionFields'
import { alert, passes, success } from '../core/tell'
import { textFields } from '../ui/forms/Field'
import { openForm } from '../ui/forms/formDialog'
import { RegionField } from '../ui/forms/RegionField'
import { addSupplier } from './form/addSupplier'
import { wrongTelephone } from './form/supplierForm'

/** The server expects a path also where no region was chosen. */
const NO_REGION = '///'

/** Adds a supplier by name, contact and phone alone; answers whether one was added. */
export async function openAddSupplierDialog(): Promise<boolean> {
  const added = await openForm({
    title: '新增供应商',
    fields: { supplierName: '', contactName: '', phone: '', address: '', region: regionFields([]) },
    children(fields, change) {
      const text = textFields(fields, change)
      return (
        <>
          {text('supplierName', '名称：*', { maxLength: 28, placeholder: '请输入供应商名称', autoFocus: true })}
          {text('contactName', '联系人：*', { maxLength: 18, placeholder: '请输入联系人姓名' })}
          {text('phone', '联系方式：*', { maxLength: 18, placeholder: '请输入联系电话', inputMode: 'tel' })}
          <RegionField label="供应商地址：" value={fields.region} onChange={region => change({ region })} />
          {text('address', '详细地址：', { maxLength: 50, placeholder: '请输入详细地址' })}
        </>
      )
    },
    checks: [
      [form => !form.supplierName, '请输入供应商名称'],
      [form => !form.contactName, '请输入联系人'],
      [form => !form.phone, '请输入联系电话'],
    ],
    // Runs on top of the test for an empty phone: a filled one must also satisfy isTelephone.
    check: ({ phone }) => passes([[() => !isTelephone(phone), wrongTelephone]], phone, alert),
    // The region is flattened in beside the typed fields. `regionId` has to stand after both
    // spreads, or the region's own empty value would replace the fallback.
    submit({ region, ...typed }) {
      return addSupplier({ ...typed, ...region, regionId: region.regionId || NO_REGION }, reload)
    },
  })
  if (added) success('新增供应商成功')
  return added !== undefined
}
