/** The dose of a medication line, wherever it is entered. */

import type { Check } from '../../core/input/checks'
import { isPlainAmount } from '../../core/input/patterns'
import { toMoney } from '../../core/values/money'
import type { Dose, MedicationLine } from '../../sale/prescription/records'
import type { MedicationGoods } from './records'

export const useUnitData = ['毫升', '克', '升', '千克']

export const usageData = '涂抹法 喷雾法 喷粉法 浸种(果)法 土壤处理法 灌根法 毒饵法 熏蒸法 烟雾法 注射法 撒施法'.split(
  ' ',
)

/**
 * Its keys are also the dose fields that `digest` in `draft.ts` compares, so a field missing here
 * could change without being noticed. `usages` starts with one blank entry.
 */
export const emptyDose: Dose = {
  isYFYY: '',
  vol: '',
  unit: '',
  purchaseVol: '',
  usages: [''],
  useCount: 1,
  useContent: '',
}

/** 0 and false are answers. */
export const isBlank = (value: unknown) => (value ?? '') === ''

const isAmount = (typed: Dose['vol']) => isPlainAmount(String(typed))

export const preventionCheck: Check<Dose> = [dose => isBlank(dose.isYFYY), '请选择是否预防用药']

/**
 * For each amount the blank check comes before the one for its form, so a `vol` of '' is told to
 * enter one. 0 is not blank and passes.
 */
export const doseChecks: Check<Dose>[] = [
  preventionCheck,
  [dose => isBlank(dose.vol), '请输入使用量'],
  [dose => !isAmount(dose.vol), '请输入正确的使用量'],
  [dose => isBlank(dose.purchaseVol), '请输入购买量'],
  [dose => !isAmount(dose.purchaseVol), '请输入正确的购买量'],
  [dose => !dose.unit, '请选择使用单位'],
]

export const withNumbers = <Line extends Dose>(line: Line): Line => ({
  ...line,
  vol: toMoney(line.vol),
  purchaseVol: toMoney(line.purchaseVol),
})

/** The lines with this dose of a goods. The line that was `held` keeps its place, and the server's own fields. */
export function withMedication(lines: MedicationLine[], goods: MedicationGoods, dose: Dose, held?: MedicationLine) {
  const { id: goodsId, goodsName, specifications: purchaseUnit } = goods
  const { vol, unit, purchaseVol, usages, useCount, isYFYY, useContent } = dose
  const line: MedicationLine = withNumbers({
    ...{ registerName: '', goodsName, vol, unit, purchaseUnit, purchaseVol },
    ...{ usages, goodsId, useCount, isYFYY, useContent },
  })
  // `held` must be the very object from `lines`, since it is found by identity: a copy would match
  // nothing and the new dose would be lost. This also spares a second line of the same goods.
  // Without `held` the line is appended.
  return held ? lines.map(other => (other === held ? { ...other, ...line } : other)) : [...lines, line]
}
