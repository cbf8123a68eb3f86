/*
 * Shows one supplier and starts what can be done with it. Everything on the page works from the
 * one record that `useFields` loads. Deleting and unbinding end in the list, whereas switching the
 * goods view stays here and puts its result into the record on screen. These three run through the
 * same `submit`.
 */
import { Button } from 'antd-mobile'
import { open } from '../../core/navigation/address'
import { regionText } from '../../core/regions/regionFields'
import { $http, showAnew } from '../../core/servers/server'
import { lostMsg, success } from '../../core/tell'
import { offersStoreBinding } from '../../members/storeBinding'
import { destructive } from '../../ui/buttons'
import { Details } from '../../ui/Details'
import { EntryLine } from '../../ui/Entries'
import { useFields } from '../../ui/forms/useFields'
import { MissingRecord } from '../../ui/MissingRecord'
import { Page } from '../../ui/Page'
import { useSubmit } from '../../ui/submit'
import {
  confirmAbout,
  deleteSupplier,
  goodsViewButton,
  loadSupplier,
  openPurchases,
  returnToList,
  toggleSupplierGoodsView,
} from '../actions'
import { editSupplier } from '../formKeys'
import { supplierKeys } from '../keys'
import { DIRECT_LINK, LINKED, type SupplierRecord } from '../records'

async function unbindWholesaleLink(supplier: SupplierRecord) {
  // Declining ends here with nothing sent. If the request below fails, its error skips both the
  // success message and the return to the list.
  if (!(await confirmAbout(supplier, '解绑'))) return
  await $http({ url: '/Api/Wholesale/Unbind', data: { id: supplier.id }, loading: 'covered', lostMsg })
  success('解绑成功')
  returnToList()
}

const title = '供应商详情'

export default function SupplierDetail() {
  const { submit } = useSubmit()
  const loaded = useFields(loadSupplier)
  const supplier = loaded.fields
  // Without a record the page shows only `MissingRecord`; past this return the code can rely on
  // `supplier`.
  if (!supplier) {
    return (
      <Page title={title}>
        <MissingRecord loading={loaded} />
      </Page>
    )
  }
  // Unbinding is offered only for a direct link that is in the state `LINKED`; `Number` lets a
  // text and a number count alike. An address of '--' is shown as empty, while a missing credit
  // code or licence number is shown as '--'. The name of the bound store comes from the session
  // and not from the record. When the goods view cannot be switched, `showAnew` receives
  // `loaded.load`, as the record on screen may no longer match the server.
  return (
    <Page
      title={title}
      foot={
        <div className="page-buttons">
          {Number(supplier.sourceType) === DIRECT_LINK && Number(supplier.bindState) === LINKED && (
            <Button {...destructive} onClick={() => submit(() => unbindWholesaleLink(supplier))}>
              解绑
            </Button>
          )}
          <Button
            {...destructive}
            onClick={() => submit(async () => (await deleteSupplier(supplier)) && returnToList())}
          >
            删除
          </Button>
          <Button color="primary" onClick={() => editSupplier(supplier.id)}>
            编辑
          </Button>
        </div>
      }
    >
      <Details
        lines={[
          ['供应商名称', supplier.supplierName],
          ['联系人', supplier.contactName],
          ['联系电话', supplier.phone],
          ['所在地区', regionText(supplier)],
          ['详细地址', supplier.address === '--' ? '' : supplier.address],
          ['社会信用代码', supplier.enterpriseCreditCode || '--'],
          ['营业执照号', supplier.businessLicense || '--'],
          offersStoreBinding() && ['绑定店铺', supplierKeys.bindStoreObj.get()],
          ['查看本店库存', supplier.isLookGoods ? '允许' : '不允许'],
        ]}
      />
      <div className="card entries">
        <EntryLine onClick={() => openPurchases(supplier)}>供货记录</EntryLine>
        <EntryLine onClick={() => open('jinhuo_tuihuodanju', { name: supplier.supplierName })}>退货记录</EntryLine>
        <div className="entry">
          <Button
            block
            color="primary"
            fill="outline"
            onClick={() =>
              submit(async () => loaded.change(await toggleSupplierGoodsView(supplier).catch(showAnew(loaded.load))))
            }
          >
            {goodsViewButton(supplier)}
          </Button>
        </div>
      </div>
    </Page>
  )
}
