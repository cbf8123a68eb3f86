import { kept } from '../../core/keys'
import { useServerList } from '../../ui/lists/useServerList'
import type { SubsidyProject } from '../records'
import { subsidyList } from '../server'

/** The projects that are open to the store and its farmers. */
export const useRegionProjects = () =>
  useServerList<SubsidyProject>(
    '/api/BaseProject/GetProjectOrgList',
    { regionId: kept.regionId.get() ?? '' },
    subsidyList,
  )
