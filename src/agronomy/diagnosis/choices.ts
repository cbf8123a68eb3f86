import { getUrlParam } from '../../core/navigation/address'
import { cropKeys } from '../../sale/keys'
import { diagnosisKeys } from '../keys'

/** Smart diagnosis and the photo's form begin without crop and pest, in whatever shape they were kept. */
export function forgetChoices() {
  const { landStorage, photoCircumstances } = diagnosisKeys
  for (const key of [cropKeys.cropName.name, cropKeys.pestName.name, landStorage, photoCircumstances]) key.remove()
}

/** The address holds it too, for the way back: a formula's form, reached from the solution, takes these keys over. */
export const chosenName = (key: 'cropName' | 'pestName') => getUrlParam(key) ?? cropKeys[key].name.get() ?? ''
