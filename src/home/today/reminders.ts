/** What the shop should see to: the home page looks for it at each visit. */

import { useEffect, useState } from 'react'
import { hiddenReminders } from '../../core/keys'
import { open } from '../../core/navigation/address'
import { $http } from '../../core/servers/server'
import type { Entry } from '../../core/storage/keyForms'
import { dateText, now } from '../../core/values/time'
import { words } from '../../core/values/words'
import { replenish } from '../../suppliers/distributors/replenish'
import type { DistributorShortage } from '../records'

export interface Reminder {
  id: string
  title: string
  content: string
  /** Set once the user wants no more of its kind. */
  hidden?: Entry<boolean>
  /** What he can do about it, the usual way first. */
  ways: { text: string; go(): void }[]
  /** Leaves it for later. */
  close: string
}

const lowStock: Reminder = {
  id: 'stock',
  title: '库存预警',
  content: '您的部分商品库存已不足，请及时补充库存！',
  ways: [{ text: '查看明细', go: () => open('huopinkucun', { earlyWarningState: 1 }) }],
  close: '关闭',
}

const nearExpiry: Reminder = {
  id: 'expiry',
  title: '商品临期预警',
  content: '您的部分商品库存已临近过期，请及时清理库存！！',
  ways: [{ text: '查看明细', go: () => open('tempGoods') }],
  close: '关闭',
}

const shortDistributor = ({
  storeId,
  storeName,
  getGetStoreGoodsListEntities: goods,
}: DistributorShortage): Reminder => ({
  id: `distributor ${storeId}`,
  title: '分销商库存预警',
  content: words`${storeName}：${(goods ?? []).map(one => words`${one.goodsName} ${one.specifications} 缺${one.poornum}`).join('，')}`,
  ways: [
    { text: '查看明细', go: () => open('distributorInventory', { disId: storeId }) },
    { text: '分销配货', go: () => replenish(storeId, goods ?? []) },
  ],
  close: '关闭',
})

const wrongBankCard = (cardId?: string): Reminder => ({
  id: 'bankCard',
  title: '收款账号异常',
  content: '检测到您的收款银行卡信息异常，导致资金发放失败，是否前去修改？',
  ways: [{ text: '确定', go: () => open('bankCardAdd', { id: cardId }) }],
  close: '取消',
})

/** A refusal is told, a lost request is not. */
const ask = <Data, Extend = unknown>(url: string) => $http<Data, Extend>({ url, lostMsg: '' })

/** The bank refused the card that the store's money is paid out to. */
async function needUpdateBankCard(): Promise<Reminder[]> {
  const { data, dataExtend } = await ask<boolean, { inCardId: string } | null>('/Api/SWBankCard/IsANewBankCode')
  return data ? [wrongBankCard(dataExtend?.inCardId)] : []
}

const kinds: { hidden?: Entry<boolean>; load(): Promise<Reminder[]> }[] = [
  {
    hidden: hiddenReminders.hideStockAlert,
    load: async () => ((await ask<boolean>('/Api/GoodsStock/EarlyWarning')).data ? [lowStock] : []),
  },
  {
    hidden: hiddenReminders.hideTempGoodsAlert,
    load: async () => ((await ask<boolean>('/Api/GoodsStock/GoodsStockTempMessage')).data ? [nearExpiry] : []),
  },
  {
    hidden: hiddenReminders.hideDisGoodsAlert,
    async load() {
      const { data } = await ask<DistributorShortage[] | null>('/Api/GoodsStockSupplier/GetStoreGoodsList')
      return (data ?? []).map(shortDistributor)
    },
  },
  { load: needUpdateBankCard },
]

function toldToday() {
  const told = hiddenReminders.toldReminders.get()
  return told?.day === dateText(now()) ? told.ids : []
}

/** The reminders of this visit, and the one to put to the user now: one after another, and each once a day. */
export function useReminders() {
  const [reminders, setReminders] = useState<Reminder[]>([])
  const [told, setTold] = useState(toldToday)
  useEffect(() => {
    for (const { hidden, load } of kinds) {
      if (hidden?.get()) continue
      load().then(found => setReminders(earlier => [...earlier, ...found.map(one => ({ ...one, hidden }))]))
    }
  }, [])

  return {
    reminders,
    current: reminders.find(reminder => !told.includes(reminder.id)),
    tell({ id }: Reminder) {
      const ids = [...told, id]
      hiddenReminders.toldReminders.set({ day: dateText(now()), ids })
      setTold(ids)
    },
    hide({ hidden }: Reminder) {
      hidden?.set(true)
      setReminders(reminders.filter(other => other.hidden !== hidden))
    },
  }
}
