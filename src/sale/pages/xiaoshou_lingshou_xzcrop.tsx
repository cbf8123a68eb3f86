/*
 * Connects the shared picker to one of two stores, each with a `get` for what is chosen and a
 * `take` for a new choice. The note is one record, while the other forms use three separate keys.
 */
import { getUrlParam } from '../../core/navigation/address'
import { cropKeys, noteCrop } from '../keys'
import { PopPicker } from '../note/cropPickers'
import { type NotedCrop, noCrop } from '../note/note'

const ofNote = {
  get: () => noteCrop().get() ?? noCrop,
  // A stage or pest alone leaves the rest as it was. A crop arrives with both of them empty, and
  // so clears them.
  take: (chosen: Partial<NotedCrop>) => noteCrop().set({ ...ofNote.get(), ...chosen }),
}

/** Of other forms that pick here, such as a contributed photo's. */
const ofOthers = {
  get: () => ({
    plantName: cropKeys.cropName.row.get()?.cropName ?? '',
    growthPhaseName: cropKeys.growStage.name.get() ?? '',
    pestName: cropKeys.pestName.name.get() ?? '',
  }),
  // Empty texts are skipped, so the blanks that come with a crop clear nothing here: `CropPicker`
  // removes the old stage and pest keys.
  take({ plantName, growthPhaseName, pestName }: Partial<NotedCrop>) {
    if (plantName) cropKeys.cropName.row.set({ cropName: plantName, classificationId: '' })
    if (growthPhaseName) cropKeys.growStage.name.set(growthPhaseName)
    if (pestName) cropKeys.pestName.name.set(pestName)
  },
}

/** With `forNote` the choice is for the prescription note of the sale under way. */
export default function NoteCropPicker() {
  const { get, take } = getUrlParam('forNote') ? ofNote : ofOthers
  const { plantName, growthPhaseName, pestName } = get()
  return (
    <PopPicker
      crop={{ chosen: plantName, onChoose: row => take({ ...noCrop, plantName: row.nameCn }) }}
      growStage={{ chosen: growthPhaseName, onChoose: row => take({ growthPhaseName: row.growthPhaseName }) }}
      pest={{ chosen: pestName, onChoose: row => take({ pestName: row.pestDistinct }) }}
    />
  )
}
