/*
 * Shows one supplier of the list in two shapes, as the columns of a table and as a card. Both open
 * the same detail page and share the helpers for name, date and buttons, so a change there reaches
 * both. `list` is handed down to the buttons because their deeds alter what it shows. A deletion
 * or an unbinding that was done loads the list again, while switching the stock view edits the one
 * row in place.
 */
import { Tag } from 'antd-mobile'
import { PhoneFill } from 'antd-mobile-icons'
import { open } from '../core/navigation/address'
import { showAnew } from '../core/servers/server'
import { ToMoney } from '../core/values/money'
import { offersStoreBinding, openStoreBinding, unbindStore } from '../members/storeBinding'
import { MoreButton, RowButton } from '../ui/buttons'
import { offerActions } from '../ui/choices/pickAction'
import type { ListPages } from '../ui/lists/listPages'
import type { Table } from '../ui/lists/Rows'
import { useSubmit } from '../ui/submit'
import { deleteSupplier, goodsViewButton, openPurchases, toggleSupplierGoodsView } from './actions'
import { editSupplier } from './formKeys'
import { supplierKeys } from './keys'
import type { SupplierRecord } from './records'
import './SupplierRow.css'

interface Props {
  supplier: SupplierRecord
  list: ListPages<SupplierRecord>
}

function openDetail({ id, bindStoreName }: SupplierRecord) {
  // Set before the page opens, since the address carries just the id. Writing '--' for a supplier
  // without a bound store also replaces the name left by one that was opened earlier.
  supplierKeys.bindStoreObj.set(bindStoreName || '--')
  open('ziliao_gongyingshangguanli_xq', { supplierId: id })
}

/**
 * Keeps the first ten characters, the day of a time such as YYYY-MM-DD hh:mm. A missing time gives
 * undefined, which the card tests before it writes its prefix.
 */
const changedOn = ({ updateTimeString }: SupplierRecord) => updateTimeString?.slice(0, 10)

const nameOf = ({ supplierName, isLookGoods }: SupplierRecord) => (
  <>
    <b>{supplierName}</b>{' '}
    {isLookGoods && (
      <Tag color="primary" fill="outline">
        可查看库存
      </Tag>
    )}
  </>
)

/**
 * The columns are built at each call, so the one for the bound store comes and goes with
 * `offersStoreBinding()`. The card asks the same question for its own line.
 */
export const supplierTable = (list: Props['list']): Table<SupplierRecord> => ({
  onOpen: openDetail,
  columns: [
    { title: '供应商', cell: nameOf },
    { title: '联系电话', cell: supplier => supplier.phone },
    ...(offersStoreBinding()
      ? [{ title: '绑定店铺', cell: (supplier: SupplierRecord) => supplier.bindStoreName || '--' }]
      : []),
    { title: '更新于', cell: changedOn },
    {
      title: '共计供货（元）',
      isFigure: true,
      cell: supplier => <span className="price">{ToMoney(supplier.totalConsumptionAmount)}</span>,
    },
    { title: '操作', isFigure: true, cell: supplier => <SupplierActions supplier={supplier} list={list} /> },
  ],
})

export const SupplierRow = ({ supplier, list }: Props) => (
  <div className="card lines opens" onClick={() => openDetail(supplier)}>
    <span>{nameOf(supplier)}</span>
    <span className="soft">
      <PhoneFill /> {supplier.phone}
    </span>
    {offersStoreBinding() && <span className="soft">绑定店铺：{supplier.bindStoreName || '--'}</span>}
    <span className="soft">
      共计供货：<span className="price">{ToMoney(supplier.totalConsumptionAmount)}</span> 元
    </span>
    <div className="ends">
      <span className="soft clip">{changedOn(supplier) && `更新于 ${changedOn(supplier)}`}</span>
      <SupplierActions supplier={supplier} list={list} />
    </div>
  </div>
)

/** What is done often has a button, the rest stands in the menu. */
function SupplierActions({ supplier, list }: Props) {
  const { submit } = useSubmit()
  const { id, supplierName, phone } = supplier

  // Edits the row instead of reloading, so it does not go through `act`, which expects a boolean.
  // `changed` holds only the new `isLookGoods`: a row with false gets true, and the tag beside the
  // name and the text of the menu entry both follow from it.
  async function toggleGoodsView() {
    const changed = await toggleSupplierGoodsView(supplier).catch(showAnew(list.reload))
    // The row is found by its id among the rows as they are when the answer comes. The others are
    // passed through unchanged.
    list.edit(rows => rows.map(row => (row.id === id ? { ...row, ...changed } : row)))
  }

  /** Deeds answer whether they were done. */
  const act = (deed: () => Promise<boolean>) => () =>
    submit(async () => (await deed().catch(showAnew(list.reload))) && list.reload())

  // One menu entry with two faces. Unbinding goes through `act`, so the list reloads only if it
  // answers true. Binding merely opens the next step, with the supplier's phone and name, and
  // therefore needs no `submit` here.
  const binding = supplier.hasBindStore
    ? { text: '解绑', run: act(() => unbindStore({ id, type: 2 })) }
    : { text: '绑定', run: () => openStoreBinding({ id, phone, type: 2, name: supplierName }) }
  const actions = [
    ...(offersStoreBinding() ? [binding] : []),
    { text: goodsViewButton(supplier), run: () => submit(toggleGoodsView) },
    { text: '删除', run: act(() => deleteSupplier(supplier)) },
  ]
  // The buttons lie inside the card, whose own click opens the detail page. Without stopping the
  // event here, a tap on a button would open that page as well.
  return (
    <div className="supplier-actions" onClick={event => event.stopPropagation()}>
      <RowButton text="供货记录" onClick={() => openPurchases(supplier)} />
      <RowButton text="编辑" onClick={() => editSupplier(id)} />
      <MoreButton label="更多操作" onClick={() => offerActions(supplierName, actions)} />
    </div>
  )
}
