import { Button, Tag } from 'antd-mobile'
import { MenuTabs } from '../../account/MenuTabs'
import { reload } from '../../core/navigation/address'
import { create } from '../../core/servers/doubt'
import { $http } from '../../core/servers/server'
import { confirm, lostMsg, success } from '../../core/tell'
import { TitleButton } from '../../ui/buttons'
import { textFields } from '../../ui/forms/Field'
import { openForm } from '../../ui/forms/formDialog'
import { PagedList } from '../../ui/lists/PagedList'
import { SearchLine } from '../../ui/lists/SearchLine'
import { useServerList } from '../../ui/lists/useServerList'
import { Page } from '../../ui/Page'
import { useSubmit } from '../../ui/submit'
import type { WarehouseRecord } from '../records'
import './wodecangku.css'

export default function Warehouses() {
  const { submit } = useSubmit()
  const first = { warehouseName: '', status: 1, sortName: 'warehouse', isSort: true }
  const list = useServerList<WarehouseRecord>('/Api/WareHouse/GetPage', first, { lostMsg })

  /** Asks for a name, for a new warehouse or one that there is. */
  async function askName(warehouse?: WarehouseRecord) {
    await openForm({
      title: warehouse ? '编辑仓库' : '新增仓库',
      fields: { warehouseName: warehouse?.warehouseName ?? '' },
      children: (fields, change) =>
        textFields(fields, change)('warehouseName', '仓库名称：*', { autoFocus: true, placeholder: '请输入仓库名称' }),
      checks: [[({ warehouseName }) => !warehouseName, '输入框输入有误！']],
      async submit(fields) {
        const { warehouseName } = fields
        const change = warehouse
          ? $http({ url: '/Api/WareHouse/Update', data: { ...fields, id: warehouse.id }, lostMsg })
          : create({
              name: `仓库“${warehouseName}”`,
              url: '/Api/WareHouse/Add',
              data: fields,
              about: warehouseName.trim(),
              finish: reload,
            })
        await change.finally(list.reload)
        success(warehouse ? '编辑成功!' : '新增成功!')
      },
    })
  }

  async function remove({ id, warehouseName }: WarehouseRecord) {
    const question = (
      <>
        确定删除：{warehouseName}？<div className="soft">该操作执行后，数据不可恢复！</div>
      </>
    )
    if (!(await confirm(question, { title: '删除仓库', destroys: true }))) return
    const url = `/Api/WareHouse/Delete?id=${encodeURIComponent(id)}`
    await $http({ url, loading: 'covered', lostMsg }).finally(list.reload)
    success('删除成功!')
  }

  const { totalCount = 0 } = list
  return (
    <Page
      title="仓库管理"
      swipesBack
      actions={<TitleButton onClick={() => askName()}>新增仓库</TitleButton>}
      head={<SearchLine placeholder="请输入仓库名称" onSearch={warehouseName => list.ask({ warehouseName })} />}
      foot={<MenuTabs of="R_ERP_1007" />}
    >
      {totalCount > 0 && <p className="soft list-count">共 {totalCount} 个仓库</p>}
      <PagedList list={list} idOf={warehouse => warehouse.id}>
        {warehouse => (
          <div className="card warehouse-row">
            <div>
              {warehouse.warehouseName} {warehouse.isDefault && <Tag color="primary">默认</Tag>}
            </div>
            <Button size="small" fill="none" color="primary" onClick={() => askName(warehouse)}>
              编辑
            </Button>
            <Button color="danger" size="small" fill="none" onClick={() => submit(() => remove(warehouse))}>
              删除
            </Button>
          </div>
        )}
      </PagedList>
    </Page>
  )
}
