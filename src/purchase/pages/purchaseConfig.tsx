/*
 * Edits the defaults for goods created during a purchase: amounts behind one switch, simplified
 * bookkeeping with its metering amount behind the other. The loaded settings become form fields,
 * and the form keeps its warnings among them. Typing checks one amount, saving checks them
 * together, and a warning can keep a field in sight although its switch is off. After a save the
 * page reloads, unless the user goes on to purchasing.
 */
import { NoticeBar } from 'antd-mobile'
import { mayPurchase } from '../../account/menu'
import { open, reload } from '../../core/navigation/address'
import { $http } from '../../core/servers/server'
import { confirm, lostMsg, success, toast, yesOrNo } from '../../core/tell'
import type { PurchaseConfig } from '../../goods/records'
import { Switch } from '../../ui/choices/Tick'
import { Field } from '../../ui/forms/Field'
import { FormPage } from '../../ui/forms/FormPage'
import { NumberInput } from '../../ui/forms/NumberInput'
import { useForm } from '../../ui/forms/useForm'
import {
  type DefaultAmount,
  type DefaultsForm,
  defaultAmounts,
  defaultsBody,
  defaultsForm,
  priceNames,
  warningOf,
  warningsAtSave,
} from '../defaults'

const notingLazyStr =
  '注意：开启默认参数（简易记账）,系统将无法准确统计您店的财务信息、资金来往流水信息,也无法统计店的实际利润。'

const wrongInput = '输入项格式错误，请检查'

const load = async () => (await $http<PurchaseConfig>({ url: '/Api/Store/GetPurchaseConfig', lostMsg })).data

/** What every goods that is created during a purchase begins with. */
export default function PurchaseDefaults() {
  const form = useForm({ load, fieldsOf: defaultsForm })

  async function save(fields: DefaultsForm) {
    const warnings = warningsAtSave(fields)
    // Comes before the check, since a faulty amount may be hidden behind a switch that is off: its
    // warning is what brings the field into sight.
    form.change({ warnings })
    if (defaultAmounts.some(name => warnings[name])) return toast(wrongInput)
    const url = '/Api/Store/AddPurchaseConfig'
    const { data } = await $http<boolean>({ url, data: defaultsBody(fields), loading: 'covered', lostMsg })
    // An answer without success leaves the form as it was typed, with no reload.
    if (!data) return toast(lostMsg)
    // Without the right to purchase there is nothing to offer, so the success is only told.
    // Declining the question also ends in the reload below; accepting returns before it.
    if (!mayPurchase()) success('已完成设置')
    else if (await confirm('已完成设置，是否跳转进货？', yesOrNo)) return open('jinhuo_wyjh_xzhp')
    reload()
  }

  return (
    <FormPage title="进货默认参数" form={form} save={save}>
      {(fields, change) => {
        const { warnings } = fields
        // A hidden field that stops the save comes into sight, and stays there while it is put right.
        const isShown = (isOn: boolean, name: DefaultAmount) => isOn || name in warnings
        // Draws one amount with its unit and warning, or nothing. Each edit writes an entry for
        // this name into warnings, even when the text is empty, and isShown asks only whether the
        // entry exists. So a field does not vanish at the keystroke that puts it right.
        const amount = (name: DefaultAmount, label: string, unit: string, isOn: boolean) =>
          isShown(isOn, name) && (
            <Field label={label} key={name}>
              <span className="field-with-button">
                <NumberInput
                  signed
                  keepsZeros
                  value={fields[name]}
                  onChange={typed =>
                    change({ [name]: typed, warnings: { ...warnings, [name]: warningOf(name, typed) } })
                  }
                />
                <span>{unit}</span>
              </span>
              <span className="soft alarm">{warnings[name]}</span>
            </Field>
          )
        // Drops the settled warnings whenever a switch is turned. With specMetering: '' the entry
        // goes and the field hides with its switch; with a text it stays, and so does the field,
        // because it would still stop the save.
        const flip = (edited: Partial<DefaultsForm>) =>
          change({ ...edited, warnings: Object.fromEntries(Object.entries(warnings).filter(([, text]) => text)) })
        return (
          <div className="cards narrow">
            <NoticeBar color="alert" wrap content={notingLazyStr} />
            <section className="card">
              <Field label="默认参数">
                <Switch checked={fields.state} onChange={state => flip({ state })} />
              </Field>
              {fields.state && <Field label="包装单位">{fields.packageUnit}</Field>}
              {Object.entries(priceNames).map(([name, label]) =>
                amount(name as DefaultAmount, label, '元', fields.state),
              )}
            </section>
            <section className="card">
              <Field label="简易记账">
                <Switch checked={fields.isLazybones} onChange={isLazybones => flip({ isLazybones })} />
              </Field>
              {amount('specMetering', '规格', fields.specUnit, fields.isLazybones)}
            </section>
          </div>
        )
      }}
    </FormPage>
  )
}
