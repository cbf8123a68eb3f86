/*
 * Shows one stored prescription for reading only. The record is fetched by the id in the address
 * and turned into the same shape the form works with, so the sheet's parts can draw it. The
 * consultation comes first, then one tab for each diagnosis with its findings and medication.
 */
import { useState } from 'react'
import { getUrlParam } from '../../core/navigation/address'
import '../../ui/forms/FormPage.css'
import { MissingRecord } from '../../ui/MissingRecord'
import { Page } from '../../ui/Page'
import { useAnswer } from '../../ui/useAnswer'
import { toForm } from '../prescriptions/codec'
import { getPrescriptionDetail } from '../prescriptions/requests'
import { Consultation, DiagnosisTabs, Findings, Medication } from '../prescriptions/Sheet'

export default function PrescriptionDetail() {
  const loaded = useAnswer(async () => toForm(await getPrescriptionDetail(getUrlParam('id') ?? '')))
  const [active, setActive] = useState(0)
  // Until the answer is there the form is undefined, and MissingRecord takes the page, given the
  // whole loading state. The tabs are drawn only when there is a diagnosis, because the active one
  // is read by its index and an empty list has none at 0.
  const { form, diagnoses = [] } = loaded.answer ?? {}
  return (
    <Page title="处方详情">
      {form ? (
        <div className="form-sections">
          <Consultation form={form} />
          {diagnoses.length > 0 && (
            <DiagnosisTabs count={diagnoses.length} active={active} onChange={setActive}>
              <Findings diagnosis={diagnoses[active]} />
              {diagnoses[active].recipeGoodsParams.map((line, at) => (
                <Medication key={at} line={line} />
              ))}
            </DiagnosisTabs>
          )}
        </div>
      ) : (
        <MissingRecord loading={loaded} />
      )}
    </Page>
  )
}
