import { Button, Tag } from 'antd-mobile'
import { PhoneFill } from 'antd-mobile-icons'
import { open, placeInHistory } from '../core/navigation/address'
import { showAnew } from '../core/servers/server'
import { ToMoney } from '../core/values/money'
import { offersStoreBinding, openStoreBinding, unbindStore } from '../members/storeBinding'
import type { ListPages } from '../ui/lists/listPages'
import { MoreMenu } from '../ui/MoreMenu'
import { useSubmit } from '../ui/submit'
import { deleteSupplier, goodsViewButton, openPurchases, toggleSupplierGoodsView } from './actions'
import { editSupplier } from './formKeys'
import { supplierKeys } from './keys'
import type { SupplierRecord } from './records'
import './SupplierRow.css'

/** A supplier in the list: what is done often has a button, the rest stands in its menu. */
export function SupplierRow({ supplier, list }: { supplier: SupplierRecord; list: ListPages<SupplierRecord> }) {
  const { submit } = useSubmit()
  const { id, supplierName, phone, bindStoreName } = supplier

  function openDetail() {
    supplierKeys.bindStoreObj.set(bindStoreName || '--')
    open('ziliao_gongyingshangguanli_xq', { supplierId: id, place: placeInHistory() })
  }

  async function toggleGoodsView() {
    const changed = await toggleSupplierGoodsView(supplier)
    list.edit(rows => rows.map(row => (row.id === id ? { ...row, ...changed } : row)))
  }

  /** Deeds answer whether they were done. */
  const act = (deed: () => Promise<boolean>) => () =>
    submit(async () => (await deed().catch(showAnew(list.reload))) && list.reload())

  const binding = supplier.hasBindStore
    ? { text: '解绑', onClick: act(() => unbindStore({ id, type: 2 })) }
    : { text: '绑定', onClick: () => openStoreBinding({ id, phone, type: 2, name: supplierName }) }
  const actions = [
    ...(offersStoreBinding() ? [binding] : []),
    { text: goodsViewButton(supplier), onClick: () => submit(toggleGoodsView) },
    { text: '删除', onClick: act(() => deleteSupplier(supplier)) },
  ]

  return (
    <div className="card supplier-row">
      <div className="supplier-row-facts" onClick={openDetail}>
        <b>{supplierName}</b>{' '}
        {supplier.isLookGoods && (
          <Tag color="primary" fill="outline">
            可查看库存
          </Tag>
        )}
        <div className="soft">
          <PhoneFill /> {phone}
        </div>
        {offersStoreBinding() && <div className="soft">绑定店铺：{bindStoreName || '--'}</div>}
        <div className="soft">
          共计供货：<span className="price">{ToMoney(supplier.totalConsumptionAmount)}</span> 元
        </div>
      </div>
      <MoreMenu actions={actions} />
      <div className="supplier-row-foot">
        <span className="soft clip">
          {supplier.updateTimeString && `更新于 ${supplier.updateTimeString.slice(0, 10)}`}
        </span>
        <Button size="small" fill="none" color="primary" onClick={() => openPurchases(supplier)}>
          供货记录
        </Button>
        <Button size="small" fill="none" color="primary" onClick={() => editSupplier(id, placeInHistory())}>
          编辑
        </Button>
      </div>
    </div>
  )
}
