/*
 * Shows one of two contact lists under a pair of tabs, starting with the shops.
 */
import { useState } from 'react'
import { Tabs } from '../../ui/choices/Tabs'
import { Page } from '../../ui/Page'
import { Contacts } from '../chat/Contacts'
import { customerSide, sellerSide } from '../chat/sides'

/** The shops that the store writes to, and the customers who write to it. */
export default function MessageCenter() {
  // The value must be one of the two tested below, or no list is drawn. Switching unmounts one
  // list and mounts the other, so state held inside the first is lost.
  const [tab, setTab] = useState('shops')
  return (
    <Page
      title="我的消息"
      head={
        <Tabs
          tabs={[
            { value: 'shops', label: '商户消息' },
            { value: 'customers', label: '客户消息' },
          ]}
          value={tab}
          onChange={setTab}
        />
      }
    >
      {tab === 'shops' && <Contacts side={customerSide} />}
      {tab === 'customers' && <Contacts side={sellerSide} />}
    </Page>
  )
}
