import { Button } from 'antd-mobile'
import { useState } from 'react'
import { kept } from '../../core/keys'
import { success } from '../../core/tell'
import { Details } from '../../ui/Details'
import { EmptyPicture } from '../../ui/EmptyPicture'
import { Page } from '../../ui/Page'
import { useSubmit } from '../../ui/submit'
import { subsidyKeys } from '../keys'
import { periodOf, quotaKindOf } from '../point/projects'
import { $granted } from '../server'

/** A project of the region, for which the store applies as its service point. */
export default function ProjectDetail() {
  const [project] = useState(subsidyKeys.projectDetail.get)
  const [hasApplied, setApplied] = useState(false)
  const { submit, pending } = useSubmit()

  async function apply() {
    // Here alone `orgId` is the store's id in the ERP, not that of its service point.
    const data = { orgId: kept.storeId.get(), projectId: project?.id }
    await $granted({ url: '/api/BaseProjectOrganization/Add', data })
    success('项目申请成功')
    // Locks the button: a second application would be refused.
    setApplied(true)
  }

  return (
    <Page
      title="项目详情"
      foot={
        <div className="page-buttons">
          <Button color="primary" disabled={!project || hasApplied} loading={pending} onClick={() => submit(apply)}>
            申请参与
          </Button>
        </div>
      }
    >
      {project ? (
        <Details
          lines={[
            ['项目名称', project.name],
            ['补贴方式', quotaKindOf(project)?.name],
            ['项目期限', periodOf(project)],
            Boolean(project.comm) && ['项目说明', project.comm],
          ]}
        />
      ) : (
        <EmptyPicture />
      )}
    </Page>
  )
}
