/** The store's own notes of packaging that was taken back at its counter. They belong to no programme. */
import { totalOf } from '../../cart/lines'
import { isPlainAmount, isTelephone } from '../../core/input/patterns'
import type { Nullable } from '../../core/records'
import { guid } from '../../core/values/guid'
import { listOf, type Parts } from '../../core/values/merge'
import { toMoney } from '../../core/values/money'
import { words } from '../../core/values/words'
import type { MemberRecord } from '../../members/records'
import { type Giver, memberOf } from '../form/orderForm'

/** One kind of package. */
interface RecyclingRecordLine {
  /** Only of a line that came with the record. */
  id?: string
  goodsType: string
  /** Its content, in `specUnit`s: "毫升" or "克". */
  spec: string
  specUnit: string
  /** Bottle or bag. */
  pack: string
  material: string
  quantity: string
  /** Yuan for one: what was paid, and what the server proposes for such a package. */
  actualFee: string
  defaultFee: number | null
}

/** As it is sent. */
export interface RecyclingRecord {
  id?: string
  giver: string
  phone: string
  remark: string
  memberId: string | null
  items: RecyclingRecordLine[]
}

type StoredLine = Nullable<RecyclingRecordLine>

/** As it is answered. */
export interface StoredRecord extends Nullable<Omit<RecyclingRecord, 'id' | 'items'> & { createTime: string }> {
  id: string
  items?: StoredLine[] | null
}

export interface FormLine extends RecyclingRecordLine {
  /** Tells it from the others, as `number` doesn't: that is its title, and stays when a line above is deleted. */
  key: string
  number: number
}

export interface RecordForm extends Omit<RecyclingRecord, 'memberId'> {
  items: FormLine[]
  /** Whom the record names, until another is typed over him. */
  member?: Giver['member']
}

export const choices = {
  goodsType: ['农药', '种子', '农肥', '其他'],
  pack: ['瓶/罐', '袋', '其他'],
  specUnit: ['毫升', '克'],
  material: ['塑料', '玻璃', '其他'],
}

const formLine = (line: StoredLine, place: number): FormLine => ({
  key: line.id ?? String(place),
  number: place + 1,
  id: line.id ?? undefined,
  goodsType: line.goodsType ?? choices.goodsType[0],
  spec: words`${line.spec}`,
  specUnit: line.specUnit ?? '',
  pack: line.pack ?? '',
  material: line.material ?? '',
  quantity: words`${line.quantity}`,
  actualFee: words`${line.actualFee}`,
  defaultFee: line.defaultFee ?? null,
})

export const withNewLine = (items: FormLine[]): FormLine[] => [...items, { ...formLine({}, items.length), key: guid() }]

/** A picked member replaces whom the record names. Without a record the form begins with one empty line. */
export const recordForm = (record: Partial<StoredRecord> = { items: [{}] }, picked?: MemberRecord): RecordForm => ({
  id: record.id,
  ...(picked ? giverOf(picked) : giverFields(record.giver, record.phone, record.memberId)),
  remark: record.remark ?? '',
  items: (record.items ?? []).map(formLine),
})

const giverFields = (giver?: string | null, phone?: string | null, id?: string | null) => ({
  giver: giver ?? '',
  phone: phone ?? '',
  member: id ? { id, memberName: giver ?? '', phoneNumber: phone ?? '' } : undefined,
})

export const giverOf = ({ memberName, phoneNumber, id }: MemberRecord) => giverFields(memberName, phoneNumber, id)

/** A line that was added is known by what it says, once the server has given it an id. */
export const recordParts: Parts<RecordForm> = {
  lists: {
    items: listOf(
      ({ id }) => id,
      ({ goodsType, pack, spec, specUnit, material, quantity, actualFee }) =>
        [goodsType, pack, Number(spec), specUnit, material, Number(quantity), Number(actualFee)].join(),
    ),
  },
  together: [['giver', 'phone', 'member']],
}

export const typedRecord = ({ member, ...form }: RecordForm): RecyclingRecord => ({
  ...form,
  memberId: memberOf({ ...form, member }, [])?.id ?? null,
  items: form.items.map(({ key, number, ...line }) => line),
})

export const recordBody = (form: RecordForm): RecyclingRecord => ({
  ...typedRecord(form),
  giver: form.giver || '匿名',
  phone: form.phone || '--',
})

/** What the default fee depends on. */
const packageOf = ({ spec, specUnit, pack }: RecyclingRecordLine) => ({ spec, specUnit, pack })
export type Package = ReturnType<typeof packageOf>

const isPackage = (line: Package, { spec, specUnit, pack }: Package) =>
  line.spec === spec && line.specUnit === specUnit && line.pack === pack

const isWhole = (typed: string) => /^\d+$/.test(typed)

/** Another package loses the fee of the one before, and `asked` is what to ask the server once it is complete. */
export function editLine(before: FormLine, edited: Partial<FormLine>): { line: FormLine; asked?: Package } {
  const line = { ...before, ...edited }
  // Picking the same again asks anew for a fee that has not come.
  const isRetry = before.defaultFee === null && ('pack' in edited || 'specUnit' in edited)
  if (isPackage(line, before) && !isRetry) return { line }
  const isComplete = isWhole(line.spec) && line.specUnit && line.pack
  return { line: { ...line, defaultFee: null }, asked: isComplete ? packageOf(line) : undefined }
}

/** An answer counts only while the line still is what was asked for. */
export const withFee = (line: FormLine, asked: Package, fee: number | string | null): FormLine =>
  isPackage(line, asked) ? { ...line, defaultFee: fee === null ? null : toMoney(fee) } : line

type Checked = 'pack' | 'spec' | 'specUnit' | 'material' | 'quantity' | 'actualFee'

const lineChecks: [field: Checked, passes: (typed: string) => boolean, text: string][] = [
  ['pack', Boolean, '请选择包装单位'],
  ['spec', isWhole, '请输入正确的包装规格'],
  ['specUnit', Boolean, '请选择包装规格'],
  ['material', Boolean, '请选择材质'],
  ['quantity', isWhole, '请输入正确的回收数量'],
  ['actualFee', isPlainAmount, '请输入正确的实际单价(元)'],
]

export interface Fault {
  text: string
  field?: Checked | 'phone'
  lineKey?: string
}

export function firstFault({ phone, items }: RecordForm): Fault | undefined {
  if (phone && phone !== '--' && !isTelephone(phone)) return { text: '交回人电话不正确', field: 'phone' }
  if (items.length === 0) return { text: '请填写回收信息' }
  for (const line of items) {
    const failed = lineChecks.find(([field, passes]) => !passes(line[field]))
    if (failed) return { text: failed[2], field: failed[0], lineKey: line.key }
  }
}

/** "500毫升 瓶/罐". */
export const packageText = ({ spec, specUnit, pack }: StoredLine) => words`${spec}${specUnit} ${pack}`

export const paidFor = (items?: StoredLine[] | null) =>
  totalOf((items ?? []).map(({ quantity, actualFee }) => ({ count: quantity, price: actualFee })))
