/** The member form: what it holds, what it refuses and what it sends. */

import type { RecyclingPointRecord } from '../../account/records'
import type { Check } from '../../core/input/checks'
import { isCounting, isIdNumber, isTelephone, registeredNumber } from '../../core/input/patterns'
import { type RegionFields, regionOf, regionText } from '../../core/regions/regionFields'
import { cardPicture } from '../idCard'
import type { CardFields, MemberRecord, MemberType, RegisteredStoreEntry } from '../records'

/** What the quick add asks too. */
export interface BasicFields {
  memberName: string
  memberNumber: string
  accountScore: string
  phoneNumber: string
  address: string
  region: RegionFields
}

export interface MemberFields extends BasicFields, CardFields, Pick<MemberRecord, 'id' | 'classify' | 'classifyId'> {
  memberGrade: string
  memberGradeStr: string
  /** Chosen, or the member's own; `typeOf` tells what counts. */
  departmentTag?: number | null
  idCardUrl: string
  /** His points as the server has them; a new member has none. They are not sent. */
  storedScore?: string
}

const pointsOf = ({ accountScore }: Partial<MemberRecord>) => String(accountScore ?? 0)

/** The fields of a member, or of nobody. A registered store that was chosen becomes his origin. */
export function fieldsOf(member: Partial<MemberRecord>, store?: RegisteredStoreEntry): MemberFields {
  const text = (name: keyof MemberRecord) => String(member[name] ?? '')
  const origin = store ? { classify: store.storeSaleType, classifyId: store.id } : member
  return {
    id: text('id'),
    memberName: text('memberName'),
    memberNumber: text('memberNumber'),
    accountScore: pointsOf(member),
    phoneNumber: text('phoneNumber'),
    address: text('address'),
    region: regionOf(member),
    memberGrade: text('memberGrade'),
    memberGradeStr: text('memberGradeStr'),
    departmentTag: member.departmentTag,
    idCardNo: text('idCardNo'),
    sex: text('sex'),
    nation: text('nation'),
    birthday: text('birthday'),
    organ: text('organ'),
    startDate: text('startDate'),
    endDate: text('endDate'),
    idCardUrl: cardPicture(member.idCardUrl),
    ...(origin.classifyId && { classify: origin.classify, classifyId: origin.classifyId }),
    ...(member.id && { storedScore: pointsOf(member) }),
  }
}

export const newMember = (store?: RegisteredStoreEntry) =>
  fieldsOf(
    { memberName: store?.legalPersonName ?? '', phoneNumber: store?.storeManPhone, address: store?.address },
    store,
  )

const FARMER = '普通农户'

/** The type of this code, else the ordinary farmer. Without the list a member keeps his code, and a new one gets 0. */
export const typeOf = (code: number | null | undefined, types: MemberType[]): MemberType =>
  types.find(type => type.code === code) ??
  types.find(type => type.name === FARMER) ?? { code: code ?? 0, name: code ? '--' : FARMER }

const MOST = 100_000_000

/** Empty, or beyond all that a member may have. */
export const isNoCount = (text: string) => text === '' || Number(text) > MOST

const isUnlike = (fits: (text: string) => boolean, text: string) => text !== '' && !fits(text)
/** The day is not held against the length of its month. */
const isDate = (text: string) => /^[1-9]\d{3}(0[1-9]|1[0-2])(0[1-9]|[12]\d|3[01])$/.test(text)
const isScore = (text: string) => /^\d+(\.\d{1,3})?$/.test(text)

/** The points are the server's own: below 0 where goods came back whose points were spent. A save leaves them alone. */
const hasOwnPoints = ({ accountScore, storedScore }: MemberFields) => accountScore === storedScore

const nameCheck: Check<Pick<BasicFields, 'memberName'>> = [form => !form.memberName.trim(), '请输入姓名']
const phoneCheck: Check<Pick<BasicFields, 'phoneNumber'>> = [
  form => isUnlike(isTelephone, form.phoneNumber),
  '您输入的电话号码不正确',
]
export const tourChecks = [nameCheck, phoneCheck]

/** In their order, each with the field that it marks. */
const checks: [field: keyof MemberFields, ...Check<MemberFields & { needsPhone: boolean }>][] = [
  ['memberName', ...nameCheck],
  [
    'memberNumber',
    form => !isCounting(form.memberNumber) || Number(form.memberNumber) > 10 * MOST,
    '请输入正确的会员卡号',
  ],
  ['memberGrade', form => !form.memberGrade, '请选择会员等级'],
  [
    'accountScore',
    form => !hasOwnPoints(form) && (isNoCount(form.accountScore) || isUnlike(isScore, form.accountScore)),
    '请输入正确的初始积分',
  ],
  ['phoneNumber', form => form.needsPhone && !form.phoneNumber, '请输入联系电话！'],
  ['phoneNumber', ...phoneCheck],
  ['birthday', form => isUnlike(isDate, form.birthday), '请输入正确的出生日期,格式如：20210808'],
  ['endDate', form => isUnlike(isDate, form.endDate), '请输入正确的有效的结束日期,格式如：20210808'],
  ['startDate', form => isUnlike(isDate, form.startDate), '请输入正确的有效开始日期,格式如：20210808'],
  ['idCardNo', form => isUnlike(isIdNumber, form.idCardNo), '请输入正确的身份证号'],
]

/** The first field that is wrong, and what is said of it. */
export function faultOf(fields: MemberFields, needsPhone: boolean) {
  const failed = checks.find(([, fails]) => fails({ ...fields, needsPhone }))
  return failed && { field: failed[0], text: String(failed[2]) }
}

/** The quick add leaves more to the server. */
export const quickChecks: Check<BasicFields>[] = [
  nameCheck,
  [form => isNoCount(form.memberNumber), '请输入正确的会员卡号'],
  [form => isNoCount(form.accountScore), '请输入正确的初始积分'],
  phoneCheck,
]

/** The fields with their region spread out, as the server takes them. */
export const withRegion = <Fields extends BasicFields>({ region, ...typed }: Fields) => ({
  ...typed,
  cityText: regionText(region),
  ...region,
})

export const memberBody = (
  { storedScore: _, ...fields }: MemberFields,
  types: MemberType[],
  unit?: RecyclingPointRecord | null,
) => ({
  ...withRegion(fields),
  idCardNo: registeredNumber(fields.idCardNo),
  departmentTag: typeOf(fields.departmentTag, types).code,
  ...(unit?.name && { departmentName: unit.name }),
  ...(unit?.id && { departmentId: unit.id }),
})

export type MemberBody = ReturnType<typeof memberBody>
