/*
 * Shows one ledger with its download and its QR code, or deletes it. The record comes from
 * `reportKeys.nowTaiZhang`, which the list page fills before it opens this one, and nothing is
 * requested here to show it. Deleting clears that record and leads back to the list.
 */
import { Button } from 'antd-mobile'
import { openOrReturn } from '../../core/navigation/address'
import { downloadFile } from '../../core/navigation/openAddress'
import { destructive } from '../../ui/buttons'
import { Details } from '../../ui/Details'
import { EmptyPicture } from '../../ui/EmptyPicture'
import { Page } from '../../ui/Page'
import { QrImage } from '../../ui/QrImage'
import { reportKeys } from '../reports/keys'
import { deleteLedger, ledgerKinds } from '../reports/ledgers'
import type { ElectronicAccountRecord } from '../reports/records'
import './dianzitaizhang_xq.css'

/**
 * The order matters: the ledger is deleted first, then the kept record goes, then the page is
 * left. Otherwise a later visit could still show a ledger that no longer exists.
 */
async function remove(ledger: ElectronicAccountRecord) {
  // When the deletion did not go through, the record and the page stay as they are.
  if (!(await deleteLedger(ledger))) return
  reportKeys.nowTaiZhang.remove()
  openOrReturn('dianzitaizhang')
}

export default function Ledger() {
  // Nothing kept and an empty array both leave `ledger` undefined; the page then has no buttons at
  // its foot and shows the empty picture. A type that `ledgerKinds` does not know leaves only its
  // own line without a value.
  const [ledger] = reportKeys.nowTaiZhang.get() ?? []
  return (
    <Page
      title="电子台账详情"
      onBack={() => openOrReturn('dianzitaizhang')}
      foot={
        ledger && (
          <div className="page-buttons">
            <Button {...destructive} onClick={() => void remove(ledger)}>
              删 除
            </Button>
            <Button color="primary" onClick={() => downloadFile(ledger.url)}>
              下 载
            </Button>
          </div>
        )
      }
    >
      {ledger ? (
        <>
          <Details
            lines={[
              ['名称', ledger.title],
              ['类型', ledgerKinds[String(ledger.type)]?.name],
              ['创建人', ledger.createName],
              ['创建时间', ledger.createTimeStr],
            ]}
          />
          {ledger.url && (
            <figure className="card ledger-code">
              <QrImage text={ledger.url} size={180} />
              <figcaption className="soft">二维码</figcaption>
            </figure>
          )}
        </>
      ) : (
        <EmptyPicture />
      )}
    </Page>
  )
}
