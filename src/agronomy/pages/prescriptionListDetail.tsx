import { useState } from 'react'
import { getUrlParam } from '../../core/address'
import { MissingRecord, useForm } from '../../ui/FormPage'
import { Page } from '../../ui/Page'
import { toForm } from '../prescriptions/codec'
import { getPrescriptionDetail } from '../prescriptions/requests'
import { Consultation, DiagnosisTabs, Findings, Medication } from '../prescriptions/Sheet'

export default function PrescriptionDetail() {
  const loaded = useForm(async () => toForm(await getPrescriptionDetail(getUrlParam('id') ?? '')))
  const [active, setActive] = useState(0)
  const { form, diagnoses = [] } = loaded.fields ?? {}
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
        <MissingRecord form={loaded} />
      )}
    </Page>
  )
}
