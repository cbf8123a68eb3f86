/*
 * Draws the price inputs of one package level and keeps no state. Each edit goes up through
 * `onChange` as a complete set of prices together with the name of the edited field, and the new
 * values come back as props. Cost, retail price and deposit are built by `amount`, while the
 * member and trade pairs pass through `withRetail`, which holds them back until there is a retail
 * price.
 */
import type { ReactNode } from 'react'
import { alert } from '../../core/tell'
import { Field } from '../../ui/forms/Field'
import { NumberInput } from '../../ui/forms/NumberInput'
import { PairFields } from '../prices/PairFields'
import { type LevelPrices, type PairField, typeRetail } from '../prices/pricePair'
import type { FormLevel } from './goodsFields'
import type { LevelRules } from './levelRules'

/**
 * `besideCost` is drawn inside the cost field, so `hidesCost` hides it too. The deposit follows
 * `rules.deposit`: "none" leaves it out, "locked" shows it disabled.
 */
interface Props {
  prices: LevelPrices
  rules: Pick<LevelRules<FormLevel>, 'prices' | 'deposit' | 'noRetail' | 'priceLabel'>
  onChange(prices: LevelPrices, edited: keyof LevelPrices): void
  disabled?: boolean
  hidesCost?: boolean
  besideCost?: ReactNode
}

/** What one package level costs, for whom. */
export function LevelPriceFields({ prices, rules, onChange, disabled, hidesCost, besideCost }: Props) {
  // A typed retail price goes through `typeRetail` with the price rules; cost and deposit replace
  // nothing but their own field.
  const amount = (name: 'costPrice' | 'retailPrice' | 'deposit', label: string, isLocked = false) => (
    <NumberInput
      aria-label={label}
      placeholder={`请输入${label}`}
      maxLength={15}
      disabled={disabled || isLocked}
      value={prices[name]}
      onChange={typed =>
        onChange(name === 'retailPrice' ? typeRetail(prices, typed, rules.prices) : { ...prices, [name]: typed }, name)
      }
    />
  )

  /** Without a retail price neither discounts nor prices mean anything. */
  function withRetail(next: LevelPrices, edited: PairField) {
    if (prices.retailPrice) return onChange(next, edited)
    alert(rules.noRetail[edited])
    // Built from `prices`, not from `next`, so whatever was worked out for the other half of the
    // pair is dropped too. For a member price only the alert is given and `onChange` is not
    // called.
    if (edited !== 'memberPrice') onChange({ ...prices, [edited]: '' }, edited)
  }
  const pair = { prices, disabled, rules: rules.prices, lineLabel: rules.priceLabel, onChange: withRetail }

  return (
    <>
      {!hidesCost && (
        <Field label={rules.priceLabel('进货价')}>
          <span className={besideCost ? 'field-with-button' : undefined}>
            {amount('costPrice', '进货价')}
            {besideCost}
          </span>
        </Field>
      )}
      <Field label={rules.priceLabel('零售价')}>{amount('retailPrice', '零售价')}</Field>
      <PairFields pair="member" label="会员价" {...pair} />
      <PairFields pair="trade" label="批发价" {...pair} />
      {rules.deposit !== 'none' && (
        <Field label={rules.priceLabel('押金')}>{amount('deposit', '押金', rules.deposit === 'locked')}</Field>
      )}
    </>
  )
}
