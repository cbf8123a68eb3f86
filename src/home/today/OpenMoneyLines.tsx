import { useEffect, useState } from 'react'
import { open } from '../../core/navigation/address'
import { openCollectionMoney } from '../../money/collection/charges'
import type { OpenMoney } from '../../money/openMoney'
import { openSaleMoney } from '../../sale/payment/keptPayment'
import { openSubsidySales } from '../../subsidy/sale/openSales'
import { ReminderLine } from './ReminderLine'

/** Each finds money or goods that may have changed hands, and are not known to be booked. */
const sources: (() => OpenMoney[] | Promise<OpenMoney[]>)[] = [openSaleMoney, openCollectionMoney, openSubsidySales]

/** These stay until the money is settled. No dialog asks about them: the user may have come here by its "稍后处理". */
export function OpenMoneyLines() {
  const [found, setFound] = useState<OpenMoney[]>([])
  useEffect(() => {
    for (const ask of sources) Promise.resolve(ask()).then(more => setFound(earlier => [...earlier, ...more]))
  }, [])
  return (
    <>
      {found.map(({ id, state, summary, page }) => (
        <ReminderLine key={id} title={`${state}：${summary}`} way={{ text: '去处理', go: () => open(page) }} />
      ))}
    </>
  )
}
