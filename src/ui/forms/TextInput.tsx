import { withoutGroups } from '../../core/input/patterns'
import { Input, type InputProps } from './Input'

/**
 * The field for every text in one line. A number that is pasted in groups, as phones and bank cards are shown, loses
 * none of its digits.
 */
export function TextInput({ value, onChange, maxLength, ...input }: InputProps) {
  if (input.inputMode !== 'tel' && input.inputMode !== 'numeric')
    return <Input {...input} maxLength={maxLength} value={value} onChange={onChange} />
  // The browser would count the blanks, and cut the number short. A full field takes no more, wherever it is typed.
  const limit = Math.max(maxLength ?? Infinity, value?.length ?? 0)
  function typeNumber(text: string) {
    const number = withoutGroups(text)
    if (number.length <= limit) onChange?.(number)
  }
  return <Input {...input} value={value} onChange={typeNumber} />
}
