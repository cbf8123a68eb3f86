import { Input, type InputProps } from 'antd-mobile'
import { withoutGroups } from '../../core/input/patterns'
import { useTyping } from './useTyping'

/**
 * The field for every text in one line. A code that is scanned into it is heard as a scan by its page, unless it has
 * `takesCode`. A number that is pasted in groups, as phones and bank cards are shown, loses none of its digits.
 */
export function TextInput({ value, onChange, maxLength, ...input }: InputProps) {
  const { shown, type } = useTyping(value, onChange)
  if (input.inputMode !== 'tel' && input.inputMode !== 'numeric')
    return <Input {...input} maxLength={maxLength} value={shown} onChange={type} />
  // The browser would count the blanks, and cut the number short. A full field takes no more, wherever it is typed.
  const limit = Math.max(maxLength ?? Infinity, shown?.length ?? 0)
  function typeNumber(text: string) {
    const number = withoutGroups(text)
    if (number.length <= limit) type(number)
  }
  return <Input {...input} value={shown} onChange={typeNumber} />
}
