/*
 * Lists the booked records and leads from each to its sale or purchase document, or to the
 * attachment it was read from. The filters at the head and the change of day both alter the one
 * query of the list, which then supplies the cards.
 */
import { Tag } from 'antd-mobile'
import { open } from '../../core/navigation/address'
import { RowButton, TitleButton } from '../../ui/buttons'
import { PagedList } from '../../ui/lists/PagedList'
import { useServerList } from '../../ui/lists/useServerList'
import { askOver } from '../../ui/overlay'
import { Page } from '../../ui/Page'
import { enlarge } from '../../ui/pictures/enlarge'
import { Sheet } from '../../ui/Sheet'
import { useNewDay } from '../../ui/useNewDay'
import { ALL_KINDS, lastMonth, RecordFilters, type RecordQuery } from '../record/RecordFilters'
import { type BookkeepingRecord, RECORDING } from '../records'
import '../bookkeeping.css'

/**
 * Whatever is not 1 counts as a purchase, in the tag of the card as well as in the page that its
 * details open.
 */
const isSale = (record: BookkeepingRecord) => record.orderType === 1

/**
 * The document is found by `orderId`; the record's own `id` only tells the cards of the list
 * apart.
 */
const toDetail = (record: BookkeepingRecord) =>
  open(isSale(record) ? 'xiaoshou_xiaoshoudanju_xq' : 'jinhuo_jinhuodanju_xiangqing', {
    id: record.orderId,
    source: 'intelligentAccountingList',
  })

const play = (address: string) =>
  askOver(close => (
    <Sheet title="附件预览" onClose={() => close()}>
      <audio className="booked-recording" controls src={address} />
    </Sheet>
  ))

/** What was booked by voice, photo or text. */
export default function Records() {
  const list = useServerList<BookkeepingRecord, RecordQuery>(
    '/Api/Speech/GetPageList',
    { ...lastMonth(), orderType: ALL_KINDS },
    { pageSize: 100 },
  )
  const { eTime } = list.query
  // Moves the end of the range along when the day changes while the page is open, but only if it
  // still ended on the day before. Open from the 3rd into the 4th, a range up to the 3rd now runs
  // to the 4th; one that the user ended on the 1st stays. The start day is not touched.
  useNewDay((today, before) => void (eTime === before && list.ask({ eTime: today })))
  return (
    <Page
      title="智能记账"
      actions={<TitleButton onClick={() => open('newIntelligentAccountingListAdd')}>新增</TitleButton>}
      head={<RecordFilters list={list} />}
    >
      <PagedList list={list} idOf={record => record.id}>
        {record => <RecordCard record={record} />}
      </PagedList>
    </Page>
  )
}

function RecordCard({ record }: { record: BookkeepingRecord }) {
  // `speechUrl` may hold a recording or a picture, and `fileType` tells which: a recording gets
  // the player, anything else is enlarged. Without an address there is no preview button.
  const { createName, createTime, speechText, speechUrl, fileType } = record
  return (
    <div className="card lines">
      <div className="ends">
        <span>
          <b>{createName}</b> <span className="soft number">{createTime}</span>
        </span>
        <Tag fill="outline" color={isSale(record) ? 'primary' : 'default'}>
          {isSale(record) ? '销售' : '进货'}
        </Tag>
      </div>
      <p>{speechText}</p>
      <div className="row-buttons">
        {speechUrl && (
          <RowButton
            text="附件预览"
            onClick={() => (fileType === RECORDING ? play(speechUrl) : enlarge([speechUrl]))}
          />
        )}
        <RowButton text="详情" onClick={() => toDetail(record)} />
      </div>
    </div>
  )
}
