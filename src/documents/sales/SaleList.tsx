/*
 * Shows the stored sales of a store or of one member, with filters, and lets the user open,
 * export, return or cancel them. A profile supplies what differs between the two requests:
 * address, body fields, extra filters and the cash rule. The filter values live in the server list
 * as a draft and as the query in force, and the row actions follow the latter. The branch also
 * lives outside the page, in a stored key or the address, and is kept in step so that a later
 * visit begins where this one stood. In guide mode a tour stands in for it all.
 */
import { useEffect, useState } from 'react'
import { isChainHead, otherStore, useBranchChoices } from '../../account/branches'
import { kept } from '../../core/keys'
import { getSearchParams, keepArguments, open, replace } from '../../core/navigation/address'
import { success, toast } from '../../core/tell'
import { memberKeys } from '../../members/keys'
import { uiKeys } from '../../ui/keys'
import { daysFilter } from '../../ui/lists/DateQuery'
import { type Filter, selectFilter, textFilter } from '../../ui/lists/filters'
import { listMessages, useServerList } from '../../ui/lists/useServerList'
import { useCancellation } from '../cancellation'
import { getDocument } from '../detail/useDocument'
import { documentKeys } from '../keys'
import { byOrderTime, DocumentList } from '../list/DocumentList'
import {
  cancelledFilter,
  giftFilter,
  goodsNameFilter,
  goodsTypeFilter,
  lastMonths,
  saleTypeFilter,
  useWarehouseFilter,
} from '../list/filters'
import { usePickedPartner } from '../list/usePickedPartner'
import { CANCELLED, PARTLY_RETURNED, type SaleDocumentInfo, type SaleDocumentRow } from '../records'
import { ExportButton } from './goodsLedger'
import { SalesTabs } from './SalesTabs'
import {
  anonymousOnly,
  anonymousOrZeroMarkup,
  type CashOnlyRule,
  saleCancellation,
  saleInfoPath,
  startReturn,
} from './saleActions'
import { saleRows } from './saleRows'
import { SaleListTour } from './tour'

/**
 * The same values start the list and reset it. It is a function so that the months are worked out
 * at the time of the call and not once when the module loads. The branch and `goodsType` are left
 * out and have to be added by whoever needs them.
 */
const unfiltered = () => ({
  ...lastMonths(3),
  storeMemberName: '',
  storeMemberId: '',
  goodsName: '',
  plantName: '',
  orderType: '',
  warehouseId: '',
  isCancelled: false,
  isGift: false,
})
type Query = ReturnType<typeof unfiltered> & { goodsType: string; brachStoreId: string }

/**
 * What sets one sales request apart from another. `Sales` reads these fields and never asks which
 * profile it was given, so a new difference belongs here and not in a condition there.
 */
interface Profile {
  url: string
  /** The fields of the request that are its own. */
  body(query: Query): object
  /** Takes the picked member's id; without it he narrows by his name alone, once that is asked for. */
  idField?: 'storeMemberId'
  /** Rows of the panel that only this request heeds; `flags` go when the page is opened for one member. */
  filters: Filter<Query>[]
  flags: Filter<Query>[]
  /**
   * Laid over `unfiltered()` to form the reset values, so a field named in both takes its value
   * from here.
   */
  alsoResets: Partial<Query>
  /** Opened for one member, it has neither warehouses nor neighbours. */
  isBareForMember: boolean
  cashOnly: CashOnlyRule
}

export const storeSales: Profile = {
  url: '/api/RetailSalesOrder/List',
  idField: 'storeMemberId',
  // The tick for cancelled sales becomes an order state: ticked it sends `CANCELLED`, unticked an
  // empty text. The store id is read when the request is built, and is undefined if no user is
  // kept.
  body: ({ plantName, isCancelled, storeMemberId, brachStoreId, isGift }) => ({
    plantName,
    orderState: isCancelled ? CANCELLED : '',
    storeId: kept.cookieUserInfo.get()?.storeId,
    storeMemberId,
    brachStoreId,
    isGift,
  }),
  filters: [textFilter<Query>({ label: '施用作物：', field: 'plantName', noun: '作物' })],
  flags: [cancelledFilter, giftFilter],
  alsoResets: { goodsType: '' },
  isBareForMember: false,
  cashOnly: anonymousOrZeroMarkup,
}

export const memberSales: Profile = {
  url: '/api/RetailSalesOrder/ListNew',
  // The member comes from the address and not from the query, as this profile has no `idField`.
  // The branch is sent empty even when one is chosen in the panel.
  body: () => ({ brachStoreId: '', storeMemberId: getSearchParams().storeMemberId || null }),
  filters: [],
  flags: [],
  alsoResets: {},
  isBareForMember: true,
  cashOnly: anonymousOnly,
}

const title = '销售单据'

export const SaleList = ({ profile }: { profile: Profile }) =>
  uiKeys.isGuide.get() ? <SaleListTour title={title} /> : <Sales profile={profile} />

/** The branch with which each visit begins: that of the last pick of a member, or else of the address. */
const firstBranch = () =>
  otherStore((isChainHead() && memberKeys.branchStoreId.get()) || getSearchParams().branchStoreId)

/** The next visit, as after a look at a sale, must not go back to a branch that was turned from. */
function keepBranch(chosen: string) {
  // Compared with what a new visit would begin with, not with the last choice, so nothing is
  // written when key and address already lead to this branch.
  if (chosen === firstBranch()) return
  if (chosen) return memberKeys.branchStoreId.set(chosen)
  // Both places must be cleared. `firstBranch` falls back from the key to the address, so with the
  // key alone removed the next visit would take up the address's branch again.
  memberKeys.branchStoreId.remove()
  keepArguments({ branchStoreId: undefined })
}

function Sales({ profile }: { profile: Profile }) {
  // Read once, at the first render, so that later changes to the address, such as the one
  // `keepBranch` makes, do not alter whom the page is for.
  const [{ name, pageType }] = useState(getSearchParams)
  // Stays as it was for the whole visit. If it is empty, neither caller below runs `keepBranch`,
  // so a branch chosen in such a visit is not remembered.
  const [startBranch] = useState(firstBranch)
  const isForMember = pageType === 'member'
  const isBare = isForMember && profile.isBareForMember
  const partner = usePickedPartner<Query>({
    label: '会员：',
    name: 'memberName',
    field: 'storeMemberName',
    idField: profile.idField,
    // The picker works on the draft, whose branch may not be in force yet. It is therefore kept
    // here, before the page is left, as the effect below would see it only once it had been
    // applied.
    openPicker({ brachStoreId }) {
      if (startBranch) keepBranch(brachStoreId)
      open('xuanzehuiyuan', { branchStoreId: brachStoreId })
    },
    isFixed: isForMember,
  })
  const list = useServerList<SaleDocumentRow, Query>(
    profile.url,
    {
      ...unfiltered(),
      goodsType: '',
      // The purchase lists leave their supplier under the same key.
      storeMemberId: (partner.picked?.memberName && partner.picked.id) || '',
      brachStoreId: startBranch,
    },
    {
      ...listMessages,
      // The profile's fields are spread last and win over shared ones of the same name. The typed
      // name goes before the one in the address, and null is sent when there is neither.
      body(query) {
        const { storeMemberName, goodsName, startTime, endTime, orderType, warehouseId, goodsType } = query
        const shared = { goodsName, startTime, endTime, orderType, warehouseId, goodsType, ...byOrderTime }
        return { storeMemberName: storeMemberName || name || null, ...shared, ...profile.body(query) }
      },
    },
  )
  const branches = useBranchChoices({ value: '', label: '无' })
  // Follows the draft, so the choice of warehouses changes with the branch while the panel is
  // still being filled in.
  const warehouseFilter = useWarehouseFilter(list.draft.brachStoreId)
  const cancel = useCancellation()
  const branchInForce = list.query.brachStoreId
  // Runs after the first render and again when another branch comes into force, not while one is
  // merely picked in the draft.
  useEffect(() => {
    if (startBranch) keepBranch(branchInForce)
  }, [branchInForce])

  async function showSaleCancelDialog(row: SaleDocumentRow) {
    // The row is not enough: the checks for an online order, an anonymous buyer and zero markup
    // need the full sale. If none comes back, the cancellation ends here.
    const sale = await getDocument<SaleDocumentInfo>(saleInfoPath, row.id)
    if (!sale) return
    // Its row does not tell, and the buyer's store would keep its side.
    if (sale.onlineOrderId) return toast('线上订单不能在此撤销')
    // Must be stored before `cancel` is called, as nothing after that call sets it.
    documentKeys.creatTimeObj.set(row.createTimeStr ?? '')
    if (!(await cancel({ ...saleCancellation(sale, profile.cashOnly), timeLabel: '撤单时间：', reload: list.reload })))
      return
    success('撤销成功')
    await list.reload()
  }

  function actionsOf(row: SaleDocumentRow) {
    // While a branch is in force the rows can be opened but offer no actions; a cancelled sale
    // offers none either.
    if (branchInForce || row.orderState === CANCELLED) return []
    const giveBack = { text: '零散退货', run: () => startReturn(row.id) }
    // Once some goods have come back, the sale can no longer be cancelled as a whole, and the rest
    // can just be returned.
    return row.orderState === PARTLY_RETURNED
      ? [giveBack]
      : [giveBack, { text: '撤销订单', run: () => showSaleCancelDialog(row) }]
  }

  return (
    <DocumentList<SaleDocumentRow, Query>
      title={name && !list.query.storeMemberName ? `${name}的${title}` : title}
      onBack={() => {
        // The kept branch is dropped on the way out, so it does not carry over to a visit that
        // starts afresh from the index.
        memberKeys.branchStoreId.remove()
        replace('index')
      }}
      actions={<ExportButton />}
      list={list}
      search={{ field: 'storeMemberName', placeholder: '请输入客户姓名' }}
      filters={[
        daysFilter,
        ...(isForMember ? [] : profile.flags),
        goodsNameFilter,
        ...profile.filters,
        branches &&
          selectFilter<Query>({
            label: '分店：',
            field: 'brachStoreId',
            options: branches,
            clears: { warehouseId: '' },
          }),
        partner.filter,
        isBare ? undefined : warehouseFilter,
        saleTypeFilter,
        goodsTypeFilter,
      ]}
      reset={{ ...unfiltered(), ...profile.alsoResets }}
      partner={partner}
      waitsForRows
      rows={{
        ...saleRows,
        // The branch goes along in the address, so the page of the sale knows which store the list
        // was showing.
        onOpen: ({ id }) => open('xiaoshou_xiaoshoudanju_xq', { id, branchStoreId: branchInForce }),
        actions: actionsOf,
      }}
      tabs={!isBare && <SalesTabs />}
    />
  )
}
