/** The store's defaults for new goods, while they are edited. */

import type { PurchaseConfig } from '../goods/records'

export const priceNames = { costPrice: '进货价', retailPrice: '零售价', memberPrice: '会员价', tradePrice: '批发价' }

export type DefaultAmount = keyof typeof priceNames | 'specMetering'

export const defaultAmounts = ['specMetering', ...Object.keys(priceNames)] as DefaultAmount[]

export interface DefaultsForm extends Record<DefaultAmount, string> {
  state: boolean
  isLazybones: boolean
  specUnit: string
  packageUnit: string
  warnings: Partial<Record<DefaultAmount, string>>
}

/** A store without a record begins with empty fields, all in sight. */
export function defaultsForm(stored: PurchaseConfig | null): DefaultsForm {
  const amount = (name: DefaultAmount, standIn = 0.01) => (stored ? String(stored[name] || standIn) : '')
  return {
    state: !stored || !!stored.state,
    isLazybones: !stored || !!stored.isLazybones,
    specMetering: amount('specMetering', 10),
    specUnit: stored?.specUnit || '克',
    packageUnit: stored?.packageUnit || '个',
    costPrice: amount('costPrice'),
    retailPrice: amount('retailPrice'),
    memberPrice: amount('memberPrice'),
    tradePrice: amount('tradePrice'),
    warnings: {},
  }
}

/** What stands under a field after it was typed in. */
export function warningOf(name: DefaultAmount, typed: string): string | undefined {
  const amount = typed ? Number(typed) : Number.NaN
  if (name === 'specMetering') {
    if (Number.isNaN(amount)) return '请输入规格'
    return amount < 0 ? '规格不能小于0' : amount > 100 ? '规格不能大于100' : undefined
  }
  if (Number.isNaN(amount)) return `请输入${priceNames[name]}`
  return amount <= 0 ? `${priceNames[name]}不能小于等于0` : undefined
}

/** What the save complains of, in hidden fields too: what stands under a field, or that it is empty. */
export const warningsAtSave = (form: DefaultsForm): DefaultsForm['warnings'] =>
  Object.fromEntries(
    defaultAmounts.map(name => [name, form[name] ? form.warnings[name] : '此项为必填项']).filter(([, text]) => text),
  )

export const defaultsBody = (form: DefaultsForm): PurchaseConfig => ({
  specMetering: Number(form.specMetering),
  specUnit: form.specUnit,
  packageUnit: form.packageUnit,
  costPrice: Number(form.costPrice),
  retailPrice: Number(form.retailPrice),
  memberPrice: Number(form.memberPrice),
  tradePrice: Number(form.tradePrice),
  state: form.state,
  isLazybones: form.isLazybones,
})
