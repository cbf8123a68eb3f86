import { useEffect, useState } from 'react'
import { open } from '../../core/navigation/address'
import { openCollectionMoney } from '../../money/collection/charges'
import type { OpenMoney } from '../../money/openMoney'
import { openSaleMoney } from '../../sale/payment/latePayment'
import { ReminderLine } from './ReminderLine'

/** Every road on which money is taken before it is booked has a line here. */
const roads: (() => OpenMoney[] | Promise<OpenMoney[]>)[] = [openSaleMoney, openCollectionMoney]

/** These stay until the money is settled. They ask in no dialog: "稍后处理" has just led here. */
export function OpenMoneyLines() {
  const [found, setFound] = useState<OpenMoney[]>([])
  useEffect(() => {
    for (const road of roads) Promise.resolve(road()).then(more => setFound(earlier => [...earlier, ...more]))
  }, [])
  return (
    <>
      {found.map(({ id, summary, isPaid, page }) => (
        <ReminderLine
          key={id}
          title={`${isPaid ? '已收款，待入账' : '收款结果待核对'}：${summary}`}
          way={{ text: '去处理', go: () => open(page) }}
        />
      ))}
    </>
  )
}
