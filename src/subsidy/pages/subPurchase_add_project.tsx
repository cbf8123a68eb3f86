/*
 * Lets the user choose the project of a new purchase from those of the service point. A choice
 * clears the former purchase, stores the project's id and opens the goods page, whose list depends
 * on that id.
 */
import { subsidySession } from '../../core/keys'
import { open, replace } from '../../core/navigation/address'
import { confirm } from '../../core/tell'
import { HeldList } from '../../ui/lists/HeldList'
import { Page } from '../../ui/Page'
import { useAnswer } from '../../ui/useAnswer'
import { ProjectCard } from '../cards'
import { forgetPurchase, subsidyKeys } from '../keys'
import { getPointProjects, keepServicePointId } from '../point/pointWork'
import type { SubsidyProject } from '../records'

function leave() {
  forgetPurchase()
  replace('subPurchase')
}

async function getProjects() {
  // The point's id is asked for only when the session holds none.
  const projects = await getPointProjects(subsidySession.organizationId.get() || (await keepServicePointId()))
  // Whatever the user answers, leave follows once the dialog closes. The empty list is returned
  // without waiting for that.
  if (projects.length === 0) confirm('当前服务站点暂无可选择的项目，请前往项目列表选择项目参与并等待审核').then(leave)
  return projects
}

function begin({ id }: SubsidyProject) {
  // The back key may have left the cart of another project.
  forgetPurchase()
  subsidyKeys.projectId.set(id)
  open('subPurchase_add_goods')
}

/** The first step of a purchase. */
export default function PurchaseProjects() {
  const { answer: projects = [], ...loading } = useAnswer(getProjects)
  return (
    <Page title="选择项目" onBack={leave}>
      <HeldList rows={projects} loading={loading}>
        {project => <ProjectCard project={project} onOpen={() => begin(project)} />}
      </HeldList>
    </Page>
  )
}
