/** The form in which a point records an order with a farmer: what it holds, what it checks and what it sends. */
import { type Check, complaint } from '../../core/input/checks'
import { decimal, ToMoney } from '../../core/values/money'
import { words } from '../../core/values/words'
import { type Demands, type OrderPictures, orderImages, pictureChecks } from '../pictures/orderImages'
import type {
  PointMember,
  Programme,
  RecyclingFeeRow,
  RecyclingGoodsTypeRow,
  RecyclingOrderLine,
  RecyclingOrderRequest,
} from '../records'

export interface Giver {
  giver: string
  phone: string
  remark: string
  /** Who he was found to be. It tells namesakes with one phone apart, and stands while the members are not loaded. */
  member?: Pick<PointMember, 'id' | 'memberName' | 'phoneNumber'>
}

/** A member type's code and name. */
export interface MemberTypeChoice {
  value: number
  text: string
}

export interface ChosenPackage {
  containerName: string
  containerType: number
  /** The container with its size: "塑料瓶（300ml以下）". */
  packageName: string
  /** The programme may have forgotten to price it. */
  feeRow?: RecyclingFeeRow
}

/** Its numbers are held as they were typed. */
export interface FormLine {
  key: string
  /** Until one is chosen, the first of the programme stands. */
  goodsType?: RecyclingGoodsTypeRow
  package?: ChosenPackage
  quantity: string
  actualFee: string
}

/** What a page adds to the form's head. It is checked after the phone, and sent as it is. */
export type OwnFields = Pick<RecyclingOrderRequest, 'isFarmerSettlementFunds'>

export interface OrderForm<Own, Line> extends Giver {
  memberType?: MemberTypeChoice
  own: Own
  pictures: OrderPictures
  lines: Line[]
}

/** A check of a line, behind the name of the field that it marks. */
type LineCheck<Line> = [field: string, ...check: Check<Line>]

/** What one programme makes of the form. */
export interface OrderProfile<Own extends OwnFields = OwnFields, Line extends FormLine = FormLine> {
  type: Programme
  /** What the user calls the order. */
  name: string
  texts: Record<'title' | 'line' | 'giver' | 'phone' | 'sum' | 'noGiver' | 'noPhone' | 'noSignature' | 'noLine', string>
  ownChecks: Check<Own>[]
  blankLine: Omit<Line, 'key'>
  /** For a line that has its package. */
  lineChecks: LineCheck<Line>[]
  sentLine(line: Line): RecyclingOrderLine
}

export const isWeighed = (line: FormLine) => line.package?.feeRow?.chargingtypename === '重量'

/** The most that may be paid for a piece or a kilogram. */
export const defaultFeeOf = (line: FormLine) => decimal(ToMoney(line.package?.feeRow?.fee))

/** A package brings its default fee with it. */
export const withPackage = <Line extends FormLine>(line: Line, chosen: ChosenPackage): Line => ({
  ...line,
  package: chosen,
  actualFee: chosen.feeRow ? ToMoney(chosen.feeRow.fee, false) : '',
})

export const packageNameOf = (containerName?: string | null, size?: string | null) => words`${containerName}（${size}）`

/** What every programme sends of a line. */
export function sentLine(line: FormLine): RecyclingOrderLine {
  const { feeRow, containerName, containerType } = line.package ?? {}
  return {
    goodsType: String(line.goodsType?.enumValue),
    goodsTypeName: line.goodsType?.enumName,
    containerType,
    containerName,
    specUnit: feeRow?.specUnit ?? '',
    specUnitId: feeRow?.id,
    quantity: decimal(line.quantity).toNumber(),
    chargingtype: isWeighed(line) ? 2 : 1,
    chargingtypename: isWeighed(line) ? '重量' : '数量',
    actualFee: decimal(line.actualFee).toNumber(),
    defaultFee: feeRow ? defaultFeeOf(line).toNumber() : null,
    departmentFee: feeRow ? decimal(ToMoney(feeRow.departmentFee)).toNumber() : null,
    isAccount: Boolean(feeRow?.isAccount),
    goodsCollectFee: feeRow?.goodsCollectFee ?? 0,
  }
}

/** What is wrong with a form; where that is a line's field, which. */
export interface Fault {
  text: string
  lineKey?: string
  field?: string
}

export function firstFault<Own extends OwnFields, Line extends FormLine>(
  { texts, ownChecks, lineChecks }: OrderProfile<Own, Line>,
  form: OrderForm<Own, Line>,
  demands: Demands,
): Fault | undefined {
  const headChecks: Check<typeof form>[] = [
    [({ memberType }) => !memberType, '会员类型未选择'],
    [({ giver }) => !giver.trim(), texts.noGiver],
    [({ phone }) => !phone, texts.noPhone],
  ]
  const text =
    complaint(headChecks, form) ??
    complaint(ownChecks, form.own) ??
    complaint(pictureChecks(demands, texts.noSignature), form.pictures)
  if (text) return { text }
  const packageCheck: LineCheck<Line> = ['package', line => !line.package, '请选择包装']
  for (const line of form.lines) {
    for (const [field, ...check] of [packageCheck, ...lineChecks]) {
      const text = complaint([check], line)
      if (text) return { text, lineKey: line.key, field }
    }
  }
  return form.lines.length === 0 ? { text: texts.noLine } : undefined
}

/** The member who has just this name and phone, whether he was picked or typed. */
export function memberOf({ giver, phone, member }: Giver, members: PointMember[]): Giver['member'] {
  const found = [member, ...members].find(one => one?.memberName === giver && one.phoneNumber === phone)
  return found && { id: found.id, memberName: giver, phoneNumber: phone }
}

export const needsLateEntry = (lines: FormLine[]) => lines.some(line => line.package?.feeRow?.isAccount)

/** The request of a form without a fault, but for its id and the day of a late entry. */
export function orderBody<Own extends OwnFields, Line extends FormLine>(
  profile: OrderProfile<Own, Line>,
  form: OrderForm<Own, Line>,
  members: PointMember[],
): Omit<RecyclingOrderRequest, 'id' | 'addOrderTime'> {
  const memberId = memberOf(form, members)?.id
  return {
    orderType: 1,
    type: profile.type,
    giver: form.giver,
    phone: form.phone,
    remark: form.remark,
    departmentTag: form.memberType!.value,
    ...(memberId && { memberId }),
    ...form.own,
    imgList: orderImages(form.pictures),
    orderPurchaseGoods: form.lines.map(profile.sentLine),
  }
}

/** The picture of his identity card. `storageUrl` is where pictures lie that are known by their names alone. */
const cardOf = ({ idCardUrl }: PointMember, storageUrl: string) =>
  idCardUrl ? [/^IdCardPic/i.test(idCardUrl) ? `${storageUrl}erp/${idCardUrl}` : idCardUrl] : []

/** The attachments of an order with this giver: no other member's identity card is among them. */
export function ownAttachments(giver: Giver, members: PointMember[], attachments: string[], storageUrl: string) {
  const own = memberOf(giver, members)?.id
  const others = members.filter(({ id }) => id !== own).flatMap(member => cardOf(member, storageUrl))
  return attachments.filter(address => !others.includes(address))
}

/** The attachments once a member is picked: the picture of his identity card stands last. */
export function withCardOf(picked: PointMember, attachments: string[], storageUrl: string) {
  const card = cardOf(picked, storageUrl)
  return [...attachments.filter(address => !card.includes(address)), ...card]
}
