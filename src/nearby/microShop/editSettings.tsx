import { TextArea } from 'antd-mobile'
import { uncut } from '../../core/input/typedNumber'
import { kept } from '../../core/keys'
import { newestOf } from '../../core/records'
import { $http, $list, type RequestFailure } from '../../core/servers/server'
import { isPeripheryStoreOnlinePay } from '../../core/settings'
import { confirm, lastingAlert, longToast, success } from '../../core/tell'
import { words } from '../../core/values/words'
import { Switch } from '../../ui/choices/Tick'
import { Field } from '../../ui/forms/Field'
import { type FormDialog, openForm, openRecordForm } from '../../ui/forms/formDialog'
import { NumberInput } from '../../ui/forms/NumberInput'
import type { MicroShopGoods, OfferedWays } from '../records'
import { addRequest, type GoodsSettingsForm, goodsSettings, settingsChecks } from './settings'
import { firstQuery, shelfBody, shelfUrl } from './shelf'

/** From so many rows on, nobody waits while the server adds them all. */
const MANY_GOODS = 50

/** The list knows a goods by its name alone, which several may have. Without a name it answers all. */
function goodsNamed(goodsName: string, pageSize: number) {
  const query = shelfBody({ ...firstQuery, goodsName }, kept.storeId.get())
  return $list<MicroShopGoods>({ url: shelfUrl, data: { ...query, pageIndex: 1, pageSize } })
}

const asItIsNow = async (goods: MicroShopGoods) => newestOf(await goodsNamed(goods.goodsName ?? '', 100), goods)

/** All goods at once keep their prices, and some may have none: a farmer could order them for nothing. */
async function mayGoForNothing() {
  const free = (await goodsNamed('', 5000)).filter(({ memberPrice }) => !Number(memberPrice))
  if (free.length === 0) return true
  const names = free.slice(0, 3).map(({ goodsName }) => goodsName)
  return confirm(`${names.join('、')}等 ${free.length} 种商品没有微店售价，将以 ￥0.00 上架。`, {
    ok: '仍要添加',
    cancel: '返回',
  })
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

interface Shop {
  /** The number of rows under the filter in force. */
  listed: number
  /** In a store that has opened online payment every goods offers it. */
  mustPayOnline: boolean
  reload(): unknown
}

/** Has the terms of a goods set and saved; answers them then. */
export const editSettings = (goods: MicroShopGoods, { listed, mustPayOnline, reload }: Shop) =>
  openRecordForm(
    {
      load: () => asItIsNow(goods),
      fieldsOf: now => withPayment(goodsSettings(now), mustPayOnline),
    },
    () => ({
      title: words`${goods.goodsName} ${goods.specifications}`,
      ...settingsDialog(mustPayOnline),
      submit: form => save(form, listed),
      reload,
    }),
  )

/** Sets the terms for all goods at once, and puts them all into the shop. */
export const addAllGoods = (settings: GoodsSettingsForm, { listed, mustPayOnline, reload }: Shop) =>
  openForm({
    title: '添加全部商品',
    fields: withPayment(settings, mustPayOnline),
    ...settingsDialog(mustPayOnline),
    check: mayGoForNothing,
    submit: form => save(form, listed).finally(() => void reload()),
  })

const withPayment = (settings: GoodsSettingsForm, mustPayOnline: boolean): GoodsSettingsForm => ({
  ...settings,
  isOnLinePay: mustPayOnline || settings.isOnLinePay,
})

const settingsDialog = (mustPayOnline: boolean): Pick<FormDialog<GoodsSettingsForm>, 'checks' | 'children'> => ({
  checks: settingsChecks,
  children(form, change) {
    const number = (name: 'stockQuantity' | 'memberPrice' | 'goodsSort', label: string) => (
      <Field label={label}>
        <NumberInput
          {...uncut}
          maxLength={10}
          placeholder={`请输入${label}`}
          value={String(form[name] || '')}
          onChange={typed => change({ [name]: typed })}
        />
      </Field>
    )
    const way = (name: keyof OfferedWays, label: string, disabled = false) => (
      <Field label={label}>
        <Switch checked={form[name]} disabled={disabled} onChange={on => change({ [name]: on })} />
      </Field>
    )
    return (
      <>
        {number('stockQuantity', '库存量')}
        {number('memberPrice', '微店售价')}
        {form.isAllGoods ? (
          <p className="soft">
            将添加本店的全部商品，不只是当前搜索或筛选出的。全部添加不改价：每件商品仍按列表中的售价上架。
          </p>
        ) : (
          number('goodsSort', '销售排序')
        )}
        {way('isOnLinePay', '在线支付', mustPayOnline)}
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
