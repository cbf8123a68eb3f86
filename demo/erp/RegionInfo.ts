/*
 * Looks regions up by code, either one level down through parentCode or at any depth through the
 * start of the code.
 */
import { type Action, ok } from '../erp'
import { allVillages, regions } from '../ledger/regions'

/**
 * Without a parentcode the query gives null, which matches only a parentCode of null.
 */
export const GetByParent: Action = ({ query }) =>
  ok(regions.filter(region => region.parentCode === query.get('parentcode')))

export const GetByParentAll = GetByParent

/** The region itself, then all that lie within it. */
export const GetRegionAndChildrenByRegionId: Action = ({ query }) =>
  ok(
    [...regions, ...allVillages]
      .filter(({ regionCode }) => regionCode.startsWith(query.get('regionId') || '?'))
      .map(({ regionCode, regionName }) => ({ i: regionCode, n: regionName })),
  )
