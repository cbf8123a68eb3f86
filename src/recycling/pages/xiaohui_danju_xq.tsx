/*
 * Loads one delivery note by the `id` in the address and shows its facts, codes, pictures and
 * lines. Whether the loaded note still awaits its take-over decides `isOpen`, which brings up the
 * withdraw button and is passed on to the codes. `record.load` is the shared way to bring the page
 * up to date: the codes, the pictures and a refused withdrawal all receive it.
 */
import { Button } from 'antd-mobile'
import { back, getUrlParam } from '../../core/navigation/address'
import { $http } from '../../core/servers/server'
import { uploadUnit } from '../../core/settings'
import { lostMsg, toast } from '../../core/tell'
import { ToMoney, ToQuit, ToWeight } from '../../core/values/money'
import { words } from '../../core/values/words'
import { destructive } from '../../ui/buttons'
import { type DetailLines, Details } from '../../ui/Details'
import { EmptyPicture } from '../../ui/EmptyPicture'
import { MissingRecord } from '../../ui/MissingRecord'
import { Page } from '../../ui/Page'
import { useSubmit } from '../../ui/submit'
import { useAnswer } from '../../ui/useAnswer'
import { awaitsTakeOver, deliveredAmounts, stateText } from '../delivery/delivery'
import { NoteCodes } from '../delivery/NoteCodes'
import { NoteImages } from '../delivery/NoteImages'
import type { DeliveryNoteLine, DeliveryNoteRecord } from '../delivery/records'
import { withdrawNote } from '../delivery/withdraw'
import { isCounted, unitOf } from '../orders/amounts'
import { LineDetails } from '../orders/OrderFacts'

/**
 * Serves the page's own load and also `NoteImages`, which gets it as `newest` to fetch the note
 * afresh. An answer without data is told in a toast and still returned, so a caller has to cope
 * with an empty note.
 */
async function getNote(id: string) {
  // The id comes from the address as it stands, so it is encoded: an `&` in it would otherwise
  // begin a second parameter.
  const url = `/Api/SWOrderSale/GetDetail?id=${encodeURIComponent(id)}`
  const { data } = await $http<DeliveryNoteRecord>({ url, loading: 'covered', lostMsg })
  if (!data) toast('暂无更多数据')
  return data
}

/** A delivery note. Until it is taken over, its codes and pictures can be changed, and it can be withdrawn. */
export default function DeliveryNote() {
  const id = getUrlParam('id') ?? ''
  const record = useAnswer(() => getNote(id))
  // After a reload that has failed, its pictures may no longer be those that the server has.
  const note = record.phase === 'failed' ? undefined : record.answer
  // False as long as there is no note, be it still loading, empty or failed. The codes are drawn
  // even then, and this keeps them closed until the note's state is known.
  const isOpen = Boolean(note && awaitsTakeOver(note))
  const { submit } = useSubmit()
  return (
    <Page
      title="交货单详情"
      foot={
        note &&
        isOpen && (
          <div className="page-buttons">
            <Button
              {...destructive}
              onClick={() => submit(() => withdrawNote(note, { onGone: back, onRefused: record.load }))}
            >
              撤销
            </Button>
          </div>
        )
      }
    >
      {note && <Details lines={factsOf(note)} />}
      {!note && (record.phase === 'loaded' ? <EmptyPicture /> : <MissingRecord loading={record} />)}
      <NoteCodes noteId={id} isOpen={isOpen} reload={record.load} />
      {note && (
        <>
          <NoteImages note={note} newest={() => getNote(id)} reload={record.load} />
          <LineDetails lineTitle="包装物" lines={(note.orderSaleGoods ?? []).map(deliveredLine)} />
        </>
      )}
    </Page>
  )
}

function factsOf(note: DeliveryNoteRecord): DetailLines {
  const { count, weight } = deliveredAmounts(note)
  // Gives `false` in place of a pair when the text is null, undefined or empty, so an optional
  // fact brings no bare label. The pairs written out below stand whatever their value is.
  const given = (label: string, text?: string | null): DetailLines[number] => Boolean(text) && [label, text]
  // An empty count or weight stops at its `&&` before a unit is put behind it, so `given` sees the
  // empty value and not a lone unit.
  return [
    ['状态', stateText(note)],
    ['单号', note.orderNo],
    ['品种', `${note.orderSaleGoods?.length ?? 0} 种`],
    given('总数量', count && `${ToQuit(count, false)} 个`),
    given('总重量', weight && words`${ToWeight(weight, false)} ${note.totalUnit}`),
    ['默认总价', `${ToMoney(note.totalFee)} 元`],
    ['实际总价', `${ToMoney(note.actualAmount)} 元`],
    given('接货单位', note.targetName),
    given('仓库', note.warehouseName),
    given('运输人', note.transportName),
    given('运输人电话', note.transportPhone),
    given('车牌号', note.transportCarNumber),
    ['开单时间', note.createTime],
    ['经办人', note.createName],
    given('备注', note.remark),
  ]
}

function deliveredLine(line: DeliveryNoteLine): DetailLines {
  const amount = (value?: number | null) =>
    `${isCounted(line) ? ToQuit(value, false) : ToWeight(value, false)} ${unitOf(line)}`
  // The delivered amount is read from `quantity` for a counted line and from `totalWeight` for any
  // other. The adjusted one has a single field for both kinds, so `adjustQuantity` is a number of
  // pieces or a weight depending on `isCounted`, and `amount` picks format and unit to match.
  return [
    ['名称', line.specUnitName],
    ['规格', `${ToQuit(line.minSpec, false)} - ${ToQuit(line.maxSpec, false)}`],
    ['交货', amount(isCounted(line) ? line.quantity : line.totalWeight)],
    ['调整后', amount(line.adjustQuantity)],
    ['标准重量', `${ToWeight(line.bwStandardWeight, false)} / ${ToWeight(line.bqStandardWeight, false)} ${uploadUnit}`],
    ['金额', `${ToMoney(line.actualFee)} 元`],
  ]
}
