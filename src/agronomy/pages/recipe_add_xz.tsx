/*
 * Lets the user pick one property of a formula and keeps the choice under its own key in
 * choiceKeys. The pop parameter decides: orderType leads to a plain list of types, anything else
 * to PopPicker, which receives the settings for crop, growth stage and pest together.
 */
import { getUrlParam } from '../../core/navigation/address'
import { PopPicker } from '../../sale/note/cropPickers'
import { NamePicker } from '../../ui/choices/NamePicker'
import type { Option } from '../../ui/choices/options'
import { useServerList } from '../../ui/lists/useServerList'
import { choiceKeys } from '../formulas/keptDraft'

const { cropName, growStage, pestName, orderType } = choiceKeys

/** Picks the crop of a formula, its growth stage, its type or its pest. */
export default function FormulaChoicePicker() {
  if (getUrlParam('pop') === 'orderType') return <TypePicker />
  return (
    <PopPicker
      crop={{
        chosen: cropName.get()?.cropName,
        // The crop's id is kept as classificationId, while growth stage and pest keep theirs as
        // id.
        onChoose: row => cropName.set({ cropName: row.nameCn, classificationId: row.id }),
      }}
      growStage={{
        chosen: growStage.get()?.growStage,
        onChoose: row => growStage.set({ growStage: row.growthPhaseName, id: row.id }),
      }}
      pest={{
        pestType: orderType.get()?.type,
        chosen: pestName.get()?.pestName,
        onChoose: row => pestName.set({ pestName: row.pestDistinct, type: row.type, id: row.id }),
      }}
    />
  )
}

/**
 * The label is kept as type and the value as text: a row with value 2 and label 'A' becomes {
 * value: '2', type: 'A' }. The mark on the chosen row therefore compares labels, and the pest
 * picker is handed the label too.
 */
function TypePicker() {
  const list = useServerList<Option>('/Api/Formula/GetFormulaType', {}, { pageSize: 'all' })
  return (
    <NamePicker
      title="选择配方类型"
      list={list}
      noun=""
      nameOf={row => row.label}
      chosen={orderType.get()?.type}
      onChoose={row => orderType.set({ value: String(row.value), type: row.label })}
    />
  )
}
