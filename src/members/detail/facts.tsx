/** Every line that a member's detail can show. */

import type { ReactNode } from 'react'
import { host } from '../../core/host/host'
import { open } from '../../core/navigation/address'
import { regionText } from '../../core/regions/regionFields'
import { AppName } from '../../core/settings'
import { type Amount, decimal, toThousands } from '../../core/values/money'
import { words } from '../../core/values/words'
import { redIf } from '../../ui/Balance'
import { RowButton } from '../../ui/buttons'
import { Thumbnail } from '../../ui/pictures/Thumbnail'
import { openReturns, openSales } from '../actions'
import { cardPicture } from '../idCard'
import type { MemberOrderStatistics, MemberRecord } from '../records'
import { offersStoreBinding } from '../storeBinding'

export type KnownMember = Pick<MemberRecord, 'id' | 'memberName'> & Partial<MemberRecord> & MemberOrderStatistics

/**
 * False for an undefined amount, which the detail then shows as "--"; 0 is an amount and gets its
 * currency sign.
 */
const yuan = (amount: Amount) => amount !== undefined && `￥${toThousands(amount)}`

/**
 * One known end is enough for a span. With neither the result is empty, so that the detail puts
 * "--" in its place.
 */
const span = (start?: string | null, end?: string | null) => (start || end) && words`${start} ~ ${end}`

/** `false` is a line that this member or this store has not. */
type Fact = (member: KnownMember) => [label: string, value: ReactNode] | false

/**
 * These functions run only while a detail renders, so they can use `withLink` and `phoneLink`,
 * which are declared further down. `satisfies` checks each entry and still keeps the exact keys,
 * from which `FactName` is made.
 */
export const facts = {
  number: member => ['会员卡号：', member.memberNumber],
  phone: ({ phoneNumber }) => ['联系方式：', phoneNumber],
  // Without a number this line is left out, whereas `phone` keeps its label and shows "--".
  phoneToDial: ({ phoneNumber }) => (phoneNumber ? ['联系方式：', phoneLink(phoneNumber)] : false),
  region: member => ['地区：', regionText(member)],
  regionPath: member => ['地区：', regionText(member, '/')],
  address: member => ['详细地址：', member.address],
  boundStore: member => offersStoreBinding() && ['绑定店铺：', member.bindStoreName],

  sex: member => ['性别：', member.sex],
  nation: member => ['民族：', member.nation],
  // The formatted text goes first, and the raw date stands in when that is missing or empty;
  // `validity` does the same for both its ends.
  birthday: member => ['出生日期：', member.birthdayStr || member.birthday],
  idCardNo: member => ['身份证号：', member.idCardNo],
  organ: member => ['发证地址：', member.organ],
  validity: member => [
    '证书有效期：',
    span(member.startDateStr || member.startDate, member.endDateStr || member.endDate),
  ],
  picture: ({ idCardUrl }) =>
    idCardUrl ? ['身份证照片：', <CardPicture key="picture" address={cardPicture(idCardUrl)} />] : false,
  entered: member => ['录入时间：', member.createTimeStr],
  lastSale: member => ['最后一次消费时间：', member.saleTime],

  // `withLink` gives an element even for a missing count, so no "--" appears here: the button then
  // stands alone. The same holds for returns and points.
  sales: member => ['订单记录：', withLink(member.saleNum, '查看订单记录', () => openSales(member))],
  returns: member => ['退货记录：', withLink(member.saleReturnNum, '查看退货记录', () => openReturns(member))],
  spent: member => ['消费金额：', yuan(member.saleMoney)],
  // Red below zero, while `owed` is red above zero: the two amounts count a debt with opposite
  // signs.
  balance: ({ accountAmount }) => ['余额：', redIf(decimal(accountAmount).lt(0), yuan(accountAmount))],
  owed: ({ haveCreditAmount }) => ['赊账余额：', redIf(decimal(haveCreditAmount).gt(0), yuan(haveCreditAmount))],
  creditLimit: member => ['赊账额度：', yuan(member.creditAmount)],
  points: ({ id, accountScore }) => [
    '可用积分：',
    withLink(accountScore, '查看兑换记录', () => open('pointsRecord', { memberId: id })),
  ],
  // A missing score becomes 0 here, and the detail keeps a 0 instead of writing "--".
  platformScore: member => [`${AppName}积分：`, member.tobrixScore ?? 0],
} satisfies Record<string, Fact>

/**
 * A new line needs only an entry in `facts`; a name in a `DetailKind` that has no entry there
 * fails the type check.
 */
export type FactName = keyof typeof facts

/** A value, and the way to what lies behind it. */
export const withLink = (value: ReactNode, text: string, onClick: () => void) => (
  <>
    {value}
    <RowButton text={text} onClick={onClick} />
  </>
)

/**
 * The host is asked on rendering whether it can dial, and without that the bare number is shown.
 * It is looked up again on the tap.
 */
const phoneLink = (number: string) =>
  host()?.phoneCall ? withLink(number, '拨打', () => host()?.phoneCall?.(number)) : number

const CardPicture = ({ address }: { address: string }) => <Thumbnail address={address} name="身份证照片" />
