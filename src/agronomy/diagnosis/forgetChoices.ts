import { diagnosisKeys } from '../keys'

/** Smart diagnosis and the photo's form begin without crop and pest, in whatever shape they were kept. */
export function forgetChoices() {
  const { cropName, pestName, landStorage, photoCircumstances } = diagnosisKeys
  for (const key of [cropName, pestName, landStorage, photoCircumstances]) key.remove()
}
