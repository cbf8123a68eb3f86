/** The two kinds of account, as the one set of pages tells them apart. */

import { kept } from '../../core/keys'
import { back, replace } from '../../core/navigation/address'
import { $list, type Request } from '../../core/servers/server'
import type { Entry } from '../../core/storage/keyForms'
import { lostMsg } from '../../core/tell'
import type { MemberRecord } from '../../members/records'
import type { SupplierChoice } from '../../stock/records'
import { type Option, toldApart } from '../../ui/choices/options'
import { moneyKeys } from '../keys'
import type { AccountSummary, CreditBillEntry, CreditBillType } from './records'

export interface AccountsQuery {
  /** Undefined until the first search. */
  name?: string
  branchId: string
}

/** A member or a supplier; the label tells him from his namesakes. */
export type HolderChoice = Option & { name?: string | null }

export interface Holder {
  storeMemberType: number
  noun: string
  /** What the names of its five pages begin with. */
  pages: string
  keys: { account: Entry<AccountSummary>; entry: Entry<CreditBillEntry> }
  /** Its accounts are the chain's: the head looks at each branch, and a branch needs a right to add to one of them. */
  isChainWide: boolean
  accounts: { body(query: AccountsQuery): object; leave(): void }
  typesUrl: string
  /** The label of the type by which money is paid ahead. */
  prepayment: string
  /** `billType` is undefined until one was chosen. */
  entries: { body(billType?: CreditBillType['value']): object; emptyLaterMsg: string }
  detail: { unit: string; returnType: number; returnPage: string; documentPage: string; onTheWay?: string }
  newAccount: {
    /** There may be thousands. */
    choices(manner: Pick<Request, 'loading' | 'lostMsg'>): Promise<HolderChoice[]>
    /** Its pickers ask the server at each tap, or once as the form opens. */
    asksAtEachTap: boolean
    greysButtons: boolean
    backTo: string
  }
}

const ownStoreId = () => kept.cookieUserInfo.get()?.storeId

export const member: Holder = {
  storeMemberType: 1,
  noun: '会员',
  pages: 'zijin_wodezhangkuan_vip',
  keys: { account: moneyKeys.wdzk_selectVip, entry: moneyKeys.wdzk_vip_detail },
  isChainWide: true,
  accounts: {
    body: ({ name, branchId }) => ({ storeMemberType: 1, storeUserName: name, storeId: branchId || undefined }),
    leave: () => replace('allMenu'),
  },
  typesUrl: '/Api/CreditBill/SaleCreditType',
  prepayment: '预收账单',
  entries: {
    body: (billType = '') => ({ billType, sortName: 'createTime', storeId: '', isSort: true }),
    emptyLaterMsg: '未查询到更多数据',
  },
  detail: { unit: '', returnType: 4, returnPage: 'xiaoshou_tuihuodanju_xq', documentPage: 'xiaoshou_xiaoshoudanju_xq' },
  newAccount: {
    async choices(manner) {
      const data = { memberName: '', getCount: 0 }
      const members = await $list<MemberRecord>({ url: '/Api/Member/GetMemberList', data, ...manner })
      const label = toldApart(members, one => [one.memberName, one.phoneNumber || one.memberNumber])
      return members.map(one => ({ value: one.id, name: one.memberName, label: label(one) }))
    },
    asksAtEachTap: false,
    greysButtons: true,
    backTo: 'ziliao_huiyuanguanli',
  },
}

export const supplier: Holder = {
  storeMemberType: 2,
  noun: '供应商',
  pages: 'zijin_wodezhangkuan_gys',
  keys: { account: moneyKeys.wdzk_selectgys, entry: moneyKeys.wdzk_detail },
  isChainWide: false,
  accounts: {
    body: ({ name = '' }) => ({ storeMemberType: 2, storeUserName: name, storeId: ownStoreId() }),
    leave: () => back(),
  },
  typesUrl: '/Api/CreditBill/PurchaseCreditType',
  prepayment: '预付账单',
  entries: {
    body: billType => ({ billType: billType ?? null, storeId: ownStoreId() }),
    emptyLaterMsg: '未查询到相关数据',
  },
  detail: {
    unit: ' 元',
    returnType: 6,
    returnPage: 'jinhuo_tuihuodanju_xiangqing',
    documentPage: 'jinhuo_jinhuodanju_xiangqing',
    onTheWay: '跳转到订单详情页面',
  },
  newAccount: {
    async choices(manner) {
      const url = '/Api/Supplier/GetAllSupplierNameWithBalanceList'
      const suppliers = await $list<SupplierChoice>({ url, ...manner })
      const label = toldApart(suppliers, one => [one.supplierName, one.phone])
      return suppliers.map(one => ({ value: one.id, name: one.supplierName, label: label(one) }))
    },
    asksAtEachTap: true,
    greysButtons: false,
    backTo: 'ziliao_gongyingshangguanli',
  },
}

/** The members of the signed-in store alone, whether it heads a chain or not. */
export const ownMembersBody = ({ name = '' }: AccountsQuery) => ({
  storeMemberType: 1,
  storeUserName: name,
  storeId: ownStoreId(),
})

export const getTypes = ({ typesUrl }: Holder) => $list<CreditBillType>({ url: typesUrl, loading: true, lostMsg })
