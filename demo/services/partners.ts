/*
 * Gives each partner site the same plain HTML page and changes only its title. The first part of
 * the path picks the title from a table; a part that is not listed gets a general one.
 */
import type { Answer, Call } from '../http'

/** The partners' sites, by the first part of their path. */
const titles: Record<string, string> = {
  saleDoc: '销售单据',
  businessOpportunity: '商机详情',
  mall: '积分商城',
  wallet: '我的钱包',
  correspondence: '反馈中心',
  filing: '互联网经营信息备案',
  'reportDetails.html': '台账查询',
  pests: '病虫害图谱征集',
  landing: '活动详情',
  loan: '贷款申请',
  assistant: '智能助手',
  installer: '下载应用',
}

export function answer({ path }: Call): Answer {
  // The path begins with a slash, so index 0 is empty: `/mall/orders` splits into '', `mall` and
  // `orders`.
  const title = titles[path.split('/')[1]] ?? '合作方网站'
  return {
    headers: { 'Content-Type': 'text/html; charset=utf-8' },
    body: `<!doctype html><meta name="viewport" content="width=device-width"><title>${title}</title>
<body style="font-family:sans-serif;text-align:center;padding:64px 16px"><h2>${title}</h2><p>这是演示用的合作方网站。</p>`,
  }
}
