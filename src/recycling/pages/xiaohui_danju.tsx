import { useEffect } from 'react'
import { back, open, placeInHistory } from '../../core/address'
import { ToMoney, ToQuit, ToWeight } from '../../core/money'
import { uploadUnit } from '../../core/settings'
import { TitleButton } from '../../ui/buttons'
import { ActionRow, type RowAction } from '../../ui/lists/ActionRow'
import { daysFilter } from '../../ui/lists/DateQuery'
import { FilterBar } from '../../ui/lists/FilterBar'
import { PagedList } from '../../ui/lists/PagedList'
import { SearchLine, searchedBy } from '../../ui/lists/SearchLine'
import { useServerList } from '../../ui/lists/useServerList'
import { Page } from '../../ui/Page'
import { endDelivery } from '../delivery/cart'
import { awaitsTakeOver, stateText } from '../delivery/delivery'
import type { DeliveryNoteRecord } from '../delivery/records'
import { withdrawNote } from '../delivery/withdraw'
import { listOptions, thisMonth } from '../lists'
import '../orders/orders.css'

/** The notes on which a point has handed its packaging over. */
export default function DeliveryNotes() {
  const first = { keyword: '', ...thisMonth() }
  const url = '/Api/SWOrderSale/GetListByDepartmentId'
  const list = useServerList<DeliveryNoteRecord, typeof first>(url, first, listOptions)

  // The device's back key leaves a note that was begun without its knowing.
  useEffect(endDelivery, [])

  const actionsOf = (note: DeliveryNoteRecord): RowAction[] =>
    awaitsTakeOver(note)
      ? [{ text: '撤销', color: 'danger', onClick: () => withdrawNote(note, list.reload, list.reload) }]
      : []

  return (
    <Page
      title="交货单据"
      onBack={() => back(2)}
      actions={
        <>
          <TitleButton onClick={() => open('myQrcode')}>二维码</TitleButton>
          <TitleButton onClick={() => open('xiaohui_xzhp', { place: placeInHistory() })}>新增</TitleButton>
        </>
      }
      head={
        <>
          <SearchLine placeholder="请输入要查询的单号" {...searchedBy(list, 'keyword')} />
          <FilterBar list={list} filters={[daysFilter]} reset={first}>
            {list.totalCount !== undefined && <span>共 {list.totalCount} 单</span>}
          </FilterBar>
        </>
      }
    >
      <PagedList list={list} idOf={note => note.id}>
        {note => (
          <ActionRow actions={actionsOf(note)} onOpen={() => open('xiaohui_danju_xq', { id: note.id })}>
            <div className="order-row-head">
              <b className="clip">{note.orderNo}</b>
              <span className={awaitsTakeOver(note) ? 'mark' : 'soft'}>{stateText(note)}</span>
            </div>
            <div className="soft number">{note.createTime}</div>
            <div className="soft">
              数量 {ToQuit(note.totalQuantity, false)} 个，重量 {ToWeight(note.totalWeight, false)} {uploadUnit}
            </div>
            <div className="soft">
              默认总价 {ToMoney(note.totalFee, false)} 元，实际{' '}
              <span className="price">{ToMoney(note.actualAmount, false)}</span> 元
            </div>
          </ActionRow>
        )}
      </PagedList>
    </Page>
  )
}
