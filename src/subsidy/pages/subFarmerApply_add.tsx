/*
 * Registers a new farmer through a form and goes back once the server has taken it. The region
 * tree is requested as the page mounts, and picking a region waits for that same request. The
 * chosen type decides whether an identity number or a credit code is asked for.
 */
import { useState } from 'react'
import { kept } from '../../core/keys'
import { back } from '../../core/navigation/address'
import { whileHere } from '../../core/navigation/visit'
import { create } from '../../core/servers/book'
import { getQuietly } from '../../core/servers/server'
import { regionTreeUrl } from '../../core/settings'
import { loading, toast } from '../../core/tell'
import { ChoiceField, Field, Select, textFields } from '../../ui/forms/Field'
import { FormPage } from '../../ui/forms/FormPage'
import { useForm } from '../../ui/forms/useForm'
import { useSubmit } from '../../ui/submit'
import { checkId } from '../farmers/idCard'
import { pickPath } from '../farmers/pickPath'
import {
  blankFarmer,
  type FarmerForm,
  farmerBody,
  farmerChecks,
  farmerTypes,
  GROWER,
  pathText,
  type TreeNode,
} from '../farmers/register'
import { $subsidy } from '../server'

/** A plain file, which is sent no token. */
async function getRegionTree() {
  const tree = await whileHere(getQuietly<TreeNode[]>(regionTreeUrl))
  // Anything but an array counts as no tree, which lets pickRegion test for undefined alone.
  return Array.isArray(tree) ? tree : undefined
}

async function save(form: FarmerForm) {
  const data = farmerBody(form, kept.storeId.get() ?? '')
  const told = { name: '农户', about: data.codeNo, partner: data.name }
  // A rejection ends save here, so the toast and the way back below are reached only after the
  // farmer is booked.
  await create({ ...told, url: '/api/BaseFarmer/AspAdd', data, via: $subsidy, finish: back })
  toast('操作成功')
  back()
}

export default function NewFarmer() {
  const form = useForm(blankFarmer)
  // The function itself is passed, so React calls it for the first render and keeps its promise.
  // Taps on the region field await that promise instead of starting a download each.
  const [regions] = useState(getRegionTree)
  // True while the identity number has focus. With 17 characters typed the check still waits; the
  // 18th, or leaving the field, lets it run.
  const [isTypingId, setTypingId] = useState(false)
  const { submit } = useSubmit()

  async function pickRegion() {
    // If the early request ended without a tree, one more is made here, and only when that brings
    // none either is the failure told.
    const tree = (await loading(regions)) ?? (await loading(getRegionTree()))
    if (!tree) return toast('区域获取失败')
    const region = await pickPath('地区选择', tree)
    // Closing the picker without a choice keeps the region picked before.
    if (region) form.change({ region })
  }

  return (
    <FormPage title="新增农户" form={form} checks={farmerChecks} save={save}>
      {(fields, change) => {
        // Half a number is not wrong yet.
        const idFault = fields.type === GROWER && (!isTypingId || fields.idCard.length >= 18) && checkId(fields.idCard)
        const text = textFields(fields, change, idFault ? 'idCard' : undefined)
        return (
          <section className="card narrow">
            {text('name', '农户名称', { placeholder: '请输入农户名称' })}
            <Field label="农户类型">
              <Select
                placeholder="请选择"
                options={farmerTypes}
                value={fields.type}
                onChange={type => change({ type })}
              />
            </Field>
            {fields.type === GROWER
              ? text('idCard', '身份证号', {
                  placeholder: '请输入身份证号',
                  onFocus: () => setTypingId(true),
                  onBlur: () => setTypingId(false),
                })
              : text('creditCode', '信用代码', { placeholder: '请输入信用代码' })}
            {idFault && (
              <p role="alert" className="soft alarm">
                {idFault}
              </p>
            )}
            {text('legalPersonName', '主要联系人', { placeholder: '请输入主要联系人' })}
            {text('contactInformation', '联系电话', { placeholder: '请输入联系电话', inputMode: 'tel' })}
            <ChoiceField
              label="所在地区"
              placeholder="请选择"
              text={pathText(fields.region)}
              onClick={() => submit(pickRegion)}
            />
            {text('address', '联系地址', { placeholder: '可选填' })}
          </section>
        )
      }}
    </FormPage>
  )
}
