/*
 * Shows a searchable list of delivery notes, starting from the range that `thisMonth` gives and an
 * empty keyword. The same `first` query feeds the server list and the list head, and the loaded
 * list then drives both the head and the rows. A tap opens a note by its id, while a withdrawal
 * goes through `withdrawNote` with the callbacks that `inList` makes from this list.
 */
import { Tag } from 'antd-mobile'
import { useEffect } from 'react'
import { back, open } from '../../core/navigation/address'
import { uploadUnit } from '../../core/settings'
import { ToQuit, ToWeight } from '../../core/values/money'
import { Documents } from '../../documents/list/Documents'
import { TitleButton } from '../../ui/buttons'
import { thisMonth } from '../../ui/lists/DateQuery'
import { ListHead } from '../../ui/lists/ListHead'
import { listMessages, useServerList } from '../../ui/lists/useServerList'
import { Page } from '../../ui/Page'
import { endDelivery } from '../delivery/cart'
import { awaitsTakeOver, stateText } from '../delivery/delivery'
import type { DeliveryNoteRecord } from '../delivery/records'
import { withdrawNote } from '../delivery/withdraw'
import { inList } from '../takeBack'

const contentsOf = ({ totalQuantity, totalWeight }: DeliveryNoteRecord) =>
  `${ToQuit(totalQuantity, false)}个，${ToWeight(totalWeight, false)}${uploadUnit}`

/**
 * The warning colour hangs on the same check that offers 撤销 in the rows below, so a note marked
 * this way is one that can still be withdrawn.
 */
const itsState = (note: DeliveryNoteRecord) => (
  <Tag color={awaitsTakeOver(note) ? 'warning' : 'primary'} fill="outline">
    {stateText(note)}
  </Tag>
)

/** The notes on which a point has handed its packaging over. */
export default function DeliveryNotes() {
  const first = { keyword: '', ...thisMonth() }
  const url = '/Api/SWOrderSale/GetListByDepartmentId'
  const list = useServerList<DeliveryNoteRecord, typeof first>(url, first, listMessages)

  // The device's back key leaves a note that was begun without its knowing.
  useEffect(endDelivery, [])

  return (
    <Page
      title="交货单据"
      onBack={() => back(2)}
      actions={
        <>
          <TitleButton onClick={() => open('myQrcode')}>二维码</TitleButton>
          <TitleButton onClick={() => open('xiaohui_xzhp')}>新增</TitleButton>
        </>
      }
      head={<ListHead {...{ list, first }} field="keyword" placeholder="请输入要查询的单号" unit="单" />}
    >
      <Documents
        list={list}
        rows={{
          partner: { label: '单号', of: note => note.orderNo },
          time: note => note.createTime,
          subject: { label: '包装物', of: contentsOf },
          state: itsState,
          note: { label: '默认总价', figure: note => note.totalFee },
          amount: { label: '实际', figure: note => note.actualAmount },
          onOpen: note => open('xiaohui_danju_xq', { id: note.id }),
          // A note that no longer awaits its take-over gets an empty list, not a disabled button.
          // `inList(list)` ties the outcome of the withdrawal to the list on screen.
          actions: note =>
            awaitsTakeOver(note) ? [{ text: '撤销', run: () => withdrawNote(note, inList(list)) }] : [],
        }}
      />
    </Page>
  )
}
