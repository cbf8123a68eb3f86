import { Input, type InputProps } from 'antd-mobile'
import { useTyping } from './useTyping'

/** The field for every text in one line. A code that is scanned into it is heard as a scan by its page, unless it has `takesCode`. */
export function TextInput({ value, onChange, ...input }: InputProps) {
  const { shown, type } = useTyping(value, onChange)
  return <Input {...input} value={shown} onChange={type} />
}
