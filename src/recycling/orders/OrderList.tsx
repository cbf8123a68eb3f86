import { open, replace } from '../../core/navigation/address'
import type { DocumentRows } from '../../documents/list/DocumentRow'
import { Documents } from '../../documents/list/Documents'
import { TitleButton } from '../../ui/buttons'
import { thisMonth } from '../../ui/lists/DateQuery'
import { ListHead } from '../../ui/lists/ListHead'
import { listMessages, useServerList } from '../../ui/lists/useServerList'
import { Page } from '../../ui/Page'
import { orderFlow } from '../keys'
import { forgetPictures } from '../pictures/useOrderPictures'
import type { RecyclingOrderListRow } from '../records'
import { inList } from '../takeBack'
import { deleteOrder } from './orderWork'

interface Props {
  title: string
  placeholder: string
  /** Which orders the server is asked for. */
  kind: object
  detailPage: string
  /** For the orders that a unit makes itself: it adds and deletes them. */
  formPage?: string
  /** For a row that says more than its goods. */
  sums?: Pick<DocumentRows<RecyclingOrderListRow>, 'amount' | 'subject'>
  onLeave?(): void
}

/** A unit's orders of one kind, by giver and days. */
export function OrderList({ title, placeholder, kind, detailPage, formPage, sums, onLeave }: Props) {
  const first = { keyword: '', ...thisMonth() }
  const list = useServerList<RecyclingOrderListRow, typeof first>('/Api/SWOrderPurchase/GetList', first, {
    ...listMessages,
    body: query => ({ ...query, ...kind }),
  })

  /** Nothing of an order that was left goes on to the next. */
  function goOn(go: () => void) {
    forgetPictures()
    orderFlow.end()
    go()
  }

  function leave() {
    onLeave?.()
    replace('index')
  }

  return (
    <Page
      title={title}
      onBack={() => goOn(leave)}
      actions={formPage && <TitleButton onClick={() => goOn(() => open(formPage))}>新增</TitleButton>}
      head={<ListHead {...{ list, first }} field="keyword" placeholder={placeholder} unit="单" />}
    >
      <Documents
        list={list}
        rows={{
          partner: { label: '姓名', of: order => order.giver || '--' },
          time: order => order.createTime,
          subject: { label: '明细', of: order => order.goods?.join(' ') },
          ...sums,
          onOpen: order => goOn(() => open(detailPage, { jinhuoId: order.id })),
          actions: formPage ? order => [{ text: '删除', run: () => deleteOrder(order, inList(list)) }] : undefined,
        }}
      />
    </Page>
  )
}
