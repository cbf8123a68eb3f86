import { getUrlParam } from '../../core/navigation/address'
import { cropKeys } from '../keys'
import { CropPicker, GrowthStagePicker, NothingToPick, PestPicker } from '../note/cropPickers'

/** Picks the crop of a prescription note, its growth stage or its pest, as `pop` says. The last two are of a crop, which so comes first. */
export default function NoteCropPicker() {
  const { cropName, growStage, pestName } = cropKeys
  const crop = cropName.row.get()?.cropName
  const pop = getUrlParam('pop')
  if (pop !== 'crop' && pop !== 'growStage' && pop !== 'pest') return <NothingToPick />
  if (crop && pop === 'growStage')
    return (
      <GrowthStagePicker
        crop={crop}
        chosen={growStage.name.get()}
        onChoose={row => growStage.name.set(row.growthPhaseName)}
      />
    )
  if (crop && pop === 'pest')
    return (
      <PestPicker
        crop={crop}
        pestType=""
        chosen={pestName.name.get()}
        onChoose={row => pestName.name.set(row.pestDistinct)}
      />
    )
  return (
    <CropPicker
      title="选择作物"
      chosen={crop}
      onChoose={row => cropName.row.set({ cropName: row.nameCn, classificationId: '' })}
    />
  )
}
