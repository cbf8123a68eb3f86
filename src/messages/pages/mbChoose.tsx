/*
 * Lists the types of text message template on offer. Choosing one opens the muban page with its
 * enumValue as templateType in the address, which is how that page knows what to ask for.
 */
import { open } from '../../core/navigation/address'
import { refusedAs } from '../failures'
import type { TypeEntry } from '../records'
import { ComposerPicker } from '../sms/ComposerPicker'

export default () => (
  <ComposerPicker<TypeEntry>
    title="选择短信模板"
    url="/Api/SMS/SMSTypeList"
    options={{ pageSize: 'all', via: refusedAs('加载模板类型失败') }}
    textOf={({ enumName }) => enumName}
    onChoose={({ enumValue }) => open('muban', { templateType: enumValue })}
  />
)
