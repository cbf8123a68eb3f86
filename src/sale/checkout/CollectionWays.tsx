import { ChoiceButtons } from '../../ui/choices/ChoiceButtons'
import { canCollectOnline } from './checkoutEvents'
import type { CheckoutState } from './checkoutState'

type Way = CheckoutState['onlinePayType']

interface Props {
  state: CheckoutState
  /** The ways beside cash, with their names. */
  online: Partial<Record<Way, string>>
  onPick(way: Way): void
}

/** Cash, or an online way while the sale can be collected so. */
export const CollectionWays = ({ state, online, onPick }: Props) => (
  <ChoiceButtons<string>
    aria-label="收款方式"
    options={[
      { label: '现金', value: '现金' },
      ...Object.entries(online).map(([value, label]) => ({ label, value, disabled: !canCollectOnline(state) })),
    ]}
    value={state.onlinePayType}
    // A tap on the chosen way counts as a choice too: pay ways of the store that arrive later then change nothing.
    hearsAgain
    onChange={way => onPick(way as Way)}
  />
)
