/*
 * One address serves two views: the form for a new photo request, or the progress of one that was
 * made. The list stores the chosen request under a session key and opens this page with a `type`;
 * the page reads the request back from there. Both views share the same title and the way to the
 * list.
 */
import { Button } from 'antd-mobile'
import { getUrlParam, open } from '../../core/navigation/address'
import { photosBookedUrl, photosPendingUrl } from '../../core/settings'
import { TitleButton } from '../../ui/buttons'
import { Page } from '../../ui/Page'
import { bookkeepingKeys } from '../keys'
import { NewRequest } from '../photos/NewRequest'
import { Progress } from '../photos/Progress'
import { BOOKED, PURCHASES, photosOf, SALES, standingOf } from '../photos/request'
import type { PhotoBookkeepingRequest } from '../records'
import { Thumbnails } from '../Thumbnails'

const toList = () => open('intelligentAccounting_list')

const frame = { title: '智能记账', actions: <TitleButton onClick={toList}>上传记录</TitleButton> }

/** Hands photos of paper documents to the service; opened from the list, it shows how far they have come. */
export default function PhotoBookkeeping() {
  // Both are needed: without `type` a request still stored from an earlier visit is ignored, and
  // with `type` but nothing stored the form appears.
  const request = getUrlParam('type') && bookkeepingKeys.intelligentAccountingDetail.get()
  return request ? <MadeRequest request={request} /> : <NewRequest {...frame} />
}

function MadeRequest({ request }: { request: PhotoBookkeepingRequest }) {
  const { note } = standingOf(request)
  // Being booked decides the foot button and which picture is shown. The status card is left out
  // when a request is neither booked nor has a note.
  const isBooked = request.state === BOOKED
  return (
    <Page
      {...frame}
      foot={
        isBooked && (
          <div className="page-buttons">
            <Button color="primary" onClick={toList}>
              查看单据
            </Button>
          </div>
        )
      }
    >
      <Progress request={request} />
      <section className="card narrow">
        <b>{request.workContent === SALES ? SALES : PURCHASES}</b>
        <Thumbnails photos={photosOf(request)} />
      </section>
      {(note || isBooked) && (
        <section className="card narrow photo-status">
          {note && <p>{note}</p>}
          <img src={isBooked ? photosBookedUrl : photosPendingUrl} alt="" />
        </section>
      )}
    </Page>
  )
}
