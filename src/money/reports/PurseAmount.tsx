/*
 * Shows the amount and the time of a movement of funds, with colour and icon both decided by the
 * sign of the money.
 */
import { AddCircleOutline, MinusCircleOutline } from 'antd-mobile-icons'
import { decimal } from '../../core/values/money'
import { amountText } from './amounts'
import type { PurseEntry } from './records'

/**
 * Zero is no decrease: -5 gets the alarm colour and the minus icon, 0 and 5 get green and the
 * plus.
 */
const isDecrease = ({ money }: PurseEntry) => decimal(money).lt(0)
const colourOf = (entry: PurseEntry) => ({ color: isDecrease(entry) ? 'var(--alarm)' : '#17803d' })

/** Red where money went out, else green, whatever the theme. */
export const PurseAmount = ({ entry }: { entry: PurseEntry }) => (
  <b style={colourOf(entry)}>{amountText(entry.money)}</b>
)

export const PurseTime = ({ entry }: { entry: PurseEntry }) => (
  <>
    {entry.createTimeStr}{' '}
    {isDecrease(entry) ? (
      <MinusCircleOutline aria-label="减少" style={colourOf(entry)} />
    ) : (
      <AddCircleOutline aria-label="增加" style={colourOf(entry)} />
    )}
  </>
)
