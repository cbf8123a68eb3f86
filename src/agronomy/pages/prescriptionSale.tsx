/*
 * Finds a stored prescription by crop and pest, lets its medication be adapted, and starts a
 * retail sale with it. The statistics supply the crops, their pests and the id of the prescription
 * behind each pest. Goods are chosen on the medication picker's page, so the state on screen is
 * written to keys before that visit and put together again afterwards. An adapted prescription has
 * to be complete and is saved as a new one on the way to the sale; an unchanged one goes there
 * directly.
 */
import { Button } from 'antd-mobile'
import { useState } from 'react'
import { back, backOrReplace, open } from '../../core/navigation/address'
import { success, toast } from '../../core/tell'
import { beginPrescriptionSale } from '../../sale/leaving'
import type { MedicationLine, PrescriptionRecord } from '../../sale/prescription/records'
import { ChoiceField } from '../../ui/forms/Field'
import { useFields } from '../../ui/forms/useFields'
import { MissingRecord } from '../../ui/MissingRecord'
import { Page } from '../../ui/Page'
import { useSubmit } from '../../ui/submit'
import { handOver, isComplete, isRewritten, rowPicked, type SaleDiagnosis } from '../prescriptions/adapting'
import { addPrescription } from '../prescriptions/addPrescription'
import { pickOne } from '../prescriptions/choices'
import { toForm } from '../prescriptions/codec'
import { cleanSession, medicationKeys, visitKeys } from '../prescriptions/keys'
import { getPrescriptionDetail, getPrescriptionStatisticsData, type PrescribedCrop } from '../prescriptions/requests'
import { SaleMedication } from '../prescriptions/SaleMedication'
import { Consultation, DiagnosisTabs, Findings } from '../prescriptions/Sheet'

/** The prescription on screen, and what it was found by: the two fields may have moved on since. */
interface Loaded {
  crop: string
  pest: string
  /**
   * The record as the server gave it. Changes on screen go into diagnoses, never into this.
   */
  detail: PrescriptionRecord
  diagnoses: SaleDiagnosis[]
  /**
   * Index into diagnoses, counted from 0.
   */
  activeTab: number
}

/**
 * An unknown crop gives an empty list, so callers need no check of their own.
 */
const pestsOf = (crops: PrescribedCrop[], crop: string) => crops.find(row => row.cropName === crop)?.children ?? []

/**
 * Looks up the prescription id by the two names and takes the first match. If 水稻 has the child 稻瘟病
 * with recipeId 7, prescription 7 is fetched and shown from its first tab. Without an id there is
 * a toast and undefined, and a request that fails rejects.
 */
async function load(crops: PrescribedCrop[], crop: string, pest: string): Promise<Loaded | undefined> {
  const id = pestsOf(crops, crop).find(row => row.content === pest)?.recipeId
  if (!id) return void toast('请重新选择作物！')
  const detail = await getPrescriptionDetail(id)
  return { crop, pest, detail, diagnoses: toForm(detail).diagnoses, activeTab: 0 }
}

/**
 * Stores all that afterVisit needs, then opens the picker. The diagnoses are stored as edited so
 * far, as they can't be had from the server.
 */
function selectGoods({ crop, pest, diagnoses, activeTab }: Loaded, row: MedicationLine) {
  visitKeys.selCropLabel.set(crop)
  visitKeys.selCropPestLabel.set(pest)
  visitKeys.recipeListForm.set(diagnoses)
  visitKeys.recipeGoodsParams.set(diagnoses[activeTab].recipeGoodsParams)
  // The key of this row later tells which row the picked goods belong to.
  visitKeys.record.set(row)
  medicationKeys.activeTab.set(activeTab)
  // Does two jobs: the picker hides its button for adding more, and afterVisit recognises the
  // return by it.
  medicationKeys.isSale.set(true)
  // The picker starts from the goods of this row alone. For a row without goods the key has to be
  // removed, or goods left from an earlier visit would appear as chosen and be taken for the pick.
  if (row.goodsId) medicationKeys.registGoods.set([row])
  else medicationKeys.registGoods.remove()
  open('prescriptionAddGoodsList')
}

/** What was on screen before a visit to the medication picker, with the goods that was picked there. */
async function afterVisit(crops: PrescribedCrop[]): Promise<Loaded | undefined> {
  const [crop, pest] = [visitKeys.selCropLabel.get(), visitKeys.selCropPestLabel.get()]
  // Without both names and the sale flag this is an ordinary opening of the page, which starts
  // blank.
  if (!crop || !pest || !medicationKeys.isSale.get()) return undefined
  // The record is fetched again, while the edited diagnoses come from the keys below.
  const loaded = await load(crops, crop, pest)
  const activeTab = medicationKeys.activeTab.get() ?? 0
  const [rows, row] = [visitKeys.recipeGoodsParams.get(), visitKeys.record.get()]
  const picked = medicationKeys.registGoods.get()
  // If the rows, the tapped row or the pick is missing, this is not a list of rows and the
  // diagnosis stays as it was stored. Otherwise only the diagnosis of the active tab gets new
  // rows: with activeTab 1 that is the second one.
  const recipeGoodsParams = rows && row && picked && rowPicked(rows, row.key, picked)
  const diagnoses = visitKeys.recipeListForm
    .get()
    ?.map((diagnosis, at) => (at === activeTab && recipeGoodsParams ? { ...diagnosis, recipeGoodsParams } : diagnosis))
  // Cleared only after everything has been read, so that the next opening starts blank. A load
  // that throws never gets here, and the keys remain for another try.
  cleanSession()
  return loaded && diagnoses ? { ...loaded, diagnoses, activeTab } : loaded
}

async function selectPrescription({ detail, diagnoses }: Loaded) {
  const prescription = handOver(detail, diagnoses)
  const isNew = isRewritten(diagnoses)
  // Completeness is asked only of a rewritten prescription. A stored one that was not touched is
  // sold as it is.
  if (isNew && !isComplete(diagnoses)) return toast('请检查用药列表是否填写完整')
  function sell() {
    beginPrescriptionSale(prescription)
    backOrReplace('xiaoshou_lingshou_xzhp')
  }
  // A rewritten prescription is saved first, and sell is handed over as the step to follow. It
  // must not be called here as well, or the sale would begin twice.
  if (isNew) {
    await addPrescription(prescription, sell)
    success('操作成功')
  }
  sell()
}

/** Finds a prescription by crop and pest, and hands it to the retail sale. */
export default function PrescriptionSale() {
  const [loaded, setLoaded] = useState<Loaded>()
  // The crops have to be there before afterVisit, which looks up the prescription in them. The
  // fields then start with the crop and pest of that visit, or empty.
  const choice = useFields(async () => {
    const crops = await getPrescriptionStatisticsData()
    const before = await afterVisit(crops)
    setLoaded(before)
    return { crops, crop: before?.crop ?? '', pest: before?.pest ?? '' }
  })
  const { crops = [], crop = '', pest = '' } = choice.fields ?? {}
  const { submit, pending } = useSubmit()

  async function toSelectCrop() {
    // A row without a crop name yields an empty array, which flatMap drops, so no blank choice is
    // offered.
    const names = crops.flatMap(row => row.cropName ?? [])
    const crop = await pickOne('选择作物', names)
    if (!crop) return
    // The pest belonged to the crop before and is cleared. The prescription on screen stays until
    // another one is found.
    choice.change({ crop, pest: '' })
    // The crop is passed along because the variable of this render still holds the former one.
    await toSelectCropPest(crop)
  }

  async function toSelectCropPest(crop: string) {
    const names = pestsOf(crops, crop).map(row => row.content)
    const pest = await pickOne('选择病/虫/草害', names)
    const found = pest && (await load(crops, crop, pest))
    // Reached with nothing both when the picker was closed and when no prescription was found. The
    // pest is set only after a successful load, so a failed choice changes neither the field nor
    // the screen.
    if (!found) return
    choice.change({ pest })
    setLoaded(found)
  }

  /** After a change of crop no pest is chosen yet, and the prescription on screen is still that of the crop before. */
  const choose = async (shown: Loaded) => (pest ? selectPrescription(shown) : toast('请选择病/虫/草害'))

  function leave() {
    // Drops what was stored for a picker visit, so that it can't be taken up at the next opening.
    cleanSession()
    back()
  }

  return (
    <Page
      title="处方销售"
      onBack={leave}
      foot={
        loaded && (
          <div className="page-buttons">
            <Button color="primary" loading={pending} onClick={() => void submit(() => choose(loaded))}>
              选用此处方
            </Button>
          </div>
        )
      }
    >
      {choice.fields ? (
        <div className="form-sections prescription-sale">
          <section className="card">
            <ChoiceField label="作物" placeholder="请选择" text={crop} onClick={toSelectCrop} />
            <ChoiceField
              label="病/虫/草害"
              placeholder="请选择"
              text={pest}
              onClick={() => (crop ? toSelectCropPest(crop) : toSelectCrop())}
            />
          </section>
          {loaded && <Diagnoses loaded={loaded} onChange={setLoaded} />}
          {loaded && <Consultation form={toForm(loaded.detail).form} />}
        </div>
      ) : (
        <MissingRecord loading={choice} />
      )}
    </Page>
  )
}

/**
 * Holds no state of its own: a change of tab or medication goes up as a new Loaded. The edited
 * diagnosis replaces the active one, found by identity, and the others stay the same objects.
 */
function Diagnoses({ loaded, onChange }: { loaded: Loaded; onChange(loaded: Loaded): void }) {
  const { diagnoses, activeTab } = loaded
  const diagnosis = diagnoses[activeTab]
  // A prescription without diagnoses has nothing at index 0 and draws no tabs.
  if (!diagnosis) return null
  return (
    <DiagnosisTabs
      count={diagnoses.length}
      active={activeTab}
      onChange={activeTab => onChange({ ...loaded, activeTab })}
    >
      <Findings diagnosis={diagnosis} />
      <SaleMedication
        diagnosis={diagnosis}
        onChange={edited =>
          onChange({ ...loaded, diagnoses: diagnoses.map(one => (one === diagnosis ? edited : one)) })
        }
        selectGoods={row => selectGoods(loaded, row)}
      />
    </DiagnosisTabs>
  )
}
