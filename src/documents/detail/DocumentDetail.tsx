import { Button } from 'antd-mobile'
import type { ReactNode } from 'react'
import { getUrlParam } from '../../core/navigation/address'
import { type Amount, decimal, toThousands } from '../../core/values/money'
import { words } from '../../core/values/words'
import { GoodsMarks } from '../../goods/GoodsCard'
import { OrderColumns } from '../../money/MoneyBlock'
import { stockKeys } from '../../stock/keys'
import type { WarehouseRecord } from '../../stock/records'
import { getCKList } from '../../stock/warehouses'
import { destroys, destructive } from '../../ui/buttons'
import { type DetailLines, Details } from '../../ui/Details'
import { EmptyPicture } from '../../ui/EmptyPicture'
import { RetryButton, Rows, type Table } from '../../ui/lists/Rows'
import { Page } from '../../ui/Page'
import { useSubmit } from '../../ui/submit'
import { useAnswer } from '../../ui/useAnswer'
import { CANCELLED, type LineGoods } from '../records'
import { Stamp } from '../Stamp'
import type { LoadedDocument } from './useDocument'
import './DocumentDetail.css'

/** `false` is one that this document does not offer. */
export type DocumentAction = { text: string; color?: 'primary'; run(): unknown } | false

interface DocumentLine {
  goods: LineGoods
  price?: Amount
  /** In place of the price, where one costs a fraction of a fen. */
  priceFigure?: string
  count: Amount
  amount?: Amount
  note?: ReactNode
}

/** What a kind of document shows. */
export interface Sheet {
  /** Stands above the goods: with whom it was made. */
  head: DetailLines
  orderState?: number | null
  /** In place of that of its state. */
  stamp?: ReactNode
  /** What changed hands and still holds, in sight however many goods follow. A balance below 0 was left owing. */
  paid?: { label: string; amount: Amount; balance?: Amount }
  /** Where it has more lines than are shown. */
  lineCount?: number
  hidesPrices?: boolean
  lines: DocumentLine[]
  facts: DetailLines
  /** Further cards. */
  more?: ReactNode
}

interface Props<Info> {
  title: string
  document: LoadedDocument<Info>
  onBack?(): void
  /** What is shown of it, and what may be done: `tools` beside the title, `actions` at the foot. */
  children(info: Info): Sheet & { tools: DocumentAction[]; actions?: DocumentAction[] }
}

/** One sale, purchase or return in full. Nothing can be done until it has come, and one thing at a time. */
export function DocumentDetail<Info>({ title, onBack, document: { info, phase, load }, children }: Props<Info>) {
  const { submit } = useSubmit()
  const shown = info && children(info)
  const buttons = (actions: DocumentAction[] = [], look?: object) =>
    actions
      .filter(action => action !== false)
      .map(({ text, color, run }) => (
        <Button
          key={text}
          color={color}
          {...(destroys(text) && destructive)}
          {...look}
          onClick={() => void submit(async () => run())}
        >
          {text}
        </Button>
      ))
  const foot = buttons(shown?.actions)
  return (
    <Page
      title={title}
      onBack={onBack}
      actions={buttons(shown?.tools, { size: 'small', fill: 'none', color: 'primary' })}
      foot={foot.length > 0 && <div className="page-buttons">{foot}</div>}
    >
      {shown ? (
        <DocumentSheet {...shown} />
      ) : phase === 'failed' ? (
        <RetryButton onClick={load} />
      ) : (
        phase === 'loaded' && <EmptyPicture />
      )}
    </Page>
  )
}

const DocumentSheet = ({ facts, more, ...goods }: Sheet) => (
  <OrderColumns isVoid={goods.orderState === CANCELLED} goods={<DocumentGoods {...goods} />}>
    <Details lines={facts} />
    {more}
  </OrderColumns>
)

const priceOf = ({ goods, price, priceFigure = toThousands(price) }: DocumentLine) =>
  words`${priceFigure} 元/${goods.packageUnit}`

const countOf = ({ goods, count }: DocumentLine) => words`${decimal(count).toNumber()} ${goods.packageUnit}`

const LineName = ({ goods }: DocumentLine) => (
  <div>
    <GoodsMarks goods={goods} />
    <b>{goods.goodsName}</b>
    {goods.specifications && <span className="soft">({goods.specifications})</span>}
  </div>
)

const lineTable = (hidesPrices?: boolean): Table<DocumentLine> => ({
  columns: [
    {
      title: '商品',
      cell: line => (
        <>
          <LineName {...line} />
          <span className="soft number">{line.note}</span>
        </>
      ),
    },
    ...(hidesPrices ? [] : [{ title: '单价', isFigure: true, cell: priceOf }]),
    {
      title: '数量',
      isFigure: true,
      cell: line => (
        <>
          {countOf(line)}
          {line.goods.isGift && <b>（赠品）</b>}
        </>
      ),
    },
    ...(hidesPrices
      ? []
      : [
          {
            title: '小计（元）',
            isFigure: true,
            cell: ({ amount }: DocumentLine) => <span className="price">{toThousands(amount)}</span>,
          },
        ]),
  ],
})

export const DocumentGoods = ({
  head,
  orderState,
  stamp,
  paid,
  lineCount,
  hidesPrices,
  lines,
}: Omit<Sheet, 'facts'>) => (
  <>
    {stamp ?? <Stamp orderState={orderState} />}
    <Details lines={head} />
    <details open className="card document-goods">
      <summary>
        商品列表 ({lineCount ?? lines.length} 种 )
        {paid && orderState !== CANCELLED && (
          <span className="document-paid soft">
            {paid.label} <span className="price">{toThousands(paid.amount)}</span>
            {decimal(paid.balance).lt(0) && (
              <b className="alarm number"> 欠 {toThousands(decimal(paid.balance).abs())}</b>
            )}
          </span>
        )}
      </summary>
      <Rows rows={lines} className="document-lines" table={lineTable(hidesPrices)}>
        {line => (
          <>
            <LineName {...line} />
            <span className="number">
              {hidesPrices ? `数量：${countOf(line)}` : `${priceOf(line)} x ${countOf(line)}`}
              {line.goods.isGift && <b>（赠品）</b>}
            </span>
            {!hidesPrices && (
              <span className="soft">
                小计 ：<span className="price">{toThousands(line.amount)}</span> 元
              </span>
            )}
            {line.note && <div className="soft number">{line.note}</div>}
          </>
        )}
      </Rows>
    </details>
  </>
)

export const inYuan = (amount: Amount) => `${toThousands(amount)} 元`

/** Of a line that carries only the id, also on a device that has not met this warehouse yet. */
export function WarehouseName({ line }: { line?: LineGoods }) {
  const wareHouseId = line?.wareHouseId
  const isWanted = ({ id }: WarehouseRecord) => id === wareHouseId
  const known = stockKeys.CKList.get()?.find(isWanted)
  const { answer: asked } = useAnswer(async () =>
    known || !wareHouseId ? [] : getCKList(getUrlParam('branchStoreId') ?? undefined),
  )
  const unnamed = wareHouseId && !asked ? '--' : '默认'
  return <>{(known ?? asked?.find(isWanted))?.warehouseName ?? unnamed}</>
}
