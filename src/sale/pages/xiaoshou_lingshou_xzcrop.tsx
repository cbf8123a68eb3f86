import { getUrlParam } from '../../core/navigation/address'
import { cropKeys, noteCrop } from '../keys'
import { CropPicker, GrowthStagePicker, NothingToPick, PestPicker } from '../note/cropPickers'
import { type NotedCrop, noCrop } from '../note/note'

const ofNote = {
  get: () => noteCrop().get() ?? noCrop,
  take: (chosen: Partial<NotedCrop>) => noteCrop().set({ ...ofNote.get(), ...chosen }),
}

/** Of other forms that pick here, such as a contributed photo's. */
const ofOthers = {
  get: () => ({
    plantName: cropKeys.cropName.row.get()?.cropName ?? '',
    growthPhaseName: cropKeys.growStage.name.get() ?? '',
    pestName: cropKeys.pestName.name.get() ?? '',
  }),
  take({ plantName, growthPhaseName, pestName }: Partial<NotedCrop>) {
    if (plantName) cropKeys.cropName.row.set({ cropName: plantName, classificationId: '' })
    if (growthPhaseName) cropKeys.growStage.name.set(growthPhaseName)
    if (pestName) cropKeys.pestName.name.set(pestName)
  },
}

/**
 * Picks a crop, its growth stage or its pest, as `pop` says, with `forNote` for the prescription note of the sale under
 * way. The last two are of a crop, which so comes first.
 */
export default function NoteCropPicker() {
  const { get, take } = getUrlParam('forNote') ? ofNote : ofOthers
  const { plantName: crop, growthPhaseName, pestName } = get()
  const pop = getUrlParam('pop')
  if (pop !== 'crop' && pop !== 'growStage' && pop !== 'pest') return <NothingToPick />
  if (crop && pop === 'growStage')
    return (
      <GrowthStagePicker
        crop={crop}
        chosen={growthPhaseName}
        onChoose={row => take({ growthPhaseName: row.growthPhaseName })}
      />
    )
  if (crop && pop === 'pest')
    return (
      <PestPicker crop={crop} pestType="" chosen={pestName} onChoose={row => take({ pestName: row.pestDistinct })} />
    )
  return <CropPicker title="选择作物" chosen={crop} onChoose={row => take({ ...noCrop, plantName: row.nameCn })} />
}
