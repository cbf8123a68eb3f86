import { doubts } from '../../core/servers/doubts'
import type { OpenMoney } from '../../money/openMoney'

export const SALE = '补贴销售单'

/** Their answers were lost, or came after their page was left. If they stand, they have used quota and stock. */
export const salesInDoubt = () => doubts().filter(({ name }) => name === SALE)

export const openSubsidySales = (): OpenMoney[] =>
  salesInDoubt().map(({ time, summary = '' }) => ({
    id: `${SALE} ${time}`,
    state: '补贴销售待核对',
    summary,
    page: 'subRetail',
  }))
