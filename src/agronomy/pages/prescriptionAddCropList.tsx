/*
 * Picks the crop of a prescription and writes its name and id to the form's key.
 */
import { getUrlParam } from '../../core/navigation/address'
import { CropPicker, NothingToPick } from '../../sale/note/cropPickers'
import { formKeys } from '../prescriptions/keys'

export default function PrescriptionCropPicker() {
  // Any other pop, or none, shows that there is nothing to pick.
  if (getUrlParam('pop') !== 'crop') return <NothingToPick />
  return (
    <CropPicker
      title="新增处方-选择作物"
      chosen={formKeys.selCropName.get()?.cropName}
      onChoose={crop => formKeys.selCropName.set({ cropName: crop.nameCn, classificationId: crop.id })}
    />
  )
}
