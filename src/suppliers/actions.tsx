/** What the list, the detail and the form do to a supplier. */
import { backTo, forgetPagesOf, getUrlParam, open } from '../core/navigation/address'
import { $http, $record } from '../core/servers/server'
import { forgetChosen } from '../core/storage/keyForms'
import { confirm, lostMsg, success, yesOrNo } from '../core/tell'
import type { SupplierRecord } from './records'

/** The supplier that the page's address names. The answer need not repeat the id. */
export async function loadSupplier(): Promise<SupplierRecord> {
  const id = getUrlParam('supplierId') ?? ''
  const url = `/Api/Supplier/GetUpdateSupplierBySupplierId?supplierId=${encodeURIComponent(id)}`
  return { ...(await $record<SupplierRecord>({ url, lostMsg })), id }
}

export const returnToList = () => backTo('ziliao_gongyingshangguanli')

export const openPurchases = ({ supplierName }: SupplierRecord) => open('jinhuo_jinhuodanju', { name: supplierName })

/** Asks "确认删除？" and the like, and names whom it is about. */
export const confirmAbout = ({ supplierName, phone }: SupplierRecord, deed: string) =>
  confirm(
    <>
      确认{deed}？
      <div className="soft">
        {supplierName} {phone}
      </div>
    </>,
    { title: deed, ...yesOrNo, destroys: true },
  )

/** Answers whether it was deleted. */
export async function deleteSupplier(supplier: SupplierRecord): Promise<boolean> {
  if (!(await confirmAbout(supplier, '删除'))) return false
  await $http({
    url: `/api/Supplier/Delete?supplierId=${encodeURIComponent(supplier.id)}`,
    loading: 'covered',
    lostMsg,
  })
  forgetPagesOf(supplier.id)
  forgetChosen(supplier.id)
  success('删除成功')
  return true
}

export const goodsViewButton = ({ isLookGoods }: SupplierRecord) =>
  isLookGoods ? '不允许其查看本店库存' : '允许其查看本店库存'

/** Grants the view of this store's stock, or takes it; answers the field as it is now. */
export async function toggleSupplierGoodsView({ id, isLookGoods }: SupplierRecord) {
  const url = `/Api/Supplier/SetIsLookGoods?id=${encodeURIComponent(id)}&islookgoods=${!isLookGoods}`
  await $http({ url, loading: true, lostMsg })
  success('操作成功')
  return { isLookGoods: !isLookGoods }
}
