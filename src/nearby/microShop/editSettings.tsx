import { Switch, TextArea } from 'antd-mobile'
import { kept } from '../../core/keys'
import { $http, $list, type RequestFailure } from '../../core/servers/server'
import { isPeripheryStoreOnlinePay } from '../../core/settings'
import { lastingAlert, longToast, success } from '../../core/tell'
import { words } from '../../core/values/words'
import { Field } from '../../ui/forms/Field'
import { openForm } from '../../ui/forms/formDialog'
import { NumberInput } from '../../ui/forms/NumberInput'
import type { MicroShopGoods, OfferedWays } from '../records'
import { addRequest, type GoodsSettingsForm, settingsChecks, withChanges } from './settings'
import { firstQuery, shelfBody, shelfUrl } from './shelf'

/** From so many rows on, nobody waits while the server adds them all. */
const MANY_GOODS = 50

/** The list knows a goods by its name alone, which several may have. */
async function asItIsNow(shown: GoodsSettingsForm, form: GoodsSettingsForm): Promise<GoodsSettingsForm> {
  const query = shelfBody({ ...firstQuery, goodsName: shown.goodsName ?? '' }, kept.storeId.get())
  const data = { ...query, pageIndex: 1, pageSize: 100 }
  const namesakes = await $list<MicroShopGoods>({ url: shelfUrl, data, loading: 'covered' })
  const now = namesakes.find(({ id }) => id === shown.goodsId)
  return now ? withChanges(now, shown, form) : form
}

async function save(form: GoodsSettingsForm, listed: number) {
  const request = { url: '/Api/PripheryStoreGoods/Add', data: addRequest(form, isPeripheryStoreOnlinePay) }
  if (!form.isAllGoods || listed < MANY_GOODS) {
    await $http({ ...request, loading: 'covered' })
    return success('操作成功')
  }
  longToast('操作成功,当前数据过多服务器正在加速处理，请稍后手动刷新查看！')
  $http({ ...request, showMsg: false, outlivesPage: true, isLong: true }).catch(({ answer }: RequestFailure) =>
    answer
      ? lastingAlert(words`微店商品没有添加成功：${answer.msg}`)
      : lastingAlert('添加全部微店商品没有收到结果，请到农资微店刷新核对。', '结果未知'),
  )
}

/**
 * Has the terms set and saved; answers them then. `listed` is the number of rows under the filter in force. In a store
 * that has opened online payment every goods offers it.
 */
export const editSettings = (settings: GoodsSettingsForm, shop: { listed: number; mustPayOnline: boolean }) =>
  openForm({
    title: settings.isAllGoods ? '添加全部商品' : words`${settings.goodsName} ${settings.specifications}`,
    fields: { ...settings, isOnLinePay: shop.mustPayOnline || settings.isOnLinePay },
    checks: settingsChecks,
    submit: async form => save(form.isAllGoods ? form : await asItIsNow(settings, form), shop.listed),
    children(form, change) {
      const number = (name: 'stockQuantity' | 'memberPrice' | 'goodsSort', label: string, decimals: number) => (
        <Field label={label}>
          <NumberInput
            decimals={decimals}
            maxLength={10}
            placeholder={`请输入${label}`}
            value={String(form[name] || '')}
            onChange={typed => change({ [name]: typed })}
          />
        </Field>
      )
      const way = (name: keyof OfferedWays, label: string, disabled = false) => (
        <Field label={label}>
          <Switch aria-label={label} checked={form[name]} disabled={disabled} onChange={on => change({ [name]: on })} />
        </Field>
      )
      return (
        <>
          {number('stockQuantity', '库存量', 0)}
          {number('memberPrice', '微店售价', Infinity)}
          {form.isAllGoods ? (
            <p className="soft">全部添加不改价：每件商品仍按列表中的售价上架。</p>
          ) : (
            number('goodsSort', '销售排序', 0)
          )}
          {way('isOnLinePay', '在线支付', shop.mustPayOnline)}
          {way('isSigningPay', '货到付款')}
          {way('isStorePickup', '是否自提')}
          {way('isStoreDelivery', '是否外送')}
          <Field label="补充信息">
            <TextArea
              maxLength={200}
              value={form.goodsExtendInfo}
              onChange={goodsExtendInfo => change({ goodsExtendInfo })}
            />
          </Field>
        </>
      )
    },
  })
