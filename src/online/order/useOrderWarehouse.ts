import { chooseWarehouse } from '../../cart/WarehouseBar'
import { retailFlow } from '../../sale/keys'
import { getCKList } from '../../stock/warehouses'
import { useAnswer } from '../../ui/useAnswer'
import { useDraft } from '../../ui/useDraft'
import { orderDrafts } from '../keys'
import { offerToAddWarehouse } from '../noWarehouse'

/** The warehouse of an order: the one that its goods were picked `from`, or else one that is chosen to receive them. */
export function useOrderWarehouse(from?: string) {
  const { answer: warehouses = [], phase, load } = useAnswer(() => getCKList())
  const [chosenId, choose] = useDraft(orderDrafts.onlineWarehouse(retailFlow.run()), (left = '') => left)
  const warehouse = from
    ? warehouses.find(({ id }) => id === from)
    : (warehouses.find(({ id }) => id === chosenId) ?? warehouses[0])
  const miss = () => (phase === 'loaded' ? offerToAddWarehouse() : load())
  return {
    id: from ?? warehouse?.id,
    name: warehouse?.warehouseName ?? '',
    isLoading: phase === 'loading',
    miss,
    async change() {
      if (!warehouse) return miss()
      choose(((await chooseWarehouse(warehouses, warehouse)) ?? warehouse).id)
    },
  }
}
