/** What the library does to a row. */
import { forgetPagesOf, open } from '../../core/navigation/address'
import { $http } from '../../core/servers/server'
import { confirm, lostMsg, success } from '../../core/tell'
import { words } from '../../core/values/words'
import { ChoiceButtons } from '../../ui/choices/ChoiceButtons'
import { openForm } from '../../ui/forms/formDialog'
import { formulaKeys } from '../keys'
import { editedLines } from './draft'
import { forgetDraft } from './keptDraft'
import type { FormulaListRow } from './records'
import type { SourceCode } from './sources'

export interface RowAction {
  text: string
  /** Answers true when the lists have changed. */
  run(row: FormulaListRow): unknown
}

/**
 * The `true` is what `run` answers for changed lists. If the request rejects, neither the success
 * message nor the `true` comes, and the caller gets the rejection.
 */
async function post(action: string, doneText: string, data?: object) {
  await $http({ url: `/Api/Formula/${action}`, data, loading: true, lostMsg })
  success(doneText)
  return true
}

/**
 * A missing id is sent as an empty text, not as the word "undefined".
 */
export const collectFormula = (commonFormulaId: string | null | undefined, doneText: string) =>
  post(`CollectionFormula?CommonFormulaId=${encodeURIComponent(commonFormulaId ?? '')}`, doneText)

/** One call deletes an own formula and drops a collected copy. */
async function remove({ formula }: FormulaListRow, doneText: string) {
  const id = formula?.id ?? ''
  const isDone = await post(`Delete?id=${encodeURIComponent(id)}`, doneText)
  // Comes after the server's answer, so a delete that was rejected leaves the formula's pages
  // remembered.
  forgetPagesOf(id)
  return isDone
}

/**
 * The value is sent and the label shown: '5' becomes `5公里`.
 */
const distances = ['5', '10', '20', '50'].map(value => ({ value, label: `${value}公里` }))

const edit: RowAction = {
  text: '编辑',
  run({ formula, goodsList }) {
    // The former draft goes before this row's goods are noted, so that forgetting cannot take them
    // along.
    forgetDraft()
    if (goodsList) formulaKeys.recipeGoods.set(editedLines(goodsList))
    open('recipeEdit', { id: formula?.id })
  },
}

const share: RowAction = {
  text: '共享',
  async run({ formula }) {
    const shared = await openForm({
      title: '是否确定共享此配方？',
      fields: { sharedDistance: '5' },
      children: ({ sharedDistance }, change) => (
        <>
          <b>{formula?.formulaName}</b>
          <ChoiceButtons
            label="共享距离："
            wide
            options={distances}
            value={sharedDistance}
            onChange={value => change({ sharedDistance: value })}
          />
        </>
      ),
      // The fields of the dialog join the id in one body: for formula `f` and the preset distance,
      // `storeFormulaId` 'f' and `sharedDistance` '5'.
      submit: fields => post('Shear', '您已成功共享!', { storeFormulaId: formula?.id, ...fields }),
    })
    // `undefined` counts as not shared, and the lists are then not reported as changed.
    return shared !== undefined
  },
}

const saleDocuments: RowAction = {
  text: '销售单据',
  run: ({ formula }) => open('recipeSalePaper', { id: formula?.id }),
}

/**
 * The buttons of a row by the source it comes from, in this order. The `Record` type demands an
 * entry for each source, so one without actions, as `qypf`, has an empty list. Of the two sources
 * that use `remove`, `wdpf` asks for confirmation first, while `wdsc` drops the copy at once.
 */
export const rowActions: Record<SourceCode, RowAction[]> = {
  wdpf: [
    saleDocuments,
    share,
    edit,
    {
      text: '删除',
      run: async row =>
        (await confirm(words`是否确定删除该配方？（${row.formula?.formulaName}）`, { destroys: true })) &&
        remove(row, '删除成功'),
    },
  ],
  qypf: [],
  gxpf: [{ text: '收藏', run: ({ formula }) => collectFormula(formula?.commonFormulaId, '收藏成功') }],
  wdgx: [
    saleDocuments,
    { text: '取消共享', run: ({ formula }) => post('CancelShear', '取消共享成功', { storeFormulaId: formula?.id }) },
  ],
  wdsc: [saleDocuments, { text: '取消收藏', run: row => remove(row, '取消收藏成功') }],
}
