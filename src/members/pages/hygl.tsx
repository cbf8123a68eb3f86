import { useBranchChoices, useMemberRights } from '../../account/branches'
import { MenuTabs } from '../../account/MenuTabs'
import { hasRestrictedRole } from '../../account/menu'
import { open, replace } from '../../core/navigation/address'
import { AppName } from '../../core/settings'
import type { Action } from '../../ui/choices/ActionButtons'
import { FilterBar } from '../../ui/lists/FilterBar'
import { textFilter } from '../../ui/lists/filters'
import { SearchLine, searchedBy } from '../../ui/lists/SearchLine'
import { listMessages, useServerList } from '../../ui/lists/useServerList'
import { MoreMenu } from '../../ui/MoreMenu'
import { Page } from '../../ui/Page'
import {
  deleteMember,
  finishing,
  openFarmerBind,
  openSales,
  permits,
  setCreditMoney,
  unbindFarmerUser,
} from '../actions'
import { openAddMemberDialog } from '../form/quickAdd'
import { chainFilter } from '../list/chainFilter'
import { creditFigures, MemberRows } from '../list/MemberRows'
import { anyMember, type MemberSearch, useMemberSearch } from '../list/useMemberSearch'
import { openPointsExchange } from '../points/pointsExchange'
import { usePlatformExchange } from '../points/usePlatformExchange'
import type { MemberRecord } from '../records'
import { offersStoreBinding, openStoreBinding, unbindStore } from '../storeBinding'

type Query = MemberSearch & { brachStoreId: string }

const everybody: Query = { ...anyMember, brachStoreId: '' }

/** The members with their points and credit, and all that the store does to them from a list. */
export default function MembersWithActions() {
  const list = useServerList<MemberRecord, Query>('/api/Member/SearchMember', everybody, listMessages)
  const may = useMemberRights()
  const branches = useBranchChoices()
  const openMemberSearch = useMemberSearch(search => list.ask({ ...search, brachStoreId: '' }))
  const openPlatformScoreExchange = usePlatformExchange(list.reload)
  const { brachStoreId } = list.draft
  const finish = finishing(list.reload)

  function actionsOf(member: MemberRecord): Action[] {
    const { id, phoneNumber, isBind } = member
    const binding = { id, phone: phoneNumber === '--' ? '' : phoneNumber, type: 1 } as const
    return [
      { text: '赊销额度', run: () => permits(may, 'credit') && setCreditMoney(list.reload, member) },
      { text: '消费记录', run: () => openSales({ ...member, branchStoreId: brachStoreId || member.branchStoreId }) },
      { text: '积分兑换', run: () => openPointsExchange(member, list) },
      { text: '兑换记录', run: () => open('ziliao_huiyuanguanli_dhjl', { id }) },
      ...(isBind
        ? [
            { text: `兑换${AppName}积分`, run: () => openPlatformScoreExchange(member) },
            { text: '解绑农户', run: () => finish(unbindFarmerUser(member), '解绑成功') },
          ]
        : [{ text: '绑定农户', run: () => openFarmerBind(member) }]),
      ...(offersStoreBinding()
        ? [
            { text: '绑定店铺', run: () => openStoreBinding(binding) },
            { text: '解绑店铺', run: () => finish(unbindStore(binding), '解绑成功') },
          ]
        : []),
      { text: '删除', run: () => permits(may, 'delete') && finish(deleteMember(member), '删除成功') },
    ]
  }

  const menu = [
    !brachStoreId && { text: '新增会员', onClick: () => open('ziliao_huiyuanguanli_add') },
    { text: '快速新增', onClick: async () => (await openAddMemberDialog()) && list.ask(everybody) },
    { text: '会员查询', onClick: openMemberSearch },
    !hasRestrictedRole() && {
      text: '统一设置赊销额度',
      onClick: () => permits(may, 'creditOfAll') && setCreditMoney(list.reload),
    },
  ]

  return (
    <Page
      title="会员积分与赊销"
      onBack={() => replace('index')}
      actions={<MoreMenu actions={menu.filter(entry => entry !== false)} />}
      head={
        <div className="search-head">
          <SearchLine placeholder="请输入会员姓名" {...searchedBy(list, 'memberName')} />
          <FilterBar<Query>
            list={list}
            reset={anyMember}
            filters={[
              textFilter({ label: '会员卡号：', field: 'memberNumber', noun: '会员卡号' }),
              textFilter({ label: '联系电话：', field: 'phoneNumber', noun: '联系电话' }),
              textFilter({ label: '家庭住址：', field: 'address', noun: '家庭住址' }),
              branches?.length ? chainFilter(branches) : undefined,
            ]}
          >
            <span className="soft">共 {list.totalCount ?? '--'} 位会员</span>
          </FilterBar>
        </div>
      }
      foot={<MenuTabs of="R_ERP_1008" />}
    >
      <MemberRows list={list} figures={creditFigures} actions={actionsOf} />
    </Page>
  )
}
