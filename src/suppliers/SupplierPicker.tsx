/*
 * Lets the user choose a supplier from a list that narrows as he types, and has a mock twin for
 * the beginner's tour. The picker keeps the search text, gets the list from `url` and filters the
 * answer on each render. The rows that match go to PartnerPicker, which passes the first tap on to
 * `onPick`. The real list and the tour draw their rows with the same `facts`, so a changed label
 * shows in both.
 */
import { useState } from 'react'
import { childIds } from '../account/menu'
import { matches } from '../core/input/matches'
import { $list } from '../core/servers/server'
import { lostMsg } from '../core/tell'
import type { SupplierChoice } from '../stock/records'
import { TitleButton } from '../ui/buttons'
import { Guided, TourPage } from '../ui/Guide'
import { useAnswer } from '../ui/useAnswer'
import { openNewSupplier } from './formKeys'
import { type PartnerFacts, PartnerPicker, PartnerRow } from './PartnerPicker'

interface Props {
  title: string
  /** Lists the suppliers, where not all are offered. */
  url?: string
  placeholder: string
  /** Whether "新增供应商" is offered. */
  mayAdd: boolean
  onPick(supplier: SupplierChoice): void
}

/**
 * Stands in when a page passes no `url`. Another address must answer the same fields, because the
 * search and `facts` read `supplierName`, `contactName` and `phone`.
 */
const allSuppliers = '/Api/Supplier/GetAllSupplierNameWithBalanceList'

/**
 * Reads the menu at each call. The picker does not ask by itself: the page that shows it passes
 * `mayAdd`.
 */
export const mayAddSupplier = () => childIds('R_ERP_1008').includes('R_ERP_1008002')

/**
 * The order counts: PartnerRow shows the first pair in bold as the name. The labels of the others
 * serve as React keys, so they must differ.
 */
const facts = ({ supplierName, contactName, phone }: SupplierChoice): PartnerFacts => [
  ['供应商名称: ', supplierName],
  ['联系人: ', contactName],
  ['联系电话: ', phone],
]

/** All suppliers of the store, loaded once and searched in memory. */
export function SupplierPicker({ title, url = allSuppliers, placeholder, mayAdd, onPick }: Props) {
  const [text, setText] = useState('')
  // Until there is an answer the list is empty, so the filter below can run at once. Whatever else
  // `useAnswer` tells goes on to the list as `loading`.
  const { answer: suppliers = [], ...loading } = useAnswer(() => $list<SupplierChoice>({ url, lostMsg }))
  return (
    <PartnerPicker
      title={title}
      actions={mayAdd && <TitleButton onClick={openNewSupplier}>新增供应商</TitleButton>}
      search={{ placeholder, value: text, onChange: setText }}
      rows={suppliers.filter(({ supplierName, phone, contactName }) => matches(text, supplierName, phone, contactName))}
      question={text}
      loading={loading}
      emptyText="没有找到供应商"
      onPick={onPick}
    >
      {(supplier, onClick) => <PartnerRow facts={facts(supplier)} onClick={onClick} />}
    </PartnerPicker>
  )
}

/** The supplier of the beginner's tour, who exists on no server. */
export const tourSupplier: SupplierChoice = {
  id: 'tour',
  supplierName: 'test_person',
  contactName: 'test_contact',
  phone: '13800000000',
  accountAmount: 20,
}

export const SupplierTour = ({ title, onPick }: { title: string; onPick(): void }) => (
  <TourPage title={title}>
    <Guided hint="点击选择供应商">
      <PartnerRow facts={facts(tourSupplier)} onClick={onPick} />
    </Guided>
  </TourPage>
)
