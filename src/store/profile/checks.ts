/** What each of the three forms refuses, in its own order and words. */

import type { Check } from '../../core/input/checks'
import { isIdNumber } from '../../core/input/patterns'
import { addMonths, readTime } from '../../core/values/time'
import { formOf, regionCodes, type StoreForm, type TextName } from './form'
import {
  isAmount,
  isContactPhone,
  isEmail,
  isFax,
  isLicenceNumber,
  isMobile,
  isPostalCode,
  isWholeNumber,
} from './patterns'

/** `empties` names a field that is emptied once the user has read the text, so that he types it anew. */
export type StoreCheck = [fails: Check<StoreForm>[0], text: string, empties?: TextName]

/** Fails for a field that was filled, and not rightly. What the server has held before may stay: nobody has typed it here. */
const wrong = (name: TextName, isRight: (text: string) => boolean) => (form: StoreForm) =>
  form[name] !== '' && !isRight(form[name]) && form[name] !== formOf(form.loaded)[name]

const retyped = (name: TextName, isRight: (text: string) => boolean, text: string): StoreCheck => [
  wrong(name, isRight),
  text,
  name,
]

const lacksRegion = (form: StoreForm) =>
  !form.provinceCode ||
  (form.cityName && !form.cityCode) ||
  (form.countyName && !form.countyCode) ||
  (form.townName && !form.townCode)

const numberChecks = [
  retyped('employeesNumber', isWholeNumber, '您输入的员工数量不正确'),
  retyped('registerMoney', isAmount, '您输入的注册资金不正确'),
  retyped('stockArea', isAmount, '您输入的仓库面积不正确'),
  retyped('businessArea', isAmount, '您输入的经营面积不正确'),
]

const profileChecks = (noLegalPerson: string, isPhone: (text: string) => boolean): StoreCheck[] => [
  [form => form.legalPersonName.trim().length < 2, noLegalPerson],
  [form => !form.contactInformation, '请输入你的电话号码'],
  [form => !isPhone(form.contactInformation), '您输入的电话号码不正确', 'contactInformation'],
  [form => form.name.trim().length < 2, '请输入正确的门店名称，门店名称至少2字符！'],
  [lacksRegion, '请选择门店地区'],
  [form => !form.address.trim(), '请输入详细地址'],
  retyped('faxNumber', isFax, '您输入的传真号码不正确'),
  ...numberChecks,
  retyped('postalCode', text => text === '0' || isPostalCode(text), '您输入的邮政编码不正确'),
  retyped('email', isEmail, '您输入的企业邮箱不正确'),
  retyped('legalPersonEmail', isEmail, '您输入的法人邮箱不正确'),
  retyped('legalPersonIDNumber', isIdNumber, '您输入的身份证号不正确'),
]

/** A store without a licence has a number of letters from the server, and keeps it. */
const licenceCheck: StoreCheck = [
  form =>
    form.businessLicenseCode !== form.loaded.businessLicenseCode && wrong('businessLicenseCode', isLicenceNumber)(form),
  '经营许可证号只能输入数字',
]

/** Tried after all others when a store is edited or filled in, and told in passing. */
export const platformCheck = [
  form => form.isIntelnet && !form.businessPlatform.trim(),
  '请正确填写经营平台字段',
] satisfies StoreCheck

export const editChecks: StoreCheck[] = [
  ...profileChecks('请输入正确的法人代表，法人代表至少为2字符,！', isContactPhone),
  licenceCheck,
  [form => form.isIntelnet === undefined, '请选择是否为互联网经营门店'],
  [form => form.isIntelnet && !form.businessPlatform, '请填写经营平台'],
]

/** What keeps the edit form's button grey once the user has begun to type. */
export const typingChecks: Check<StoreForm>[] = [
  [form => !form.legalPersonName.trim(), '请输入法人代表'],
  [form => !form.contactInformation, '请输入你的电话号码'],
  [form => form.contactInformation.length < 11, '联系方式至少11位，座机请加区号'],
  [form => !form.name, '请输入门店名称'],
  [form => !form.address.trim(), '请输入详细地址'],
]

/** The code of a town has this many characters at least; those above it have fewer. */
const TOWN_CODE = 12

export const fillInChecks = (today: string): StoreCheck[] => [
  ...profileChecks('请输入正确的法人代表，法人代表至少为2字符！', isMobile),
  [form => !regionCodes(form).some((code, level) => level >= 2 && code.length >= TOWN_CODE), '请选择完整的门店地区'],
  licenceCheck,
  [
    form => Number(readTime(form.pbLicenseExpirationDate)) > Number(addMonths(readTime(today)!, 5 * 12)),
    '经营许可证到期日期只能选择近5年内',
  ],
]

export const isLocked = (form: StoreForm) => Number(form.loaded.reviewStatus) === 1

const lacksPicture = (form: StoreForm, type: number) => !form.pictures.some(({ imageType }) => imageType === type)

export const registrationChecks: Check<StoreForm>[] = [
  [isLocked, '注册信息已审核，不能修改'],
  [form => form.hasCode && !form.businessLicenseCode, '请输入农药经营许可证号'],
  [form => form.hasCode && !form.pbLicenseExpirationDate, '请选择经营许可证到期时间'],
  [form => form.hasCode && lacksPicture(form, 1), '请上传经营许可证图片'],
  [form => !isContactPhone(form.contactInformation), '请输入联系电话'],
  [form => !form.enterpriseCreditCode.trim(), '请输入统一社会信用代码'],
  [form => !form.legalPersonName.trim(), '请输入法人代表'],
  [form => !form.name.trim(), '请输入门店名称'],
  [form => !form.storeSaleType, '请选择经营类型'],
  [form => !form.regionId, '请选择门店地址'],
  [form => !form.address.trim(), '请输入详细地址'],
  [form => lacksPicture(form, 3), '请上传营业执照图片'],
  [form => lacksPicture(form, 4), '请上传门店图片'],
  [form => lacksPicture(form, 5), '请上传仓库图片'],
  [wrong('faxNumber', isFax), '请填写正确的传真'],
  [wrong('postalCode', isPostalCode), '请填写正确的邮政编码'],
  [wrong('email', isEmail), '请填写正确的企业邮箱'],
  [wrong('legalPersonEmail', isEmail), '请填写正确的法人邮箱'],
  [wrong('legalPersonIDNumber', isIdNumber), '请填写正确的法人身份证号'],
  ...numberChecks.map(([fails, text]): Check<StoreForm> => [fails, text]),
]
