/*
 * Sends a new prescription to the server through `create`, named after its crop, and passes
 * `finish` and the data along.
 */
import { create } from '../../core/servers/book'
import { words } from '../../core/values/words'

interface Prescription {
  memberName?: string | null
  cropName?: string | null
}

export const addPrescription = (data: Prescription, finish: () => void) =>
  create({
    name: words`${data.cropName}处方`,
    url: '/Api/StoreRecipe/Add',
    about: [data.memberName, data.cropName],
    partner: data.memberName,
    data,
    finish,
  })
