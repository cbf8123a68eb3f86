/*
 * Opens the dialog for one line of a refund cart and turns what was typed into a changed line. The
 * caller's rules decide the checks and how the count is read; the input line itself is not
 * altered.
 */
import { openLineDialog } from '../../cart/lineDialog'
import { toMoney } from '../../core/values/money'
import { words } from '../../core/values/words'
import { type LineRules, retyped, shownDeposit, type TypedLine, typedCount, typedDeposit } from './cart'
import type { DepositCartLine } from './records'

interface Look {
  /** It stays what the member has paid. */
  locksDeposit?: boolean
  ok?: string
  cancel?: string
}

/** Answers the line as it was changed, and undefined when the dialog was cancelled. */
export async function askDepositLine(line: DepositCartLine, rules: LineRules, { locksDeposit, ...buttons }: Look) {
  const unit = line.packageUnit ?? ''
  const deposit = shownDeposit(line)
  const typed = await openLineDialog<TypedLine>({
    ...buttons,
    title: line.goodsName,
    fields: { deposit, count: String(toMoney(line.selectCount)) },
    facts: [['规格：', line.specPackage], Boolean(locksDeposit) && ['押金：', words`${deposit} 元/${unit}`]],
    prices: locksDeposit ? [] : [{ name: 'deposit', label: '押金：', unit }],
    count: { name: 'count', unit },
    subtotal: { label: '押金小计：', price: fields => typedDeposit(line, fields) },
    // Runs on typing, so a count above the held amount is replaced at once: with 5 held, 7 becomes
    // 5.
    typing: (name, text) => ({ [name]: name === 'count' ? typedCount(line, text) : text }),
    checks: rules.checks,
  })
  // A locked deposit has no input, so it comes back as shown and `retyped` keeps the line's
  // unrounded value.
  return typed && retyped(line, typed, rules)
}
