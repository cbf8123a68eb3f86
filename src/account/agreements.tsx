import { mayKnowDevice, readDeviceIdentity } from '../core/host/device'
import { device } from '../core/host/host'
import { kept } from '../core/keys'
import { visitSignal } from '../core/navigation/visit'
import { agreementUrl } from '../core/settings'
import { alert, confirm } from '../core/tell'
import './agreements.css'

const documents = { 用户服务协议: 'protocol', 隐私政策: 'privacy' }

/** Shows one of the two documents; its scripts do not run beside the host's bridge. */
export const showAgreement = (title: keyof typeof documents) =>
  alert(
    <iframe className="agreement" title={title} sandbox="" src={`${agreementUrl}/files/${documents[title]}.html`} />,
    title,
    '我知道了',
  )

export const AgreementLinks = () => (
  <>
    {(Object.keys(documents) as (keyof typeof documents)[]).map(title => (
      <button key={title} type="button" className="agreement-link" onClick={() => showAgreement(title)}>
        《{title}》
      </button>
    ))}
  </>
)

/** The question on screen, and the page that it belongs to. */
let asked: { visit: AbortSignal; answer: Promise<boolean> } | undefined

/**
 * Whether the privacy terms are agreed; asks for it on a device, which the shop wants to know. The sign-in page does so
 * as it opens, and a link that signs in meanwhile waits for the same answer.
 */
export async function agreePrivacy(): Promise<boolean> {
  // The payment terminal agrees by itself.
  readDeviceIdentity()
  if (device() === 'none' || mayKnowDevice()) return true
  if (asked?.visit !== visitSignal()) asked = { visit: visitSignal(), answer: askForPrivacy() }
  const agreed = await asked.answer
  asked = undefined
  return agreed
}

async function askForPrivacy(): Promise<boolean> {
  const question = (
    <>
      请先阅读并同意
      <AgreementLinks />
      。同意后，系统会读取本机的设备信息，用于识别登录的设备。
    </>
  )
  const agreed = await confirm(question, { title: '服务协议与隐私政策', ok: '同意', cancel: '暂不同意' })
  if (agreed) {
    kept.agreePrivacy.set(true)
    readDeviceIdentity()
  }
  return agreed
}
