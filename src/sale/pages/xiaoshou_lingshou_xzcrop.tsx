import { getUrlParam } from '../../core/address'
import { saleKeys } from '../keys'
import { CropPicker, GrowthStagePicker, PestPicker } from '../note/cropPickers'

/** Picks the crop of a prescription note, its growth stage or its pest, as `pop` says. The last two are of a crop, which so comes first. */
export default function NoteCropPicker() {
  const { cropName, growStage, pestName } = saleKeys
  const crop = cropName.get()?.cropName
  const pop = getUrlParam('pop')
  if (crop && pop === 'growStage')
    return (
      <GrowthStagePicker crop={crop} chosen={growStage.get()} onChoose={row => growStage.set(row.growthPhaseName)} />
    )
  if (crop && pop === 'pest')
    return (
      <PestPicker crop={crop} pestType="" chosen={pestName.get()} onChoose={row => pestName.set(row.pestDistinct)} />
    )
  return (
    <CropPicker
      title="选择作物"
      chosen={crop}
      onChoose={row => cropName.set({ cropName: row.nameCn, classificationId: '' })}
    />
  )
}
