/*
 * Renders a discount beside its price and keeps no state: both texts come from `prices`, and each
 * keystroke yields a complete new set for `onChange`. The parent has to store that set and pass it
 * back, or the row does not move. Settling is the parent's task too, through `onBlur`, which hangs
 * on the price field alone.
 */
import { Field } from '../../ui/forms/Field'
import { type LevelPrices, type Pair, type PairField, type PriceRules, typeDiscount, typePrice } from './pricePair'
import './PairFields.css'
import { NumberInput } from '../../ui/forms/NumberInput'

interface Props {
  pair: Pair
  label: string
  /**
   * Rewrites the visible line label only; the inputs are still announced by `label` itself.
   */
  lineLabel?(label: string): string
  prices: LevelPrices
  rules: PriceRules
  /** Takes the prices that follow, and which field was typed in. */
  onChange(prices: LevelPrices, edited: PairField): void
  onBlur?(): void
  disabled?: boolean
}

/** A discount and its price, of which each follows the other. */
export const PairFields = ({ pair, label, lineLabel, prices, rules, onChange, onBlur, disabled }: Props) => (
  <Field label={lineLabel?.(label) ?? `${label}(元)`}>
    <span className="pair-fields">
      <NumberInput
        aria-label={`${label}折扣`}
        placeholder="折扣"
        decimals={rules.discountDecimals}
        maxLength={8}
        disabled={disabled}
        value={prices[`${pair}Discount`]}
        onChange={typed => onChange(typeDiscount(prices, pair, typed, rules), `${pair}Discount`)}
      />
      折 =
      <NumberInput
        aria-label={label}
        placeholder="金额"
        disabled={disabled}
        value={prices[`${pair}Price`]}
        onChange={typed => onChange(typePrice(prices, pair, typed, rules), `${pair}Price`)}
        onBlur={onBlur}
      />
    </span>
  </Field>
)
