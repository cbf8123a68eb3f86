/** What is said of an enterprise and its people. */
import type { Check } from '../../core/input/checks'
import { dateText, readTime } from '../../core/values/time'
import type { EnterpriseRecord, SalespersonInsertRequest, SalespersonRecord } from '../records'

/**
 * `Contact` may be one value or a list; wrapping and flattening makes a list of either. Falsy
 * entries become empty arrays and vanish, so a missing `Contact` gives no phones.
 */
export const phonesOf = ({ Contact }: EnterpriseRecord) => [Contact].flat().flatMap(phone => phone || [])

/** The service writes short words there for "none". */
export const portraitOf = ({ SalespersonImage: address }: SalespersonRecord) =>
  address && address.length > 10 ? address : undefined

/**
 * Cutting never shows the next kilometre too early: 12.9 reads 12km. Below 1 a cut would read 0km,
 * hence the words.
 */
export const distanceText = (kilometres: number) => `${kilometres < 1 ? '小于1' : Math.trunc(kilometres)}km`

/** A licence whose end is not known is called neither valid nor void. */
export function licenceOf(enterprise: EnterpriseRecord, at: Date) {
  // A missing date is read as empty text, which gives no time; the facts below then carry no value
  // for it.
  const [start, end] = [enterprise.StartDate, enterprise.ExpiryDate].map(text => readTime(text ?? ''))
  const isProducer = Number(enterprise.IsManufacturer) === 1
  const [name, address, scope] = isProducer
    ? ['生产企业名称', '生产企业地址', '生产范围']
    : ['经营者名称', '营业场所', '经营范围']
  const facts: [string, string | null | undefined][] = [
    ['编号', enterprise.License],
    [name, enterprise.EnterpriseName],
    [address, enterprise.Address],
    [scope, enterprise.Scope],
  ]
  // Added at this point so that it stands between the scope and the validity.
  if (isProducer) facts.push(['首次批准日期', start && dateText(start)])
  // The comparison is strict: a licence that ends at exactly `at` is already void.
  facts.push(['有效期', end && dateText(end)], ['状态', end && (end > at ? '有效' : '无效')])
  return { title: isProducer ? '农药生产许可证' : '农药经营许可证', facts }
}

export type Card = Omit<SalespersonInsertRequest, 'enterpriseid' | 'salespersonimage'>

/**
 * Each condition is true when its field is missing, and stands beside the text that asks for it.
 */
export const cardChecks: Check<Card>[] = [
  [card => !card.salespersonname, '请输入姓名'],
  [card => !card.salesperjobtitle, '请输入职位'],
  [card => !card.phonenum, '请输入联系方式'],
  [card => !card.responsibleregion, '请输入负责区域'],
]
