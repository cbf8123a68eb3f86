/** A bulk SMS as it is written. The server counts and prices it. */
import type { Check } from '../../core/input/checks'
import { type Doubt, digestOf, type Told } from '../../core/servers/doubtRules'
import type { BulkSmsRequest, ChosenTemplate } from '../records'
import { inShort, type Selection } from './selection'

export interface Composition extends Selection {
  signature: string
  text: string
  /** While the text is its own, unchanged. */
  template?: ChosenTemplate
}

export const GREETING = '尊敬的会员，'
export const OPT_OUT = '回T退订！'

/** A template that was changed is none any more, even when it is changed back. */
export const withText = (composition: Composition, text: string): Composition => ({
  ...composition,
  text,
  template: text === composition.template?.content ? composition.template : undefined,
})

export const sendChecks: Check<Composition>[] = [
  [({ signature }) => !signature, '短信签名不能为空'],
  [({ signature }) => signature.length < 2 || signature.length > 12, '短信签名不能小于2位大于12位'],
  [({ text }) => !text.trim(), '短信内容不能为空'],
  [({ recipients }) => recipients.length === 0, '请选择收信人'],
]

export const requestOf = ({ signature, text, template, recipients, isAll }: Composition): BulkSmsRequest => ({
  content: GREETING + text + OPT_OUT,
  phoneMessageTemplateId: template?.id ?? '',
  phoneNumbers: isAll ? null : recipients.map(({ mumberPhone }) => mumberPhone),
  signName: signature,
  isAll,
})

/** What went to whom: to all members, or to those with these ids. */
interface Sending {
  text: string
  to: true | string[]
}

/** Any sending may repeat one that had no answer. Names and text tell the user which. */
export function sendingOf({ text, ...selection }: Composition): Told {
  const keep: Sending = { text, to: selection.isAll || selection.recipients.map(({ mumberId }) => mumberId).sort() }
  return {
    verb: '发送',
    name: '群发短信',
    url: '/Api/SMS/SendSMSWithoutParams',
    about: 'members',
    partner: `${inShort(selection)}，${text}`,
    digest: digestOf(keep),
    keep,
  }
}

/** Without the members who have had this text already. */
export function withoutSent(composition: Composition, earlier: Doubt[]): Composition {
  const sendings = earlier.flatMap(({ keep }) => keep ?? []) as Sending[]
  const sent = sendings.filter(({ text }) => text === composition.text)
  const hasHadIt = (id: string) => sent.some(({ to }) => to === true || to.includes(id))
  const recipients = composition.recipients.filter(({ mumberId }) => !hasHadIt(mumberId))
  return composition.isAll ? composition : { ...composition, recipients }
}
