/*
 * Applies the farmer under curItem to the project stored beside him. The project's subsidised
 * crops and the farmer's own are fetched one after the other, and the crops that qualify are
 * derived from both. With none, the application stops at a toast and nothing is sent. Leaving
 * drops the project but keeps the farmer, whom the projects page behind this one reads.
 */
import { Button, PullToRefresh } from 'antd-mobile'
import { useState } from 'react'
import { back, open } from '../../core/navigation/address'
import { toast } from '../../core/tell'
import { words } from '../../core/values/words'
import { Details } from '../../ui/Details'
import { MissingRecord } from '../../ui/MissingRecord'
import { Page } from '../../ui/Page'
import { useSubmit } from '../../ui/submit'
import { useAnswer } from '../../ui/useAnswer'
import { subsidisableCrops } from '../farmers/register'
import { subsidyKeys } from '../keys'
import { periodOf } from '../point/projects'
import type { Crop } from '../records'
import { $rows, $subsidy, withArgument } from '../server'

async function getCrops(projectId?: string, farmerId?: string) {
  // With either id missing no request goes out. Both lists are then empty, and the page shows 无
  // for them instead of waiting.
  if (!projectId || !farmerId) return { subsidised: [], grown: [] }
  const subsidised = await $rows<Crop>({
    url: withArgument('/api/BaseProject/GetCropsOrgList', 'ProjectId', projectId),
  })
  // The farmer's crops are asked for as a single page of 999; no second page is requested.
  const data = { pageSize: 999, pageIndex: 1, keyword: '', farmerId }
  return { subsidised, grown: await $rows<Crop>({ url: '/api/BaseFarmerCrops/AspGetPageList', data }) }
}

/**
 * A 水稻 of 5 亩 reads 水稻（5亩）, and one without an area goes without the brackets. An empty list joins
 * to an empty string, which falls through to 无.
 */
const namesOf = (crops: Crop[]) =>
  crops.map(({ plantName, plantArea }) => words`${plantName}${plantArea ? `（${plantArea}亩）` : ''}`).join('、') ||
  '无'

function leave() {
  subsidyKeys.project.remove()
  back()
}

/** Applies a farmer to a project, of whose crops he must grow one. */
export default function Application() {
  const [farmer] = useState(subsidyKeys.curItem.get)
  const [project] = useState(subsidyKeys.project.get)
  // The rest of the result stays in one object, since MissingRecord takes it whole and pulling to
  // refresh calls its load.
  const { answer: crops, ...loading } = useAnswer(() => getCrops(project?.id, farmer?.id))
  // Empty until the crops arrive. The submit button is disabled for as long, so a list still
  // loading is not reported as having no match.
  const shared = crops ? subsidisableCrops(crops.subsidised, crops.grown) : []
  const { submit, pending } = useSubmit()

  async function apply() {
    if (shared.length === 0) return toast('当前农户没有可补贴作物')
    const data = { farmerId: farmer?.id, projectId: project?.id }
    await $subsidy({ url: '/api/BaseProjectFarmer/Add', data, loading: 'covered' })
    toast('操作成功')
    leave()
  }

  return (
    <Page
      title="申请项目"
      onBack={leave}
      foot={
        <div className="page-buttons">
          <Button disabled={!farmer} onClick={() => open('subFarmerApply_addCrop')}>
            添加作物
          </Button>
          <Button color="primary" disabled={!crops} loading={pending} onClick={() => submit(apply)}>
            提交申请
          </Button>
        </div>
      }
    >
      {crops ? (
        <PullToRefresh onRefresh={async () => loading.load()}>
          <div className="cards">
            <Details
              lines={[
                ['农户', farmer?.name],
                ['补贴项目', project?.name],
                ['项目期限', project && periodOf(project)],
                ['项目作物', namesOf(crops.subsidised)],
                ['农户作物', namesOf(crops.grown)],
                ['可补贴作物', namesOf(shared)],
              ]}
            />
          </div>
        </PullToRefresh>
      ) : (
        <MissingRecord loading={loading} />
      )}
    </Page>
  )
}
