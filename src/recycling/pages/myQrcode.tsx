import { getOwnUnit } from '../../account/ownUnit'
import { $record } from '../../core/servers/server'
import { lostMsg } from '../../core/tell'
import { words } from '../../core/values/words'
import { EmptyPicture } from '../../ui/EmptyPicture'
import { MissingRecord } from '../../ui/MissingRecord'
import { Page } from '../../ui/Page'
import { QrImage } from '../../ui/QrImage'
import { useAnswer } from '../../ui/useAnswer'
import './myQrcode.css'

/** The text is what `readScan` of the take-over reads: the unit's code, a comma, and its kind. */
async function getPoint() {
  const code = await $record<string>({ url: '/Api/SWDepartment/GetDepartmentId', lostMsg })
  const unit = await getOwnUnit({ lostMsg })
  return unit && { name: unit.name, text: words`${code},${unit.subTag}` }
}

/** The code that the central point scans when it comes for a point's packaging. */
export default function PointCode() {
  const record = useAnswer(getPoint)
  const point = record.answer
  return (
    <Page title="我的二维码" backText="返回">
      {point && (
        <div className="card narrow point-code">
          <b>{point.name}</b>
          <QrImage text={point.text} size={250} />
          <span className="soft">请接货人扫码接货</span>
        </div>
      )}
      {!point && (record.phase === 'loaded' ? <EmptyPicture /> : <MissingRecord loading={record} />)}
    </Page>
  )
}
