/*
 * Opens the formula form on an empty record; after saving, one button goes back, the other to
 * 'recipe'.
 */
import { back, openOrReturn } from '../../core/navigation/address'
import { FormulaForm } from '../formulas/FormulaForm'

export default () => (
  <FormulaForm
    title="新增配方"
    record={{}}
    url="/Api/Formula/Add"
    buttons={[
      { text: '保存并返回', onSaved: back },
      { text: '保存', onSaved: () => openOrReturn('recipe') },
    ]}
  />
)
