/** The small servers beside the ERP: versions, push tokens, usage events and the two agreements. */
import { createDecipheriv } from 'node:crypto'
import { type Answer, type Call, json } from './http'

const bodyOf = ({ body }: Call) => JSON.parse(body.toString())

/** No version is newer than the one that runs, unless a test says so. */
export function answerVersions(call: Call): Answer {
  if (call.path.endsWith('/UpgradeVersionResult')) call.world.sent.push({ to: 'versions', body: bodyOf(call) })
  return json({ Code: 1, Data: call.path.endsWith('/GetUpgradeVersion') ? call.world.newerVersion : null })
}

export function answerPushTokens(call: Call): Answer {
  if (call.headers.eoptoken !== 'demo-eop') return json({ Code: 0 }, 401)
  call.world.sent.push({ to: 'crm', body: bodyOf(call) })
  return json({ Code: 1 })
}

/** Usage events come enciphered: the initial vector, then the text, in Base64. */
export function answerUsage(call: Call): Answer {
  const bytes = Buffer.from(bodyOf(call).data, 'base64')
  const decipher = createDecipheriv('aes-128-cbc', 'demo-usage-key-1', bytes.subarray(0, 16))
  const event = Buffer.concat([decipher.update(bytes.subarray(16)), decipher.final()]).toString()
  call.world.sent.push({ to: 'usage', body: JSON.parse(event) })
  return json({ code: 1 })
}

export function answerAgreements({ path }: Call): Answer {
  const title = path.includes('privacy') ? '隐私政策' : '用户服务协议'
  return {
    headers: { 'Content-Type': 'text/html; charset=utf-8' },
    body: `<!doctype html><title>${title}</title><h3>${title}</h3><p>这是演示用的${title}。</p>`,
  }
}
