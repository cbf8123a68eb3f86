import { isTelephone } from '../core/input/patterns'
import { regionFields } from '../core/regions/regionFields'
import { $http } from '../core/servers/server'
import { alert, lostMsg, passes, success } from '../core/tell'
import { Field, textFields } from '../ui/forms/Field'
import { openForm } from '../ui/forms/formDialog'
import { wrongTelephone } from './form/supplierForm'

/** The server expects a path of four codes, also of four empty ones. */
const noRegion = { ...regionFields([]), regionId: '///' }

/** Adds a supplier by name, contact and phone alone; answers whether one was added. */
export async function openAddSupplierDialog(): Promise<boolean> {
  const added = await openForm({
    title: '新增供应商',
    fields: { supplierName: '', contactName: '', phone: '', address: '' },
    children(fields, change) {
      const text = textFields(fields, change)
      return (
        <>
          {text('supplierName', '名称：*', { maxLength: 28, placeholder: '请输入供应商名称', autoFocus: true })}
          {text('contactName', '联系人：*', { maxLength: 18, placeholder: '请输入联系人姓名' })}
          {text('phone', '联系方式：*', { maxLength: 13, placeholder: '请输入联系电话', type: 'tel' })}
          <Field label="供应商地址：">
            <span className="soft">请选择地区</span>
          </Field>
          {text('address', '详细地址：', { maxLength: 50, placeholder: '请输入详细地址' })}
        </>
      )
    },
    checks: [
      [form => !form.supplierName, '请输入供应商名称'],
      [form => !form.contactName, '请输入联系人'],
      [form => !form.phone, '请输入联系电话'],
    ],
    check: ({ phone }) => passes([[() => !isTelephone(phone), wrongTelephone]], phone, alert),
    submit: fields => $http({ url: '/api/Supplier/Add', data: { ...fields, ...noRegion }, lostMsg }),
  })
  if (added) success('新增供应商成功')
  return added !== undefined
}
