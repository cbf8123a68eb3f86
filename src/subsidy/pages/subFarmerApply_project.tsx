/*
 * Shows one farmer's projects under three tabs. The first lists projects open to application and
 * needs no status, while the values '0' and '1' of the others become the number sent as status.
 * Applying stores the project and opens the application page. Without a farmer an empty picture
 * takes the place of the list.
 */
import { useState } from 'react'
import { back, open } from '../../core/navigation/address'
import { words } from '../../core/values/words'
import { RowButton } from '../../ui/buttons'
import { Tabs } from '../../ui/choices/Tabs'
import { EmptyPicture } from '../../ui/EmptyPicture'
import { PagedList } from '../../ui/lists/PagedList'
import { useServerList } from '../../ui/lists/useServerList'
import { Page } from '../../ui/Page'
import { ProjectCard } from '../cards'
import { subsidyKeys } from '../keys'
import { useRegionProjects } from '../point/useRegionProjects'
import type { SubsidyProject } from '../records'
import { subsidyList } from '../server'

/** The other two tabs are the states of an application. */
const OPEN = '9'

function leave() {
  // Done on the way back only: the application page still needs curItem when it is opened from
  // here.
  subsidyKeys.curItem.remove()
  back()
}

/** The projects that a farmer may apply for, waits for, and takes part in. */
export default function FarmerProjects() {
  const [farmer] = useState(subsidyKeys.curItem.get)
  const [tab, setTab] = useState(OPEN)
  return (
    <Page
      title={farmer?.name ? words`${farmer.name}的项目` : '农户项目'}
      onBack={leave}
      head={
        <Tabs
          tabs={[
            { value: OPEN, label: '可参与' },
            { value: '0', label: '待审核' },
            { value: '1', label: '已通过' },
          ]}
          value={tab}
          onChange={setTab}
        />
      }
    >
      {!farmer ? (
        <EmptyPicture />
      ) : tab === OPEN ? (
        <OpenProjects />
      ) : (
        <Applications key={tab} farmerId={farmer.id} status={Number(tab)} />
      )}
    </Page>
  )
}

function apply(project: SubsidyProject) {
  subsidyKeys.project.set(project)
  open('subFarmerApply_applyFarmer')
}

/**
 * A component of its own, so its hook runs only while this tab is shown and a farmer is known.
 */
function OpenProjects() {
  const list = useRegionProjects()
  return (
    <PagedList list={list}>
      {project => <ProjectCard project={project} buttons={<RowButton text="申请" onClick={() => apply(project)} />} />}
    </PagedList>
  )
}

/**
 * The caller gives it the tab as key, so going from '0' to '1' mounts a new list instead of
 * changing the status under a running one.
 */
function Applications(query: { farmerId: string; status: number }) {
  const list = useServerList<SubsidyProject>('/api/BaseFarmer/GetProjectlist', { ...query, keyword: '' }, subsidyList)
  return <PagedList list={list}>{project => <ProjectCard project={project} />}</PagedList>
}
