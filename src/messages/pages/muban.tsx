/*
 * Lists the message templates of the type given in the address. A chosen template is written to
 * the stored keys rather than handed over directly, and then two pages are left at once.
 */
import { back, getUrlParam } from '../../core/navigation/address'
import { queryParams } from '../../core/servers/query'
import { $http, type Request } from '../../core/servers/server'
import { lostMsg } from '../../core/tell'
import { smsKeys } from '../keys'
import type { SmsTemplate } from '../records'
import { ComposerPicker } from '../sms/ComposerPicker'
import { templateTypes } from '../sms/kinds'

/** This list reads its pages from the address. */
const byAddress = ({ url, data, ...request }: Request) => $http({ ...request, url: url + queryParams({ ...data }) })

/**
 * The keys are written before leaving. Content and code fall back to an empty string, so what is
 * stored has text in all three fields.
 */
function choose({ id, templateContent, templateCode }: SmsTemplate) {
  smsKeys.mubanCon.set({ id: String(id), content: templateContent ?? '', templateCode: templateCode ?? '' })
  smsKeys.isTmp.set(true)
  // Past the choice of a type.
  back(2)
}

export default function Templates() {
  // Text that is no number becomes NaN, which finds no entry in templateTypes, so the general
  // title is shown.
  const templateType = Number(getUrlParam('templateType'))
  return (
    <ComposerPicker<SmsTemplate>
      title={templateTypes[templateType] ?? '短信模板'}
      url="/Api/SMS/GetTemplateList"
      options={{ body: () => ({ templateType }), via: byAddress, lostMsg }}
      textOf={({ templateContent }) => templateContent}
      onChoose={choose}
    />
  )
}
