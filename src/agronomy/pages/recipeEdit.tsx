import { back, getUrlParam } from '../../core/navigation/address'
import { $record } from '../../core/servers/server'
import { lostMsg } from '../../core/tell'
import { MissingRecord } from '../../ui/MissingRecord'
import { Page } from '../../ui/Page'
import { useAnswer } from '../../ui/useAnswer'
import { FormulaForm, leaveForm } from '../formulas/FormulaForm'
import type { FormulaRecord } from '../formulas/records'

const title = '编辑配方'

export default function RecipeEdit() {
  const url = `/Api/Formula/GetById?id=${encodeURIComponent(getUrlParam('id') ?? '')}`
  const loaded = useAnswer(() => $record<FormulaRecord>({ url, loading: true, lostMsg }))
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
