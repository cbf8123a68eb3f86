import { Tabs } from 'antd-mobile'
import { useState } from 'react'
import { Page } from '../../ui/Page'
import { Contacts } from '../chat/Contacts'
import { customerSide, sellerSide } from '../chat/sides'

/** The shops that the store writes to, and the customers who write to it. */
export default function MessageCenter() {
  const [tab, setTab] = useState('shops')
  return (
    <Page
      title="我的消息"
      head={
        <Tabs activeKey={tab} onChange={setTab}>
          <Tabs.Tab key="shops" title="商户消息" />
          <Tabs.Tab key="customers" title="客户消息" />
        </Tabs>
      }
    >
      {tab === 'shops' && <Contacts side={customerSide} />}
      {tab === 'customers' && <Contacts side={sellerSide} />}
    </Page>
  )
}
