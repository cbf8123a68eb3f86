/*
 * Lists the store's warehouses and lets them be added, renamed and deleted. The add and rename
 * dialogs share one name field and one check. After each change the list is loaded again from the
 * server and not edited in place, and for adding and deleting this happens on failure too, because
 * a lost answer doesn't tell whether the change was made.
 */
import { Tag } from 'antd-mobile'
import { MenuTabs } from '../../account/MenuTabs'
import { reload } from '../../core/navigation/address'
import { newestOf } from '../../core/records'
import { create } from '../../core/servers/book'
import { $http } from '../../core/servers/server'
import { confirm, lostMsg, success } from '../../core/tell'
import { RowButton, TitleButton } from '../../ui/buttons'
import { textFields } from '../../ui/forms/Field'
import { type FormDialog, openForm, openRecordForm } from '../../ui/forms/formDialog'
import { PagedList } from '../../ui/lists/PagedList'
import { SearchLine } from '../../ui/lists/SearchLine'
import { useServerList } from '../../ui/lists/useServerList'
import { Page } from '../../ui/Page'
import { useSubmit } from '../../ui/submit'
import type { WarehouseRecord } from '../records'
import { getWarehousesInUse } from '../warehouses'

/**
 * Gives the form its fields from a record, with an empty text for a missing name. The type of the
 * dialog's fields is taken from it as well.
 */
const nameOf = ({ warehouseName }: WarehouseRecord) => ({ warehouseName: warehouseName ?? '' })

/**
 * A check pairs a condition with its message, and the condition is true when the input is wrong:
 * an empty name brings the message.
 */
const nameDialog: Pick<FormDialog<ReturnType<typeof nameOf>>, 'children' | 'checks'> = {
  children: (fields, change) =>
    textFields(fields, change)('warehouseName', '仓库名称：*', { autoFocus: true, placeholder: '请输入仓库名称' }),
  checks: [[({ warehouseName }) => !warehouseName, '输入框输入有误！']],
}

export default function Warehouses() {
  const { submit } = useSubmit()
  // The query the list starts with; a search asks again with a new `warehouseName`.
  const first = { warehouseName: '', status: 1, sortName: 'warehouse', isSort: true }
  const list = useServerList<WarehouseRecord>('/Api/WareHouse/GetPage', first, { lostMsg })

  const addWarehouse = () =>
    openForm({
      title: '新增仓库',
      fields: { warehouseName: '' },
      ...nameDialog,
      async submit(fields) {
        const { warehouseName } = fields
        // Tells `create` what is being added: a name for messages, the trimmed name as its
        // subject, and a page reload as the closing step.
        const told = { name: `仓库“${warehouseName}”`, about: warehouseName.trim(), finish: reload }
        // `finally` reloads the list on either outcome but passes a failure on, so the success
        // message below appears only when the warehouse was added.
        await create({ ...told, url: '/Api/WareHouse/Add', data: fields }).finally(list.reload)
        success('新增成功!')
      },
    })

  // Fetches the warehouses again before the form opens and fills it from what `newestOf` finds for
  // the listed one, so that the user doesn't edit a name that has since changed.
  const rename = (listed: WarehouseRecord) =>
    openRecordForm({ load: async () => newestOf(await getWarehousesInUse(), listed), fieldsOf: nameOf }, ({ id }) => ({
      title: '编辑仓库',
      ...nameDialog,
      async submit(fields) {
        // The id is written after the fields, so nothing in the form can replace it.
        await $http({ url: '/Api/WareHouse/Update', data: { ...fields, id }, lostMsg })
        success('编辑成功!')
      },
      reload: list.reload,
    }))

  async function remove({ id, warehouseName }: WarehouseRecord) {
    const question = (
      <>
        确定删除：{warehouseName}？<div className="soft">该操作执行后，数据不可恢复！</div>
      </>
    )
    // Nothing is sent unless the user agrees, as a deletion can't be taken back.
    if (!(await confirm(question, { title: '删除仓库', destroys: true }))) return
    const url = `/Api/WareHouse/Delete?id=${encodeURIComponent(id)}`
    // The list is loaded again even if the deletion fails, while the failure itself still goes on
    // to `submit` and skips the success message.
    await $http({ url, loading: 'covered', lostMsg }).finally(list.reload)
    success('删除成功!')
  }

  // Undefined until the first answer, so the count is hidden while loading; a count of 0 is still
  // shown.
  const { totalCount } = list
  return (
    <Page
      title="仓库管理"
      swipesBack
      actions={<TitleButton onClick={() => void addWarehouse()}>新增仓库</TitleButton>}
      head={<SearchLine placeholder="请输入仓库名称" onSearch={warehouseName => list.ask({ warehouseName })} />}
      foot={<MenuTabs of="R_ERP_1007" />}
    >
      {totalCount !== undefined && <p className="soft list-count">共 {totalCount} 个仓库</p>}
      <PagedList list={list} idOf={warehouse => warehouse.id}>
        {warehouse => (
          <div className="card ends">
            <span>
              {warehouse.warehouseName}{' '}
              {warehouse.isDefault && (
                <Tag fill="outline" color="primary">
                  默认
                </Tag>
              )}
            </span>
            <span>
              <RowButton text="编辑" onClick={() => void rename(warehouse)} />
              <RowButton text="删除" onClick={() => submit(() => remove(warehouse))} />
            </span>
          </div>
        )}
      </PagedList>
    </Page>
  )
}
