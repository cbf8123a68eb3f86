/** Farm film that is handed out: for each subsidised kilogram the farmer pays for three, unless it is subsidised in full. */

import { decimal } from '../../core/values/money'
import { defaultFeeOf, type FormLine, type OrderProfile, type OwnFields, sentLine } from '../form/orderForm'
import type { Claimant, RecyclingOrderLine } from '../records'

/** Its `quantity` is the subsidised kilograms. */
export interface FilmLine extends FormLine {
  /** In mu. */
  promotionArea: string
}

export const noClaimant: Claimant = { idCord: '', regionId: '', regionName: '', villageGroup: '' }

const ones = [...'一二三四五六七八九']
export const villageGroups = [...ones, '十', ...ones.map(one => `十${one}`), '二十'].map(number => `${number}组`)

/** A village by its own name, without that of its committee. */
const villageName = (name: string) =>
  ['居民委员会', '村民委员会', '居委会', '委会'].reduce((rest, committee) => rest.replace(committee, ''), name)

/** A region by its code and its name. */
export interface RegionRow {
  i: string
  n: string | null
}

/** Each with the region around it, whose code begins its own: several towns have villages of one name. */
export function placesOf(rows: RegionRow[]) {
  const names = new Map(rows.map(({ i, n }) => [String(i), villageName(n ?? '')]))
  const around = (code: string): string => names.get(code) ?? (code && around(code.slice(0, -1)))
  return rows.map(({ i, n }) => ({
    regionId: i,
    regionName: villageName(n ?? ''),
    label: `${villageName(n ?? '')} ${around(String(i).slice(0, -1))}`.trim(),
  }))
}

export const isAllSubsidy = (line: FormLine) => Boolean(line.package?.feeRow?.isAllSubsidy)

export const selfFundedOf = (line: FormLine) => decimal(line.quantity).times(isAllSubsidy(line) ? 0 : 3)

/** For the server `quantity` is what the price applies to, and `saleQuantity` what is subsidised. */
const sentFilmLine = (line: FilmLine): RecyclingOrderLine => ({
  ...sentLine(line),
  containerType: String(line.package?.containerType),
  quantity: selfFundedOf(line).toNumber(),
  saleQuantity: decimal(line.quantity).toNumber(),
  promotionArea: decimal(line.promotionArea).toNumber(),
  isAllSubsidy: isAllSubsidy(line),
})

const isMissing = (typed: string) => decimal(typed).eq(0)

export const film: OrderProfile<OwnFields & Claimant, FilmLine> = {
  type: 2,
  name: '地膜补贴单',
  texts: {
    title: '新增地膜补贴',
    line: '补贴商品',
    giver: '姓名',
    phone: '电话',
    sum: '自筹金额合计',
    noGiver: '姓名未填写',
    noPhone: '电话未填写',
    noSignature: '需要签名',
    noLine: '请填写补贴信息',
  },
  ownChecks: [
    [({ idCord }) => !idCord, '身份证号未填写'],
    [({ regionId }) => !regionId, '区域地址未选择'],
    [({ villageGroup }) => !villageGroup, '所在村组未选择'],
  ],
  blankLine: { promotionArea: '', quantity: '', actualFee: '' },
  lineChecks: [
    ['promotionArea', line => isMissing(line.promotionArea), '请输入推广面积'],
    ['quantity', line => isMissing(line.quantity), '请输入补贴数量'],
    ['actualFee', line => decimal(line.actualFee).gt(defaultFeeOf(line)), '单价不能大于默认单价'],
  ],
  sentLine: sentFilmLine,
}
