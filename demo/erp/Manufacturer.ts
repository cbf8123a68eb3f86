import { type Action, type ErpCall, ok } from '../erp'
import { refuse } from '../refuse'
import { formulaPage, formulaRecord } from './answers/formulas'

const makersFormulas = ({ world }: ErpCall) => world.formulas.filter(({ kind }) => kind === 'maker')

export const GetManufacturerRecommendFormulaList: Action = call => formulaPage(call, makersFormulas(call))

export const GetFormulaById: Action = call =>
  ok(
    formulaRecord(
      call.world,
      makersFormulas(call).find(({ id }) => id === call.query.get('id')) ?? refuse('配方不存在'),
    ),
  )
