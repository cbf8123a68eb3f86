import { getUrlParam } from '../../core/navigation/address'
import { CropPicker, GrowthStagePicker, NothingToPick, PestPicker } from '../../sale/note/cropPickers'
import { NamePicker } from '../../ui/choices/NamePicker'
import type { Option } from '../../ui/choices/options'
import { useServerList } from '../../ui/lists/useServerList'
import { choiceKeys } from '../formulas/keptDraft'

const { cropName, growStage, pestName, orderType } = choiceKeys

/** Picks the crop of a formula, its growth stage, its type or its pest, as `pop` says. Stage and pest are of a crop, which so comes first. */
export default function FormulaChoicePicker() {
  const crop = cropName.get()?.cropName
  const pop = getUrlParam('pop')
  if (pop === 'orderType') return <TypePicker />
  if (pop !== 'crop' && pop !== 'growStage' && pop !== 'pest') return <NothingToPick />
  if (crop && pop === 'growStage')
    return (
      <GrowthStagePicker
        crop={crop}
        chosen={growStage.get()?.growStage}
        onChoose={row => growStage.set({ growStage: row.growthPhaseName, id: row.id })}
      />
    )
  if (crop && pop === 'pest')
    return (
      <PestPicker
        crop={crop}
        pestType={orderType.get()?.type ?? ''}
        chosen={pestName.get()?.pestName}
        onChoose={row => pestName.set({ pestName: row.pestDistinct, type: row.type, id: row.id })}
      />
    )
  return (
    <CropPicker
      title="选择作物"
      chosen={crop}
      onChoose={row => cropName.set({ cropName: row.nameCn, classificationId: row.id })}
    />
  )
}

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
