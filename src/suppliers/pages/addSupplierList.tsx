/*
 * Searches the platform's wholesalers, traders and makers for the firm behind a supplier. The kind
 * in the query decides both the address and the body of a request. Building the body also stores
 * the name and kind, from which the page begins at its next opening.
 */
import { lostMsg } from '../../core/tell'
import { type SourceQuery, SourceSearch } from '../../members/registered/SourceSearch'
import { TextInput } from '../../ui/forms/TextInput'
import { useServerList } from '../../ui/lists/useServerList'
import { chosenSource } from '../formKeys'
import { supplierKeys } from '../keys'
import type { SupplierSource } from '../records'

type Query = SourceQuery & { phone: string }

/** Makers are searched elsewhere, and by name alone. */
const MAKER = '4'

const options = [
  { value: '2', label: '批发商' },
  { value: '3', label: '贸易商' },
  { value: MAKER, label: '厂家' },
]

const pathOf = ({ name, kind }: Query) =>
  kind === MAKER
    ? `/api/Store/SearchManufacture?keyword=${encodeURIComponent(name)}&StoreSaleType=${MAKER}`
    : '/api/Store/SearchStore'

/** The wholesaler, trader or maker of the platform that a supplier is taken from. */
export default function SupplierFromPlatform() {
  const { addSupplierMes } = supplierKeys
  const last = addSupplierMes.get()
  // With no search kept, the kind is 2, wholesalers. It is kept as a number, while the options
  // hold texts, hence `String`.
  const first = { name: last?.keyword ?? '', kind: String(last?.StoreSaleType ?? 2), phone: '' }
  const list = useServerList<SupplierSource, Query>(pathOf, first, {
    pageSize: 'all',
    showMsg: 'alert',
    lostMsg,
    keepsRows: true,
    // A phone number alone is enough, but two empty fields are not.
    accepts: ({ name, phone }) => name !== '' || phone !== '',
    body({ name, kind, phone }) {
      const search = { StoreSaleType: Number(kind), keyword: name }
      addSupplierMes.set(search)
      // A maker's keyword and kind already stand in the address, so the body stays empty.
      return kind === MAKER ? {} : { ...search, phone }
    },
  })
  // Going over to makers empties the phone, whose input is then disabled. Left in place, it would
  // let `accepts` pass a search for makers without a name.
  const choose = (change: Partial<Query>) => list.choose(change.kind === MAKER ? { ...change, phone: '' } : change)

  return (
    <SourceSearch
      title="新增供应商-选择供应商"
      noun="供应商"
      list={{ ...list, choose }}
      kinds={{ label: '来源分类', options }}
      newForm="ziliao_gongyingshangguanli_add"
      keys={{ chosen: chosenSource, search: addSupplierMes }}
    >
      <span className="soft">联系电话</span>
      <TextInput
        inputMode="tel"
        aria-label="联系电话"
        placeholder="可按电话查找"
        disabled={list.draft.kind === MAKER}
        value={list.draft.phone}
        onChange={phone => choose({ phone })}
        onEnterPress={() => list.ask()}
      />
    </SourceSearch>
  )
}
