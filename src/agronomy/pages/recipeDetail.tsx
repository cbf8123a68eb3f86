/*
 * Shows one formula with facts about its maker and a list of related formulas, by setting up
 * FormulaDetail in one of two ways. If the type in the address yields a source code, that source
 * supplies the addresses and related rows are searched on the server. Otherwise the related rows
 * come from the kept diagnosis list without a request.
 */
import { getUrlParam } from '../../core/navigation/address'
import { $list } from '../../core/servers/server'
import type { Fact } from '../Chapter'
import { EMPTY, FormulaDetail } from '../formulas/FormulaDetail'
import type { FormulaListRow, FormulaRecord } from '../formulas/records'
import { detailOf, type SourceCode, sourceCode, sources } from '../formulas/sources'
import { diagnosisKeys } from '../keys'

/** A formula of the source that `type` names; without one, an own formula among those that smart diagnosis found. */
export default function RecipeDetail() {
  const type = sourceCode(getUrlParam('type'))
  return type ? <OfSource type={type} /> : <OfStoredList />
}

/**
 * With noStore given, an empty store name or address is replaced by that word; without it the fact
 * stays empty.
 */
const maker = (formula: FormulaRecord, noStore?: string): Fact[] => [
  ['创建人', formula.createName],
  ['创建时间', formula.createTimeStr],
  ['所属门店', formula.storeName || noStore],
  ['门店地址', formula.storeAddress || noStore],
]

function OfSource({ type }: { type: SourceCode }) {
  const { detailUrl, listUrl, isOrdered } = sources[type]
  return (
    <FormulaDetail
      url={detailUrl}
      order={isOrdered ? 'checked' : undefined}
      origin={formula => [...maker(formula, '无'), ['诊单次数', formula.orderCount]]}
      related={({ pestName, cropName }) => ({
        // Asks for the first three rows only. EMPTY takes the place of a missing pest or crop
        // name, so the search is sent with two terms either way.
        ask: () =>
          $list<FormulaListRow>({
            url: listUrl,
            data: { pageIndex: 1, pageSize: 3, searchWhereOr: [pestName || EMPTY, cropName || EMPTY] },
          }),
        detailOf: row => detailOf(type, row),
      })}
    />
  )
}

const OfStoredList = () => (
  <FormulaDetail
    isOfDiagnosis
    url={sources.wdpf.detailUrl}
    order="direct"
    origin={formula => [...maker(formula), ['兑水量', formula.dosage || EMPTY]]}
    related={({ id }) => ({
      // The formula on show is filtered out of its own related list, and with nothing kept the
      // list is empty.
      ask: async () => diagnosisKeys.storeDoc.get()?.filter(row => row.formula?.id !== id) ?? [],
      detailOf: row => detailOf('wdpf', row),
    })}
  />
)
