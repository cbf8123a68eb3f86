import { useEffect } from 'react'
import { open } from '../../core/navigation/address'
import { $record } from '../../core/servers/server'
import { lostMsg } from '../../core/tell'
import { Entries } from '../../ui/Entries'
import { Page } from '../../ui/Page'
import { purchaseDesign, purchaseReturnDesign, saleDesign, saleReturnDesign } from '../designer/designs'
import { removeSession } from '../designer/session'
import { designerKeys } from '../keys'

/** The row editors need it, so it is kept even when the user has gone on meanwhile. */
async function getAliasLength() {
  const url = '/Api/SmallTicketNew/GetSmallTicketLength'
  designerKeys.aliasLength.set(String(await $record<number>({ url, lostMsg, outlivesPage: true })))
}

/** The device's back key leaves a working copy behind, which would undo what was saved elsewhere since. */
function openAfresh(editor: string) {
  removeSession()
  open(editor)
}

/** The way to the four template editors. */
export default function ReceiptMenu() {
  useEffect(() => void getAliasLength(), [])
  return (
    <Page title="小票设置">
      <Entries
        entries={[saleDesign, saleReturnDesign, purchaseDesign, purchaseReturnDesign].map(({ name, pages }) => [
          name,
          () => openAfresh(pages.editor),
        ])}
      />
    </Page>
  )
}
