import { $list } from '../../core/servers/server'
import { lostMsg } from '../../core/tell'
import { useNeeded } from '../../ui/useNeeded'
import type { RecyclingStepRule, Step } from '../records'
import type { Demands } from './orderImages'

async function getDemands(step: Step): Promise<Demands> {
  const rules = await $list<RecyclingStepRule>({ url: '/Api/SWOrderPurchase/GetSignState', lostMsg })
  return rules.find(rule => rule.recyclingStepsType === step) ?? {}
}

/**
 * Whether the programme wants a signature and attachments at a step. `demands` asks for nothing until that is known;
 * a save, which must skip nothing, waits for `knownDemands`. A programme that does not tell its rules has none.
 */
export function useDemands(step: Step) {
  const { answer = {}, known } = useNeeded(() => getDemands(step), '未能获取签名和附件的要求，单据没有提交。', {})
  return { demands: answer, knownDemands: known }
}
