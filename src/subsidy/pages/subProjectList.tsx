/*
 * Shows the projects from useRegionProjects as paged cards, and hands a tapped one to the detail
 * page through a stored key.
 */
import { open } from '../../core/navigation/address'
import { PagedList } from '../../ui/lists/PagedList'
import { Page } from '../../ui/Page'
import { ProjectCard } from '../cards'
import { subsidyKeys } from '../keys'
import { AfterSignIn } from '../point/AfterSignIn'
import { useRegionProjects } from '../point/useRegionProjects'
import type { SubsidyProject } from '../records'

const title = '项目列表'

export default () => <AfterSignIn title={title}>{() => <RegionProjects />}</AfterSignIn>

function openProject(project: SubsidyProject) {
  // Stored before the page opens, because ProjectDetail reads this key once, on its first render.
  subsidyKeys.projectDetail.set(project)
  open('subProjectDetail')
}

function RegionProjects() {
  const list = useRegionProjects()
  return (
    <Page title={title}>
      <PagedList list={list}>
        {project => <ProjectCard project={project} onOpen={() => openProject(project)} />}
      </PagedList>
    </Page>
  )
}
