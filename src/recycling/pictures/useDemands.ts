import { useEffect, useRef, useState } from 'react'
import { $list, orElse, RequestFailure } from '../../core/server'
import { confirm, loading, lostMsg } from '../../core/tell'
import type { RecyclingStepRule, Step } from '../records'
import type { Demands } from './orderImages'

/** Whether the programme wants a signature and attachments at a step. `demands` asks for nothing until that is known. */
export function useDemands(step: Step) {
  const [demands, setDemands] = useState<Demands>({})
  const asked = useRef<Promise<Demands | undefined>>(undefined)

  async function ask() {
    const url = '/Api/SWOrderPurchase/GetSignState'
    const rules = await $list<RecyclingStepRule>({ url, lostMsg }).catch(orElse(undefined))
    if (!rules) return undefined
    const own = rules.find(rule => rule.recyclingStepsType === step) ?? {}
    setDemands(own)
    return own
  }
  useEffect(() => {
    asked.current = ask()
  }, [])

  /** For a save, which must skip nothing: waits for them, and fails when the user gives up asking. */
  async function knownDemands(): Promise<Demands> {
    const known = await loading(asked.current!, { covered: true })
    if (known) return known
    if (!(await confirm('未能获取签名和附件的要求，单据没有提交。', { ok: '重试' }))) throw new RequestFailure()
    asked.current = ask()
    return knownDemands()
  }
  return { demands, knownDemands }
}
