import { CropPicker } from '../../sale/note/cropPickers'
import { formKeys } from '../prescriptions/keys'

export default () => (
  <CropPicker
    title="新增处方-选择作物"
    chosen={formKeys.selCropName.get()?.cropName}
    onChoose={crop => formKeys.selCropName.set({ cropName: crop.nameCn, classificationId: crop.id })}
  />
)
