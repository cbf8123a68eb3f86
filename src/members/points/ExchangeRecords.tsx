/*
 * Draws a list of points exchanges through PagedList, which gets two forms of the same record: the
 * column table and, as its child, a card. Both read the record directly, and loading stays with
 * the `list` that the caller hands in.
 */
import type { ListPages } from '../../ui/lists/listPages'
import { PagedList } from '../../ui/lists/PagedList'
import type { Table } from '../../ui/lists/Rows'
import type { ScoreExchangeRecord } from '../records'

/**
 * Each cell hands over the field as it is, null included, whereas the card leaves out its remark
 * line when there is none.
 */
const table: Table<ScoreExchangeRecord> = {
  columns: [
    { title: '兑换时间', cell: record => record.createTime },
    { title: '兑换商品', cell: record => record.goodsName },
    { title: '兑换数量', cell: record => record.goodsQuantity, isFigure: true },
    { title: '兑换积分', cell: record => record.exchangeScore, isFigure: true },
    { title: '备注', cell: record => record.remark },
  ],
}

/** What a member took for his points. */
export const ExchangeRecords = ({ list }: { list: ListPages<ScoreExchangeRecord> }) => (
  <PagedList list={list} table={table}>
    {record => (
      <div className="card ends">
        <b>{record.goodsName}</b>
        <span className="price">{record.exchangeScore} 积分</span>
        <span className="soft number">{record.createTime}</span>
        <span className="soft number">数量：{record.goodsQuantity}</span>
        {record.remark && <span className="soft">备注：{record.remark}</span>}
      </div>
    )}
  </PagedList>
)
