import { ChoiceBar } from '../../cart/WarehouseBar'
import type { Option } from '../../ui/choices/options'
import { pickOption } from '../../ui/choices/pickOption'
import type { Asking } from '../../ui/lists/useQuery'

/** The state that a list is narrowed to. Unlike the choices of the filter panel, it loads at once. */
export function StateBar({ list, options }: { list: Asking<{ orderState: string }>; options: Option[] }) {
  async function choose() {
    const chosen = await pickOption('订单状态', options, ({ label }) => label)
    if (chosen) list.ask({ orderState: chosen.value })
  }
  const shown = options.find(({ value }) => value === list.query.orderState)
  return <ChoiceBar label="状态" text={shown?.label ?? ''} onClick={choose} />
}
