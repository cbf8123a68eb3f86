/** The three forms of the search, and what the list of results makes of them. */
import type { InputKind, InputSummary } from '../records'

/** Texts, but for the seeds' `GM`. */
export type SearchForm = Record<string, string | boolean>

/** A form as the service is asked: some of its choices travel as lists. */
export interface InputQuery extends Record<string, string | string[] | boolean | undefined> {
  search: string
}

export type ChoiceList = 'categories' | 'formulations' | 'fertilizerCategories' | 'fertilizerProductList'

export const fertilizerProductList = '粉剂 水剂 液体 粒状 颗粒 固体 柱状 粉状 粉末 条状 片状 橡胶 其他'.split(' ')

interface FormLine {
  field: string
  label: string
  /** The field's name in the usage event, where that is another. */
  reported?: string
  /** Without them it is typed. */
  choices?: ChoiceList
  example?: string
}

interface Search {
  kind: InputKind
  name: string
  blank: SearchForm
  lines: FormLine[]
  row(hit: InputSummary): Record<'title' | 'holder' | 'number', string | null | undefined>
  /** The usage event of a row that is opened, and what it calls the row's number. */
  opened: [event: string, field: string]
}

const blank = (fields: string) => Object.fromEntries(fields.split(' ').map(field => [field, '']))

/** In the order of their `type`. */
export const searches: Search[] = [
  {
    kind: 'pesticide',
    name: '农药',
    blank: blank(
      'search registration_number company_name active_ingredient crop_or_site target_pest pesticide_category formulation starttime endtime',
    ),
    lines: [
      { field: 'registration_number', label: '登记证号', reported: 'CertificateNumber' },
      { field: 'company_name', label: '企业名称', reported: 'CompanyName' },
      { field: 'active_ingredient', label: '有效成分', reported: 'ActiveIngredient' },
      { field: 'crop_or_site', label: '作物/场所', reported: 'Venue', example: '（如水稻）' },
      { field: 'target_pest', label: '防治对象', reported: 'PreventionTargets' },
      { field: 'pesticide_category', label: '农药类别', reported: 'PesticideCategory', choices: 'categories' },
      { field: 'formulation', label: '农药剂型', reported: 'Formulation', choices: 'formulations' },
    ],
    row: hit => ({ title: hit.pesticide_name, holder: hit.company_name, number: hit.registration_number }),
    opened: ['e_btn_details_Pesticides', 'CertificateNumber'],
  },
  {
    kind: 'fertilizer',
    name: '肥料',
    blank: blank('product_form fertilizer_type suitable_range enterprise_name registration_number search'),
    lines: [
      { field: 'registration_number', label: '登记证号/备案号', reported: 'CertificateNumber' },
      { field: 'enterprise_name', label: '企业名称', reported: 'CompanyName' },
      { field: 'suitable_range', label: '适宜范围', reported: 'SuitableRange' },
      // The service has the names of these two crossed.
      { field: 'fertilizer_type', label: '产品形态', reported: 'ProductForm', choices: 'fertilizerProductList' },
      { field: 'product_form', label: '肥料类别', reported: 'FertilizercCategory', choices: 'fertilizerCategories' },
    ],
    row: hit => ({ title: hit.Product_name, holder: hit.enterprise_name, number: hit.registration_number }),
    opened: ['e_btn_query_Fertilizer', 'CertificateNumber'],
  },
  {
    kind: 'seed',
    name: '种子',
    blank: { ...blank('search VarietyName ApprovalNumber ApplicantOrganization CropName'), GM: false },
    lines: [
      { field: 'VarietyName', label: '品种名称' },
      { field: 'ApprovalNumber', label: '审定编号' },
      { field: 'ApplicantOrganization', label: '申请单位' },
      { field: 'CropName', label: '作物名称' },
    ],
    row: hit => ({
      title: hit.VarietyName,
      holder: String(hit.ApplicantOrganization ?? ''),
      number: hit.ApprovalNumber,
    }),
    opened: ['e_btn_query_Seed', 'ApprovalNumber'],
  },
]

const geneText = (isModified: unknown) => (isModified ? '转基因' : '非转基因')

/** What the usage collector is told of a search. */
export const reportedSearch = ({ name, lines }: Search, form: SearchForm) => ({
  AgriculturalType: name,
  ...Object.fromEntries(lines.map(({ field, reported = field }) => [reported, form[field]])),
  ...('GM' in form && { GeneticallyModified: geneText(form.GM) }),
})

/** These two go on as filters of the list. */
const filtered = ['pesticide_category', 'formulation']

/** What a form asks first. A choice that was not made stays an empty text. */
export function firstQuery(form: Partial<SearchForm>): InputQuery {
  const lists = [...filtered, 'fertilizer_type']
    .filter(field => form[field])
    .map(field => [field, [form[field]].flat()])
  return { search: '', ...form, ...Object.fromEntries(lists) }
}

/** What was filled in and cannot be changed on the list, in one line. */
export const searchText = (form: Partial<SearchForm>) =>
  Object.entries(form)
    .map(([field, value]) => (field === 'GM' ? geneText(value) : !filtered.includes(field) && value))
    .filter(Boolean)
    .join(',')
