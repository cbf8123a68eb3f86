import { useEffect, useState } from 'react'
import { open } from '../../core/navigation/address'
import { openCollectionMoney } from '../../money/collection/charges'
import type { OpenMoney } from '../../money/openMoney'
import { openSaleMoney } from '../../sale/payment/keptPayment'
import { openSubsidySales } from '../../subsidy/sale/openSales'
import { ReminderLine } from './ReminderLine'

/** Every road on which money or goods may have changed hands without a booking that is known has a line here. */
const roads: (() => OpenMoney[] | Promise<OpenMoney[]>)[] = [openSaleMoney, openCollectionMoney, openSubsidySales]

/** These stay until the money is settled. They ask in no dialog: "稍后处理" has just led here. */
export function OpenMoneyLines() {
  const [found, setFound] = useState<OpenMoney[]>([])
  useEffect(() => {
    for (const road of roads) Promise.resolve(road()).then(more => setFound(earlier => [...earlier, ...more]))
  }, [])
  return (
    <>
      {found.map(({ id, state, summary, page }) => (
        <ReminderLine key={id} title={`${state}：${summary}`} way={{ text: '去处理', go: () => open(page) }} />
      ))}
    </>
  )
}
