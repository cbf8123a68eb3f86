/*
 * Lists the signatures that the store may use and stores the chosen one for the composer.
 */
import { back } from '../../core/navigation/address'
import type { Texts } from '../../core/records'
import { refusedAs } from '../failures'
import { smsKeys } from '../keys'
import { ComposerPicker } from '../sms/ComposerPicker'

export default () => (
  <ComposerPicker<Texts<'signName'>>
    title="选择短信签名"
    url="/Api/SMS/GetAvailableSignName"
    options={{ pageSize: 'all', via: refusedAs('加载短信签名失败') }}
    textOf={({ signName }) => signName}
    onChoose={({ signName }) => {
      // Stored before going back, so the key is filled when the composer looks for it.
      smsKeys.signChoose.set(signName ?? '')
      back()
    }}
  />
)
