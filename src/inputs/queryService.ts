/** What the pages ask of the query service. A refusal has been told, and fails as a lost request does. */
import { currentPage } from '../core/navigation/address'
import { $query, Lost, orElse } from '../core/servers/server'
import { Collectors } from '../core/servers/usage'
import { loading, toast } from '../core/tell'
import type { EnterpriseRecord, InputKind, SalespersonRecord } from './records'

export const querying = <Answer>(work: Promise<Answer>) => loading(work, { covered: true, text: '查询中...' })

/** For `useServerList`. */
export const searchPages = (pageSize: number) => ({
  via: $query,
  pageSize,
  paging: (page: number, page_size: number) => ({ page, page_size }),
})

/** What a field can be set to; nothing where the list does not come. */
export const getChoices = (url: string) =>
  $query<string[]>({ url, type: 'GET', data: {} }).then(({ data }) => data ?? [], orElse<string[]>([]))

export const getCategories = () => getChoices('/get_PesticideCategory')
export const getFormulations = () => getChoices('/get_DosageForm')

/** Each asking counts as a visit. */
export async function getDetails<Details>(id: string, type: InputKind | 'enterprise'): Promise<Details> {
  const { data } = await querying($query<Details>({ url: '/search_details', data: { id, type }, reqType: 'formData' }))
  if (data) return data
  toast('未查询到数据')
  throw new Lost()
}

/** A registration may name no holder: without an id nothing is asked. */
export const getEnterprise = async (id: string): Promise<EnterpriseRecord> => (id ? getDetails(id, 'enterprise') : {})

export const SALESPEOPLE = '/search_enterprise_salesperson'

export const getSalespeople = async (enterpriseid: string) =>
  (enterpriseid && (await querying($query<SalespersonRecord[]>({ url: SALESPEOPLE, data: { enterpriseid } }))).data) ||
  []

/** A usage event of the page on screen. Nothing waits for it. */
export const report = (event: string, fields?: object) => void Collectors.send(event, currentPage(), fields)
