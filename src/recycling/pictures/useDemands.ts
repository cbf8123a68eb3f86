import { $list, ifRefused } from '../../core/servers/server'
import { lostMsg } from '../../core/tell'
import { useNeeded } from '../../ui/useNeeded'
import type { RecyclingStepRule, Step } from '../records'
import type { Demands } from './orderImages'

/** A programme that refuses to name its rules has none. */
async function getDemands(step: Step): Promise<Demands> {
  const asked = $list<RecyclingStepRule>({ url: '/Api/SWOrderPurchase/GetSignState', lostMsg })
  const rules = await asked.catch(ifRefused<RecyclingStepRule[]>([]))
  return rules.find(rule => rule.recyclingStepsType === step) ?? {}
}

/**
 * Whether the programme wants a signature and attachments at a step. `demands` asks for nothing until that is known;
 * a save, which must skip nothing, waits for `knownDemands`.
 */
export function useDemands(step: Step) {
  const { answer = {}, known } = useNeeded(() => getDemands(step), '未能获取签名和附件的要求，单据没有提交。')
  return { demands: answer, knownDemands: known }
}
