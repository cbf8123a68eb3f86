/** Farmers of the register, and their crops. */
import type { Check } from '../../core/input/checks'
import { isTelephone, registeredNumber } from '../../core/input/patterns'
import type { Option } from '../../ui/choices/options'
import type { Crop, CropNode } from '../records'
import { checkId } from './idCard'

/** A region or a kind of crop, with what lies below it. */
export interface TreeNode extends Option {
  children?: TreeNode[] | null
}

export const GROWER = '1'

export const farmerTypes: Option[] = [
  { value: GROWER, label: '种植户' },
  { value: '2', label: '合作社' },
  { value: '3', label: '企业' },
  { value: '4', label: '其他' },
]

export const blankFarmer = {
  name: '',
  type: '',
  creditCode: '',
  idCard: '',
  legalPersonName: '',
  contactInformation: '',
  address: '',
  /** From the province down. */
  region: [] as Option[],
}

export type FarmerForm = typeof blankFarmer

export const farmerChecks: Check<FarmerForm>[] = [
  [form => !form.name.trim(), '请输入农户名称'],
  [form => !form.type, '请选择农户类型'],
  [form => form.type !== GROWER && !form.creditCode.trim(), '请输入统一社会信用代码'],
  [form => form.type === GROWER && !form.idCard, '请输入身份证号'],
  [form => form.type === GROWER && checkId(form.idCard), form => checkId(form.idCard) ?? ''],
  [form => !form.legalPersonName.trim(), '请输入主要联系人'],
  [({ contactInformation: phone }) => !/\d{11}/.test(phone) && !isTelephone(phone), '请输入正确的联系电话'],
  [form => form.region.length < 3, '请选择所在地区至区县'],
]

export const pathText = (path: Option[]) => path.map(({ label }) => label).join('/')

export function farmerBody({ region, ...typed }: FarmerForm, storeId: string) {
  const [province, city, county, town] = region
  const [idCard, creditCode] = [registeredNumber(typed.idCard), registeredNumber(typed.creditCode)]
  return {
    ...typed,
    idCard,
    creditCode,
    codeNo: typed.type === GROWER ? idCard : creditCode,
    regionId: region.map(({ value }) => value).join('/'),
    regionText: pathText(region),
    provinceCode: province.value,
    provinceName: province.label,
    cityCode: city.value,
    cityName: city.label,
    countyCode: county.value,
    countyName: county.label,
    ...(town && { townCode: town.value, townName: town.label }),
    platformCode: 'ERP',
    dataSourceId: storeId,
  }
}

/** A point serves the farmers of the region above its own: the county, where it lies in a town. */
export const regionAbove = (regionId: string) => regionId.split('/').slice(0, -1).join('/')

export const cropTree = (nodes: CropNode[]): TreeNode[] =>
  nodes.map(({ treeId, treeNameCH, children }) => ({
    value: treeId,
    label: treeNameCH ?? '',
    children: cropTree(children ?? []),
  }))

/** Those of a project's crops that a farmer grows, on whatever area. */
export const subsidisableCrops = (subsidised: Crop[], grown: Crop[]) =>
  subsidised.filter(({ plantId }) => plantId && grown.some(crop => crop.plantId === plantId))
