/*
 * Lists the stores of one kind that are bound to this store, with a search by name and filters by
 * contact and phone. `kind` supplies the wording, the flag that the server selects by and the
 * switches of the permission dialog, so the list itself never asks which kind it shows. Search and
 * filters edit the query of `list`, which loads the pages. What a row does runs through `doing`,
 * while the dialogs receive `list.reload` as well.
 */
import { Tag } from 'antd-mobile'
import { replace } from '../../core/navigation/address'
import { showAnew } from '../../core/servers/server'
import { RowButton, TitleButton } from '../../ui/buttons'
import { FilterBar } from '../../ui/lists/FilterBar'
import { textFilter } from '../../ui/lists/filters'
import { PagedList } from '../../ui/lists/PagedList'
import { SearchLine, searchedBy } from '../../ui/lists/SearchLine'
import { listMessages, useServerList } from '../../ui/lists/useServerList'
import { Page } from '../../ui/Page'
import { useSubmit } from '../../ui/submit'
import { deleteBinding, showPermissionSet } from './actions'
import { openBindDialog } from './bindDialog'
import { type BindingKind, type BranchRecord, isInForce, stateName } from './records'

/**
 * Serves three ends: the query the list starts with, what the filter bar resets to, and the source
 * of the `Query` type. A new filter needs its field here first.
 */
const everyStore = { branchStoreName: '', contactName: '', contactPhone: '' }
type Query = typeof everyStore

interface Props {
  kind: BindingKind
  /** A tap on a row; the list loads again when it answers that something was done. */
  onOpen(binding: BranchRecord): unknown
}

/** The stores of one kind that are bound to this one. */
export function BindingList({ kind, onOpen }: Props) {
  const { noun, isChainStore } = kind
  const { submit } = useSubmit()
  const list = useServerList<BranchRecord, Query>('/Api/BranchStore/GetBranchStoreList', everyStore, {
    pageSize: 15,
    // The kind is added when the request is built and is no part of the query, so resetting the
    // filters cannot drop it.
    body: query => ({ ...query, isChainStore }),
    ...listMessages,
  })
  // Makes a click handler from an action. The list reloads only after a truthy answer, so a
  // deletion that was declined, which answers false, leaves it alone. The permission dialog
  // answers nothing and is given `list.reload` for that reason. `void` drops the result of the
  // reload, so `submit` does not wait for it.
  const doing = (action: () => unknown) => () => submit(async () => (await action()) && void list.reload())

  // The count is tested against undefined, so a total of 0 is still shown. A row has no tag when
  // `stateName` is empty, which is so for every state but 1 and 3.
  return (
    <Page
      title={`${noun}管理`}
      swipesBack
      onBack={() => replace('index')}
      actions={<TitleButton onClick={() => submit(() => openBindDialog(kind, list.reload))}>新增{noun}</TitleButton>}
      head={
        <div className="search-head">
          <SearchLine placeholder={`输入${noun}名称查找${noun}`} {...searchedBy(list, 'branchStoreName')} />
          <FilterBar
            list={list}
            reset={everyStore}
            filters={[
              textFilter<Query>({
                label: '联系人',
                field: 'contactName',
                noun: '联系人',
                placeholder: '请输入联系人名称',
              }),
              textFilter<Query>({
                label: '联系电话',
                field: 'contactPhone',
                noun: '电话',
                placeholder: '请输入联系电话',
              }),
            ]}
          >
            {list.totalCount !== undefined && <span className="soft">共 {list.totalCount} 家</span>}
          </FilterBar>
        </div>
      }
    >
      <PagedList list={list} idOf={binding => binding.id}>
        {binding => (
          <div className="card lines opens" onClick={doing(() => onOpen(binding))}>
            <div>
              <b>{binding.branchStoreName}</b>{' '}
              {stateName(binding) && (
                <Tag fill="outline" color={isInForce(binding) ? 'primary' : 'default'}>
                  {stateName(binding)}
                </Tag>
              )}
            </div>
            <div className="soft number">
              {binding.contactName} 电话:{binding.contactPhone}
            </div>
            <div className="soft number">绑定:{binding.bindDate?.split(' ')[0]}</div>
            <div className="row-buttons">
              <RowButton
                text="权限设置"
                onClick={doing(() => showPermissionSet(binding, kind.permissions, list.reload))}
              />
              <RowButton text="删除" onClick={doing(() => deleteBinding(binding, kind).catch(showAnew(list.reload)))} />
            </div>
          </div>
        )}
      </PagedList>
    </Page>
  )
}
