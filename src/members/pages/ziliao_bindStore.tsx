import { useEffect } from 'react'
import { backTo, getUrlParam } from '../../core/navigation/address'
import { regionOf } from '../../core/regions/regionFields'
import { $http } from '../../core/servers/server'
import { choose, lostMsg, success, toast } from '../../core/tell'
import { words } from '../../core/values/words'
import { useServerList } from '../../ui/lists/useServerList'
import { useSubmit } from '../../ui/submit'
import { memberKeys } from '../keys'
import type { PlatformStore, StoreBinding } from '../records'
import { askForKeyword, hasKeyword, type StoreQuery, StoreSearch } from '../registered/StoreSearch'

/** What a supplier takes over of the store that it is bound to. */
const detailsOf = (store: PlatformStore) => ({
  supplierName: store.name,
  phone: store.contactInformation,
  contactName: store.legalPersonName,
  address: store.address,
  ...regionOf(store),
  enterpriseCreditCode: store.enterpriseCreditCode || null,
  businessLicense: store.businessLicense || null,
})

/**
 * Asks whether the store's details shall replace the supplier's. Yes and no both bind him; only “取消” answers undefined
 * and binds nothing.
 */
async function supplierRequest({ id, type, name }: StoreBinding, store: PlatformStore) {
  const question = '当前供应商信息与原先不符，是否确认覆盖?（注意：若选择覆盖，原先的进货单据供应商信息依旧不会改变）'
  const answer = store.name === name ? '否' : await choose(question, '是否确认覆盖', ['是', '否'])
  if (!answer) return undefined
  const override = answer === '是'
  return { id, type, override, storeId: store.id, ...(override && detailsOf(store)) }
}

/** Binds a member or a supplier to a registered store. */
export default function BindStore() {
  const { submit } = useSubmit()
  const binding = memberKeys.bindStore.get()
  const isSupplier = getUrlParam('type') === 'gys'
  const first = { keyword: binding?.phone ?? '' }
  const list = useServerList<PlatformStore, StoreQuery>(
    ({ keyword }) => `/Api/Store/Search?keyword=${encodeURIComponent(keyword)}`,
    first,
    { pageSize: 'all', body: () => ({}), accepts: hasKeyword, lostMsg, keepsRows: true },
  )
  useEffect(() => {
    if (!hasKeyword(first)) askForKeyword()
  }, [])

  async function bind(store: PlatformStore) {
    if (!binding) return toast('请先选择要绑定的会员或供应商')
    const { id, type } = binding
    const data = isSupplier ? await supplierRequest(binding, store) : { id, storeId: store.id, type }
    if (!data) return
    await $http({ url: '/Api/Member/BindStore', data, loading: 'covered', lostMsg })
    success('绑定成功')
    backTo(isSupplier ? 'ziliao_gongyingshangguanli' : 'ziliao_huiyuanguanli')
  }

  return (
    <StoreSearch
      title="绑定店铺"
      list={list}
      hint={words`点击店铺，即与${isSupplier ? '供应商' : '会员'}${binding?.name}绑定`}
      onChoose={store => submit(() => bind(store))}
    />
  )
}
