import { List } from 'antd-mobile'
import { useEffect } from 'react'
import { open } from '../../core/address'
import { $record } from '../../core/server'
import { lostMsg } from '../../core/tell'
import { Page } from '../../ui/Page'
import { purchaseDesign, purchaseReturnDesign, saleDesign, saleReturnDesign } from '../designer/designs'
import { designerKeys } from '../keys'

/** The row editors need it, so it is kept even when the user has gone on meanwhile. */
async function getAliasLength() {
  const url = '/Api/SmallTicketNew/GetSmallTicketLength'
  designerKeys.aliasLength.set(String(await $record<number>({ url, lostMsg, outlivesPage: true })))
}

/** The way to the four template editors. */
export default function ReceiptMenu() {
  useEffect(() => void getAliasLength(), [])
  return (
    <Page title="小票设置">
      <List>
        {[saleDesign, saleReturnDesign, purchaseDesign, purchaseReturnDesign].map(({ name, pages }) => (
          <List.Item key={name} onClick={() => open(pages.editor)}>
            {name}
          </List.Item>
        ))}
      </List>
    </Page>
  )
}
