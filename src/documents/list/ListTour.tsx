import { type ReactNode, useState } from 'react'
import { open } from '../../core/navigation/address'
import { Guided, TourPage } from '../../ui/Guide'
import { DocumentCard } from './DocumentRow'

const row = { id: 'tour', goodsNameList: 'test_product', createTimeStr: '2018-04-23 09:47' }

interface Props {
  title: string
  actions?: ReactNode
  hint: string
  detailPage: string
  /** Where the task is a cancellation; `onCancelled` takes the row away. */
  cancel?(onCancelled: () => void): unknown
}

/** A list of documents in the beginner's tour: one row, which exists on no server. */
export function ListTour({ title, actions, hint, detailPage, cancel }: Props) {
  const [isCancelled, setCancelled] = useState(false)
  return (
    <TourPage title={title} actions={actions}>
      {!isCancelled && (
        <Guided hint={hint}>
          <DocumentCard
            row={row}
            rows={{
              partner: { label: '', of: () => 'test_person' },
              amount: { label: '实付金额', figure: () => 30 },
              onOpen: () => open(detailPage),
              actions: cancel && (() => [{ text: '撤销订单', run: () => cancel(() => setCancelled(true)) }]),
            }}
          />
        </Guided>
      )}
    </TourPage>
  )
}
