/*
 * Keeps a store's crop prescriptions, and draws statistics and usage notes from them. Lookups by
 * id pass the user's store along, and the lists start from `prescriptionsOf` for that store. `row`
 * is the short form that the page and the detail share. The statistics read diagnoses through
 * `toForm` and `resultsOf`, not from the kept record directly.
 */
import { toForm } from '../../src/agronomy/prescriptions/codec'
import { distinct } from '../../src/core/records'
import type { PrescriptionRecord } from '../../src/sale/prescription/records'
import { type Action, ok, only, page } from '../erp'
import { catalogueOf } from '../ledger/goods'
import {
  addPrescription,
  clinicConfig,
  type Prescription,
  prescriptionById,
  prescriptionsOf,
  stored,
} from '../ledger/prescriptions'
import { isFound } from './answers/goods'

export const GetConfig: Action = () => ok(clinicConfig)

export const Add: Action<PrescriptionRecord> = ({ world, user, body }) => {
  addPrescription(world, user.storeId, body)
  return ok(true)
}

export const Update: Action<PrescriptionRecord> = ({ world, user, body }) => {
  // Copies the new form over the existing object, which so keeps its place in the list. A field
  // that the new form lacks keeps its old value.
  Object.assign(prescriptionById(world, user.storeId, body.id), stored(world, body))
  return ok(true)
}

export const Delete: Action = ({ world, user, query }) => {
  // The lookup hands over the object itself, and the list is rebuilt without exactly that one.
  const gone = prescriptionById(world, user.storeId, query.get('id'))
  world.prescriptions = world.prescriptions.filter(prescription => prescription !== gone)
  return ok(true)
}

const row = (prescription: Prescription) =>
  only(prescription, 'id', 'memberName', 'cropName', 'cropArea', 'createDate', 'cropDoctor')

export const GetDetail: Action = ({ world, user, query }) => {
  const prescription = prescriptionById(world, user.storeId, query.get('id'))
  return ok({
    ...row(prescription),
    ...only(prescription, 'memberId', 'memberPhone', 'memberAddress', 'clinicNumber', 'remark', 'imageUrls'),
    ...only(prescription, 'auxeItem', 'recipeItem'),
  })
}

/**
 * Both ends of the period are included. The keyword may be in the crop or in the member's name;
 * without one, a prescription still needs at least one of the two names to be listed.
 */
export const GetPageList: Action = ({ world, user, body }) =>
  page(
    prescriptionsOf(world, user.storeId)
      .filter(({ createDate }) => body.startTime <= createDate && createDate <= body.endTime)
      .filter(({ cropName, memberName }) => [cropName, memberName].some(name => name?.includes(body.keyword ?? '')))
      .map(row),
    body,
  )

/** Of its diagnoses; one without any stands under an empty one. */
function resultsOf(prescription: Prescription): string[] {
  // `|| []` makes a diagnosis without a result vanish from the list: "A" and an empty one give
  // just "A".
  const results = toForm(prescription).diagnoses.flatMap(one => one.justifyResult || [])
  return results.length > 0 ? results : ['']
}

/** A crop and a result stand for the newest prescription that has both. */
export const GetStoreRecipeStatisticsList: Action = ({ world, user }) => {
  const all = prescriptionsOf(world, user.storeId)
  // Groups by crop once, so that both lists below count over the same groups.
  const crops = distinct(all.map(({ cropName }) => cropName)).map(cropName => ({
    cropName,
    own: all.filter(prescription => prescription.cropName === cropName),
  }))
  // A prescription with several results counts under each. One prescription with results A and B
  // gives its crop 1 in `list1`, but two rows of 1 in `list2`.
  return ok({
    list1: crops.map(({ cropName, own }) => ({ cropName, count: own.length })),
    list2: crops.flatMap(({ cropName, own }) =>
      distinct(own.flatMap(resultsOf)).map(content => {
        // There is at least one match, because `content` was taken from these same prescriptions,
        // so `found[0]` exists. That it is the newest rests on the order in which
        // `prescriptionsOf` hands them out.
        const found = own.filter(prescription => resultsOf(prescription).includes(content))
        return { cropName, content, count: found.length, recipeId: found[0].id }
      }),
    ),
  })
}

export const GetStoreRecipeListByGoodsId: Action = ({ world, user, query }) => {
  // Goes down from prescriptions to recipe items to goods lines, with an empty list for a missing
  // part. Lines of other goods, or without a note, turn into `[]` and vanish. At most ten
  // different notes are answered.
  const notes = prescriptionsOf(world, user.storeId)
    .flatMap(prescription => prescription.recipeItem ?? [])
    .flatMap(item => item.registGoods ?? [])
    .flatMap(line => (line.goodsId === query.get('goodsId') && line.useContent) || [])
  return ok(distinct(notes).slice(0, 10))
}

/** Pesticides and fertilisers on the shelf, in their smallest packages. */
export const GetGoodsPageList: Action = ({ world, user, body }) =>
  page(
    catalogueOf(world, user.storeId)
      .filter(goods => goods.packageLevel === 1 && goods.state === 1 && !goods.isEnable)
      .filter(goods => [1, 4].includes(Number(goods.goodsType)) && isFound(goods, { goodsName: body.keyword }))
      .map(goods => ({ ...only(goods, 'id', 'goodsName', 'memberPrice'), specifications: goods.specPackage })),
    body,
  )
