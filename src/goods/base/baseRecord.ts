/** The goods base writes what it doesn't know in several ways. */
import type { GoodsBaseRecord } from '../records'

const isUnknown = (text?: string | null) => !text || /^((商标名|生产商|商品规格)：)?暂无$|^无$/.test(text)

/** "生产商：暂无" for what is unknown. */
export const shownText = (text: string | null | undefined, label: string): string =>
  isUnknown(text) ? `${label}暂无` : text!

/** The record with one text for everything unknown. */
export function baseRecordFor(record: GoodsBaseRecord, unknown: string): GoodsBaseRecord {
  const known = (text?: string | null) => (isUnknown(text) ? unknown : text)
  return {
    ...record,
    goodName: known(record.goodName),
    manufacturerName: known(record.manufacturerName),
    specPackage: known(record.specPackage),
  }
}
