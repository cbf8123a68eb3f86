import { currentPage, getUrlParam } from '../../core/navigation/address'
import { Collectors } from '../../core/servers/usage'
import { words } from '../../core/values/words'
import { EmptyPicture } from '../../ui/EmptyPicture'
import { RetryButton } from '../../ui/lists/Rows'
import { Page } from '../../ui/Page'
import { Gallery } from '../../ui/pictures/Tile'
import { useAnswer } from '../../ui/useAnswer'
import { Chapter, Facts } from '../Chapter'
import { askKnowledge, pestPicture } from '../diagnosis/knowledge'
import type { PestDetail } from '../diagnosis/records'
import { Remedies } from '../Remedies'

const NONE = '暂无数据'

const chapters = [
  ['病害症状', 'DamageSymptoms'],
  ['危害状况', 'HazardsStatus'],
  ['防治', 'Control'],
  ['推荐用途', 'Purpose'],
] as const

/** One pest of the query service, and what the mall sells against it. */
export default function PestPage() {
  const {
    answer: pest,
    phase,
    load,
  } = useAnswer(async () => {
    const id = getUrlParam('id')
    const pest = id ? await askKnowledge<PestDetail>('/search_details', { id, type: 'insectpest' }) : null
    if (pest) Collectors.send('e_btn_details_Diseases', currentPage(), { Diseasesname: pest.Pest })
    return pest
  })
  return (
    <Page title={words`${pest?.PestDistinct}详情`}>
      {phase === 'failed' && <RetryButton onClick={load} />}
      {phase === 'loaded' && !pest && <EmptyPicture />}
      {pest && (
        <div className="cards two-columns">
          <div className="cards">
            <Gallery addresses={[pestPicture(pest)]} />
            <Chapter title="基本信息">
              <Facts
                facts={[
                  ['作物名称：', pest.Crop],
                  ['病害类型：', pest.Type],
                  ['病害名称：', pest.PestDistinct],
                  ['病害英文：', pest.NameEng],
                  ['简介：', pest.Introduction],
                ]}
              />
            </Chapter>
          </div>
          <div className="cards">
            {chapters.map(([title, field]) => (
              <Chapter key={field} title={title}>
                {pest[field] || NONE}
              </Chapter>
            ))}
            <Remedies url="/api/plantDiseases/insectPests/goods" against={{ crop: pest.Crop, pest: pest.Pest }} />
          </div>
        </div>
      )}
    </Page>
  )
}
