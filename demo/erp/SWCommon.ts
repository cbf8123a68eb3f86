import type { RecyclingContainerRow, RecyclingGoodsTypeRow } from '../../src/recycling/records'
import { type Action, type ErpCall, ok, only } from '../erp'
import { measureOf } from '../ledger/recyclingRules'
import { feeRow } from './answers/recycling'

/** The region runs no deposit programme. */
export const GetConfigRegionDeposit: Action = () => ok()

/** Nor does it give points for packaging. */
export const GetConfigRegionAccountScore: Action = () => ok()

export const GetConfigRegionIndependentProceeds: Action = ({ world }) => ok(world.recyclingRules.proceeds)

/** The kinds of the programme that the address names; packaging where it names none. */
const ofProgramme = ({ world, query }: ErpCall) =>
  world.specUnits.filter(({ type }) => type === Number(query.get('type') ?? 1))

const ofGoodsType = (call: ErpCall) =>
  ofProgramme(call).filter(({ goodsType }) => goodsType === Number(call.query.get('goodsType')))

export const GetGoodsTypeEnum: Action = call => {
  const names = new Map(ofProgramme(call).map(kind => [kind.goodsType, kind.goodsTypeName]))
  return ok([...names].map(([enumValue, enumName]): RecyclingGoodsTypeRow => ({ enumValue, enumName })))
}

export const GetConfigSpecUnit: Action = call => {
  const kinds = ofGoodsType(call)
  const container = (containerName: string): RecyclingContainerRow => ({
    containerName,
    specUnit: kinds
      .filter(kind => kind.containerName === containerName)
      .map(({ levelType, containerType }) => ({ specUnit: levelType, containerType })),
  })
  return ok([...new Set(kinds.map(kind => kind.containerName))].map(container))
}

export const GetConfigSpecUnitList: Action = call => ok(ofGoodsType(call).map(feeRow))

/** What comes back with a deposit is booked as the first of these. */
export const GetConfigSpecUnitListYJ: Action = call =>
  ok(
    ofGoodsType(call).map(kind => ({
      ...only(kind, 'id', 'goodsType', 'spec', 'levelType', 'departmentFee', 'containerName', 'containerType'),
      ...measureOf(kind),
      specUnit: feeRow(kind).specUnit,
      defaultFee: kind.fee,
      goodsWeight: null,
    })),
  )
