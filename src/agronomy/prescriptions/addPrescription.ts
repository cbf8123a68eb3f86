import { create } from '../../core/servers/doubt'
import { words } from '../../core/values/words'

export const addPrescription = (data: { memberName?: string | null; cropName?: string | null }, finish: () => void) =>
  create({
    name: words`${data.cropName}处方`,
    partner: data.memberName,
    url: '/Api/StoreRecipe/Add',
    data,
    about: [data.memberName, data.cropName],
    finish,
  })
