/*
 * Shows one published notice and the plots of land listed in it. The id in the address makes up
 * the request, and until a record is there MissingRecord takes the place of the details. The plots
 * follow under a heading each, and a notice without a plantList simply ends after its own lines.
 */
import { Fragment } from 'react'
import { getUrlParam } from '../../core/navigation/address'
import { $record } from '../../core/servers/server'
import { words } from '../../core/values/words'
import { Details } from '../../ui/Details'
import { MissingRecord } from '../../ui/MissingRecord'
import { Page } from '../../ui/Page'
import { useAnswer } from '../../ui/useAnswer'
import { LOADING_LOST } from '../failures'
import type { PublishedNotice } from '../records'

export default function PublishedNoticeDetail() {
  // Encoding keeps the id a single parameter: "a&b" is sent as "a%26b". Without an id in the
  // address the parameter is left empty.
  const url = `/Api/Message/GetPublishDetail?id=${encodeURIComponent(getUrlParam('id') ?? '')}`
  // Everything but the answer is gathered in loading and passed on whole to MissingRecord.
  const { answer: notice, ...loading } = useAnswer(() => $record<PublishedNotice>({ url, lostMsg: LOADING_LOST }))
  return (
    <Page title="种植信息详情">
      {notice ? (
        <Details
          lines={[
            ['标题', notice.title],
            ['描述', notice.description],
            ['开始时间', notice.startTimeStr],
            ['结束时间', notice.endTimeStr],
          ]}
        />
      ) : (
        <MissingRecord loading={loading} />
      )}
      {notice?.plantList?.map((plot, place) => (
        <Fragment key={place}>
          <h2 className="group-heading">土地信息</h2>
          <Details
            lines={[
              ['种植(养)作物', plot.plantName],
              ['面积', words`${plot.area}${plot.unit}`],
              ['种植(养)日期', plot.yearStr],
              ['生长周期', plot.period],
              ['预计产量', plot.outPut],
            ]}
          />
        </Fragment>
      ))}
    </Page>
  )
}
