/*
 * Loads the formula whose id is in the address and hands it to the shared form, which saves it to
 * the Modify address. Without an answer, MissingRecord stands on a page of the same title.
 */
import { back, getUrlParam } from '../../core/navigation/address'
import { MissingRecord } from '../../ui/MissingRecord'
import { Page } from '../../ui/Page'
import { useAnswer } from '../../ui/useAnswer'
import { FormulaForm, leaveForm } from '../formulas/FormulaForm'
import { getFormula } from '../formulas/getFormula'

const title = '编辑配方'

export default function RecipeEdit() {
  const loaded = useAnswer(() => getFormula(getUrlParam('id') ?? ''))
  // The form is mounted only once there is an answer, so it never starts from an empty record.
  return loaded.answer ? (
    <FormulaForm
      title={title}
      record={loaded.answer}
      url="/Api/Formula/Modify"
      buttons={[{ text: '保存', onSaved: back }]}
    />
  ) : (
    <Page title={title} onBack={leaveForm}>
      <MissingRecord loading={loaded} />
    </Page>
  )
}
