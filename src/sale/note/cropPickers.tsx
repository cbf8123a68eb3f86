/**
 * The pages on which a crop, its growth stage or its pest is picked. Each flow keeps the choice under keys
 * and in shapes of its own: it tells the name that is `chosen`, and stores the row that it is handed.
 */

import { getUrlParam } from '../../core/navigation/address'
import { NamePicker } from '../../ui/choices/NamePicker'
import { EmptyPicture } from '../../ui/EmptyPicture'
import { useServerList } from '../../ui/lists/useServerList'
import { Page } from '../../ui/Page'
import { cropKeys } from '../keys'
import type { CropRecord, GrowthStageRecord, PestRecord } from './records'

interface Choice<Row> {
  chosen?: string
  onChoose(row: Row): void
}

/** For an address that does not say what is to be picked: a crop tapped there would end the chosen stage and pest. */
export const NothingToPick = () => (
  <Page title="请选择">
    <EmptyPicture />
  </Page>
)

/** The crop that is chosen already is not handed over again. Another one ends growth stage and pest, in whatever shape. */
export function CropPicker({ title, chosen, onChoose }: Choice<CropRecord> & { title: string }) {
  const list = useServerList<CropRecord>('/Api/Formula/GetCropByName', { cropName: '' })
  function chooseCrop(crop: CropRecord) {
    if (crop.nameCn === chosen) return
    if (chosen) for (const key of [cropKeys.growStage.name, cropKeys.pestName.name]) key.remove()
    onChoose(crop)
  }
  return (
    <NamePicker
      {...{ title, list, chosen }}
      noun="作物"
      nameOf={crop => crop.nameCn}
      search={{ placeholder: '输入作物名称查找', onSearch: cropName => list.ask({ cropName }) }}
      onChoose={chooseCrop}
    />
  )
}

function GrowthStagePicker({ crop, ...choice }: Choice<GrowthStageRecord> & { crop: string }) {
  const url = `/Api/Formula/GetGrowthPhaseTypeWithImage?CropName=${encodeURIComponent(crop)}`
  const list = useServerList<GrowthStageRecord>(url, {}, { pageSize: 'all' })
  return (
    <NamePicker
      title="选择作物生长阶段"
      list={list}
      subject={crop}
      noun="生长阶段"
      nameOf={stage => stage.growthPhaseName}
      {...choice}
    />
  )
}

interface PestChoice extends Choice<PestRecord> {
  /** Narrows the list to one kind. */
  pestType?: string
}

function PestPicker({ crop, pestType = '', ...choice }: PestChoice & { crop: string }) {
  const list = useServerList<PestRecord>(
    '/Api/Formula/getPestByName',
    { crop, pestName: '', pestType },
    { pageSize: 'all' },
  )
  return (
    <NamePicker
      title="选择病/虫/草害"
      list={list}
      subject={crop}
      noun="病虫草害"
      nameOf={pest => pest.pestDistinct}
      search={{ placeholder: '输入病虫草害名称查找', onSearch: pestName => list.ask({ pestName }) }}
      {...choice}
    />
  )
}

interface Choices {
  crop: Choice<CropRecord>
  growStage: Choice<GrowthStageRecord>
  pest: PestChoice
}

/** Picks a crop, its growth stage or its pest, as `pop` says. The last two are of a crop, which so comes first. */
export function PopPicker({ crop, growStage, pest }: Choices) {
  const pop = getUrlParam('pop')
  if (pop !== 'crop' && pop !== 'growStage' && pop !== 'pest') return <NothingToPick />
  if (crop.chosen && pop === 'growStage') return <GrowthStagePicker crop={crop.chosen} {...growStage} />
  if (crop.chosen && pop === 'pest') return <PestPicker crop={crop.chosen} {...pest} />
  return <CropPicker title="选择作物" {...crop} />
}
