/*
 * Chooses the goods of one diagnosis and the dose of each. The lines chosen so far are read from
 * registGoods at the start and shown above a searchable list of the store's goods; adding, editing
 * and deleting all write the new lines back to that key. The same page serves the prescription
 * form, where several goods can be added in a row, and the prescription sale, where isSale is set
 * and the visit is meant for a single row.
 */
import { Button } from 'antd-mobile'
import { useState } from 'react'
import { back } from '../../core/navigation/address'
import { confirm, toast } from '../../core/tell'
import { toThousands } from '../../core/values/money'
import { words } from '../../core/values/words'
import type { MedicationLine } from '../../sale/prescription/records'
import { RowButton } from '../../ui/buttons'
import { openForm } from '../../ui/forms/formDialog'
import { PagedList } from '../../ui/lists/PagedList'
import { SearchLine, searchedBy } from '../../ui/lists/SearchLine'
import { pulledAsShown, useServerList } from '../../ui/lists/useServerList'
import { Page } from '../../ui/Page'
import { DoseFields } from '../prescriptions/DoseFields'
import { doseChecks, emptyDose, withMedication } from '../prescriptions/dose'
import { medicationKeys } from '../prescriptions/keys'
import type { MedicationGoods } from '../prescriptions/records'
import { Medication } from '../prescriptions/Sheet'

/** The medication of one diagnosis. Every change is handed back at once, so that any way back keeps it. */
export default function MedicationPicker() {
  const list = useServerList<MedicationGoods, { isSelf: boolean; keyword: string }>(
    '/Api/StoreRecipe/Api/GetGoodsPageList',
    { isSelf: true, keyword: '' },
  )
  // The key is read only once, on the first render. From then on this state and the key change
  // together through keep.
  const [lines, setLines] = useState(() => medicationKeys.registGoods.get() ?? [])
  // Gives the first line of these goods, or undefined if they are not chosen yet. The list uses it
  // to show 已选 and to open the dialog with the dose entered before.
  const lineOf = (goods: MedicationGoods) => lines.find(line => line.goodsId === goods.id)

  // Both must be set: the key is what the calling page reads, the state is what this page draws.
  // Setting one alone would let the two drift apart.
  function keep(next: MedicationLine[]) {
    medicationKeys.registGoods.set(next)
    setLines(next)
  }

  /** A sale may have stored two lines of one goods, of which the tapped one is meant. */
  async function addGoods(goods: MedicationGoods, held = lineOf(goods)) {
    // The unit of a line is the specification of its goods. The edit button maps it the other way
    // round, so that a stored line can pass for goods here.
    const { id: goodsId, goodsName, specifications: purchaseUnit } = goods
    // Later entries win: the empty dose, then the held line, then the identity of the goods. A
    // held line with the unit 瓶 whose goods now say 100ml opens with 100ml and keeps its dose.
    // Without a held line only the empty dose and the goods remain.
    const answer = await openForm({
      title: goodsName,
      fields: { ...emptyDose, ...held, goodsId, goodsName, purchaseUnit, stays: false },
      checks: doseChecks,
      // This confirm belongs to the dialog and hides the imported one, which asks a question.
      // Calling it with stays set to true finishes the dialog but keeps the page open. In a sale
      // the button is left out, since one row takes one goods.
      children: (line, change, confirm) => (
        <>
          <DoseFields isChecked line={line} change={change} />
          {!medicationKeys.isSale.get() && (
            <div className="page-buttons">
              <Button color="primary" fill="outline" onClick={() => confirm({ stays: true })}>
                继续添加
              </Button>
            </div>
          )}
        </>
      ),
    })
    // A dialog closed without an answer changes nothing.
    if (!answer) return
    // The flag only steers this page, so it is taken off before the dose is stored.
    const { stays, ...dose } = answer
    keep(withMedication(lines, goods, dose, held))
    // The default is false, so the ordinary confirmation returns to the calling page, with the
    // line already stored.
    if (!stays) back()
  }

  async function delGoods(line: MedicationLine) {
    // The question names the goods, and a refusal leaves the lines as they are.
    if (!(await confirm(words`确认删除该药品吗？（${line.goodsName}）`, { title: '删除', destroys: true }))) return
    keep(lines.filter(other => other.goodsId !== line.goodsId))
    toast('删除成功')
  }

  return (
    <Page title="选择用药" head={<SearchLine placeholder="输入商品名称查找" {...searchedBy(list, 'keyword')} />}>
      {lines.length > 0 && (
        <section className="card" aria-label="已选药品">
          <span className="soft">已选{lines.length}种药品</span>
          {lines.map((line, at) => (
            <Medication key={at} line={line}>
              <span>
                <RowButton
                  text="修改"
                  onClick={() =>
                    void addGoods(
                      { id: line.goodsId, goodsName: line.goodsName, specifications: line.purchaseUnit },
                      line,
                    )
                  }
                />
                <RowButton text="删除" onClick={() => void delGoods(line)} />
              </span>
            </Medication>
          ))}
        </section>
      )}
      <PagedList list={pulledAsShown(list)}>
        {goods => (
          <div className="card field-with-button" onClick={() => addGoods(goods)}>
            <div>
              <b>{goods.goodsName}</b>
              <div className="soft">{goods.specifications}</div>
              <div className="soft">
                会员价 <span className="price">{toThousands(goods.memberPrice)}</span>
                {goods.syncTime && `，更新于 ${goods.syncTime.slice(0, 10)}`}
              </div>
            </div>
            <Button color="primary" fill={lineOf(goods) ? 'solid' : 'outline'}>
              {lineOf(goods) ? '已选' : '添加'}
            </Button>
          </div>
        )}
      </PagedList>
    </Page>
  )
}
