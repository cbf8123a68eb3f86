/** A photo of a pest that a store gives to the collection. */
import type { Check } from '../../core/input/checks'
import type { RegionFields } from '../../core/regions/regionFields'

/** When, where and in what weather it was taken. The spelling is the server's. */
export interface Circumstances extends Record<'takePicMonth' | 'takePicWaether' | 'temperature' | 'humiDity', string> {
  place: RegionFields
  imageUrl: string | null
}

export interface Contribution extends Circumstances {
  plantName: string
  pestName: string
}

export const contributionChecks: Check<Contribution>[] = [
  [form => !form.imageUrl, '请上传图片'],
  [form => !form.plantName.trim(), '请选择或填写作物名'],
  [form => !form.pestName.trim(), '请选择或填写病虫草害名'],
]

export const contributionBody = ({ place, ...form }: Contribution, soilId?: string) => ({
  ...form,
  // Always four levels: a county without towns ends in an empty one.
  takePicAddress: place.regionId
    ? [place.provinceCode, place.cityCode, place.countyCode, place.townCode].join('/')
    : null,
  ground: soilId ?? null,
})
