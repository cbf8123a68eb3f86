import type { StoreRecord } from '../../account/records'
import { yesNo } from '../../core/values/words'

/** What a store's profile says of its chain. Head or branch is told only where the chain is managed. */
export function chainLines({ isChainEnterprise, chainEnterpriseType }: StoreRecord, hasChain: boolean) {
  const lines: [label: string, text: string][] = [['是否连锁企业', yesNo(isChainEnterprise)]]
  if (hasChain && (chainEnterpriseType ?? null) !== null)
    lines.push(['连锁企业类型', Number(chainEnterpriseType) === 0 ? '总店' : '分店'])
  return lines
}
