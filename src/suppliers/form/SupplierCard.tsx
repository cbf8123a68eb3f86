/*
 * Holds the fields of a supplier form and draws them as a card. The hook wraps `useForm` and adds
 * the mark on a faulty field: `passes` sets it, and later edits go through `markAfter`. The card
 * only shows and changes the fields; checking and saving are left to the page that owns the form,
 * which calls `passes` first and goes on only if it answers true.
 */
import { Button } from 'antd-mobile'
import { SearchOutline } from 'antd-mobile-icons'
import { useState } from 'react'
import { open } from '../../core/navigation/address'
import { alert } from '../../core/tell'
import { withCurrent } from '../../ui/choices/options'
import { Field, Select, textFields } from '../../ui/forms/Field'
import { RegionField } from '../../ui/forms/RegionField'
import type { Start } from '../../ui/forms/useFields'
import { useForm } from '../../ui/forms/useForm'
import { MissingRecord } from '../../ui/MissingRecord'
import { DIRECT_LINK } from '../records'
import { type FieldChecks, firstFault, markAfter, type SupplierFields } from './supplierForm'

/**
 * The values are strings, as `fields.kind` is. A kind outside these four is handed to
 * `withCurrent` below with a label of its own, so it can still be shown.
 */
const kinds = [
  { value: '2', label: '批发商' },
  { value: '3', label: '贸易商' },
  { value: '4', label: '厂家' },
  { value: '1', label: '零售商' },
]

/** The fields as they are typed, and the one that is marked as wrong. */
export function useSupplierForm<Record = undefined>(start: Start<SupplierFields, Record>, checks: FieldChecks) {
  const form = useForm(start)
  const [marked, setMarked] = useState<string>()
  // Spread first, so that the `change` below replaces the one of `useForm`. Calling the inner one
  // directly would leave the mark out of date.
  return {
    ...form,
    marked,
    change(edited: Partial<SupplierFields>) {
      form.change(edited)
      // The updater form works from the latest mark, even when several edits come before the next
      // render.
      setMarked(current => markAfter(current, edited))
    },
    /** The first check that fails is told, and its field marked. */
    passes() {
      // Without fields there is nothing to check, so `fault` stays empty and no message appears.
      const fault = form.fields && firstFault(checks, form.fields)
      // Also clears an earlier mark once every check passes.
      setMarked(fault?.field)
      if (fault) alert(fault.text, '')
      // The fields are tested again because `!fault` alone would let a form pass that has not been
      // loaded.
      return Boolean(form.fields && !fault)
    },
  }
}

interface Props {
  /**
   * The card uses neither `record` nor `save`. Leaving them out lets it take a form whatever its
   * record type is.
   */
  form: Omit<ReturnType<typeof useSupplierForm>, 'record' | 'save'>
  /** The supplier that is edited. */
  id?: string
  /** The name can be searched among the registered stores. */
  searchesName?: boolean
  /** The other ways to fill the form, by their buttons. */
  ways?: Record<string, () => void>
}

/**
 * `id` goes only into the address of the name search, and is undefined for a new supplier. In
 * `ways` each key is both the button's text and its React key.
 */
export function SupplierCard({ form, id, searchesName, ways }: Props) {
  const { fields, change, marked } = form
  // Must come before `textFields`, which needs the fields. The whole form is passed because it
  // also carries the state of loading.
  if (!fields) return <MissingRecord loading={form} />
  const text = textFields(fields, change, marked)
  return (
    <div className="card narrow">
      {ways && (
        <div className="page-buttons">
          {Object.entries(ways).map(([name, go]) => (
            <Button key={name} color="primary" fill="outline" size="small" onClick={go}>
              {name}
            </Button>
          ))}
        </div>
      )}
      <Field label="供应商类型 *">
        <Select
          placeholder="请选择"
          options={withCurrent(kinds, fields.kind, fields.kind === String(DIRECT_LINK) ? '直联供应商' : '其他')}
          value={fields.kind}
          onChange={kind => change({ kind })}
        />
      </Field>
      <div className={searchesName ? 'field-with-button' : undefined}>
        {text('supplierName', '供应商名称 *', {
          maxLength: 28,
          placeholder: searchesName ? '请输入或搜索供应商名称' : '请输入供应商名称',
        })}
        {searchesName && (
          <Button aria-label="搜索店铺" onClick={() => open('querySupplierName', { for: id })}>
            <SearchOutline />
          </Button>
        )}
      </div>
      {text('contactName', '联系人 *', { maxLength: 18, placeholder: '请输入联系人名称' })}
      {text('phone', '联系电话 *', { maxLength: 18, inputMode: 'tel', placeholder: '请输入联系电话' })}
      <RegionField label="所在地区" value={fields.region} onChange={region => change({ region })} />
      {text('address', '详细地址', { maxLength: 50, placeholder: '选填' })}
      {text('enterpriseCreditCode', '社会信用代码', { placeholder: '选填' })}
      {text('businessLicense', '营业执照号', { placeholder: '选填' })}
    </div>
  )
}
