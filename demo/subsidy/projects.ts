/*
 * Serves the projects, the points' applications to them, and the fixed lists of plants and goods
 * types. Projects and plants are constants of the ledger, while applications and approvals are
 * looked up or booked in the world for the calling point. Query names are case-sensitive and
 * differ from call to call, as ProjectId and projectId do.
 */
import { ok, page } from '../erp'
import { applyPoint, approvedProjects, plantOf, plants, projectById, projects } from '../ledger/subsidyProgramme'
import { refuse } from '../refuse'
import { type Actions, ownId, projectRow } from './actions'

export const projectActions: Actions = {
  'BaseProject/GetProjectOrgList': ({ world, body }) =>
    page(
      projects.map(project => projectRow(world, project)),
      body,
    ),

  'BaseProject/GetCropsOrgList': ({ query }) => ok(projectById(query.get('ProjectId')).plantIds.map(plantOf)),

  'BaseProjectConfig/GetEntity'({ query }) {
    // A project may leave the flags out; the defaults make sure that both are sent as booleans.
    const { isSignTickets = false, isCerCardPhoto = false } = projectById(query.get('projectId'))
    return ok({ isSignTickets, isCerCardPhoto })
  },

  // This one call knows the point by its store.
  'BaseProjectOrganization/Add'({ world, point, body }) {
    // The request carries the id of the store, so it is checked against dataSourceId, and the
    // application is then booked under the point's own id.
    if (body.orgId !== point.dataSourceId) refuse('门店不存在')
    applyPoint(world, point.id, projectById(body.projectId))
    return ok(true)
  },

  'Goods/GetProjectList': ({ world, point, query }) =>
    ok(approvedProjects(world, ownId(point, query.get('OrgId'))).map(project => projectRow(world, project))),

  'BaseGoodsCrops/GetPlantList': () =>
    ok(
      Object.entries(plants).map(([kind, crops]) => ({
        treeId: kind,
        treeNameCH: kind,
        children: Object.entries(crops).map(([treeId, treeNameCH]) => ({ treeId, treeNameCH, children: [] })),
      })),
    ),

  'BaseGoodsCrops/GetGoodsType': () =>
    ok({
      goodsType: [
        { value: 1, label: '农药' },
        { value: 4, label: '肥料' },
        { value: 9, label: '其他' },
      ],
    }),
}
