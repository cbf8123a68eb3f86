/** The draft outlasts its page, which is left for every picker and starts anew on the way back. */
import { getStoreInfo } from '../../account/ownStore'
import { open } from '../../core/navigation/address'
import { ownIn, replaceStored } from '../../core/servers/replaceStored'
import { $http, orElse } from '../../core/servers/server'
import { withoutRepeats } from '../../sale/prescription/prescription'
import type { PrescriptionRecord } from '../../sale/prescription/records'
import { measureTree } from './codec'
import { cropPicked, type Draft, digest, draftOf, medicationPicked, memberPicked } from './draft'
import { forgetForm, formKeys, medicationKeys } from './keys'
import type { PrescriptionConfig } from './records'
import { getPestsList, getPrescriptionDetail } from './requests'

/** The draft of this prescription, or with an empty `id` of a new one. What another one left behind is thrown away. */
export async function openDraft(id: string): Promise<Draft> {
  if (formKeys.id.get() !== id) forgetForm()
  formKeys.id.set(id)
  getConfig().catch(orElse(undefined))
  const kept = keptDraft()
  if (kept) return withChoices(kept)
  if (!id) return newDraft()
  const draft = draftOf(await getPrescriptionDetail(id))
  formKeys.ownPrescriptions.set([digest(draft)])
  const { cropName, memberId, memberName, memberPhone } = draft
  formKeys.selCropName.set({ cropName, classificationId: '' })
  formKeys.prescriptionAddMemberSelect.set({ id: memberId, memberName, phoneNumber: memberPhone })
  return draft
}

/** Undefined where the user rather keeps what a colleague has stored. */
export async function updatePrescription(id: string, record: PrescriptionRecord) {
  const newest = digest(draftOf(await getPrescriptionDetail(id)))
  const sent = digest(draftOf(record))
  return replaceStored('处方', { ...ownIn(formKeys.ownPrescriptions), newest, sent }, () =>
    $http({ url: '/Api/StoreRecipe/Update', data: withoutRepeats({ id, ...record }), loading: 'covered' }),
  )
}

async function newDraft(): Promise<Draft> {
  const store = await getStoreInfo().catch(orElse(undefined))
  return draftOf({ cropDoctor: store?.legalPersonName, clinicNumber: store?.clinicNumber })
}

function keptDraft(): Draft | undefined {
  const form = formKeys.someFormData.get()
  const diagnoses = formKeys.recipeListFormData.get()
  if (!form || !diagnoses?.length) return undefined
  return { ...form, diagnoses, activeTab: Math.min(medicationKeys.activeTab.get() ?? 0, diagnoses.length - 1) }
}

/** Takes in what a picker has handed back. Each choice counts once: what is typed after it stays. */
async function withChoices(kept: Draft): Promise<Draft> {
  let draft = kept
  const crop = formKeys.selCropName.get()?.cropName
  if (crop && crop !== draft.cropName) {
    const pests = await getPestsList(crop).catch(orElse(undefined))
    const names = pests?.map(pest => pest.pestDistinct)
    draft = cropPicked(draft, crop, names)
  }
  const visited = formKeys.prescriptionPicker.get()
  const member = visited === 'member' && formKeys.prescriptionAddMemberSelect.get()
  if (member) draft = memberPicked(draft, member)
  const lines = visited === 'medication' && medicationKeys.registGoods.get()
  if (lines) draft = medicationPicked(draft, lines)
  formKeys.prescriptionPicker.remove()
  keepDraft(draft)
  return draft
}

export function keepDraft({ diagnoses, activeTab, ...form }: Draft) {
  formKeys.someFormData.set(form)
  formKeys.recipeListFormData.set(diagnoses)
  medicationKeys.activeTab.set(activeTab)
}

export function toSelectMember() {
  formKeys.prescriptionPicker.set('member')
  // Or the way back without a choice would bring the former one again.
  formKeys.prescriptionAddMemberSelect.remove()
  open('prescriptionAddMemberList')
}

export function toSelectGoods({ diagnoses, activeTab }: Draft) {
  formKeys.prescriptionPicker.set('medication')
  medicationKeys.isSale.remove()
  medicationKeys.registGoods.set(diagnoses[activeTab].recipeGoodsParams)
  open('prescriptionAddGoodsList')
}

/** Sees to it that the options lie under their keys. They are asked for until they have come once. */
export async function getConfig() {
  if (formKeys.onlyOnce.get()) return
  const config = (await $http<PrescriptionConfig>({ url: '/Api/StoreRecipe/GetConfig', loading: true })).data ?? {}
  formKeys.fyjdRe.set(config.fyjd ?? [])
  formKeys.shbwRe.set(config.shbw ?? [])
  formKeys.zzRe.set(config.zz ?? [])
  formKeys.bzRe.set(config.bz ?? [])
  formKeys.csRe.set(measureTree(config))
  formKeys.onlyOnce.set(true)
}
