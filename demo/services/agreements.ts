/*
 * Serves one of two small HTML pages: the privacy policy if the path contains `privacy`, otherwise
 * the user agreement.
 */
import type { Answer, Call } from '../http'

export function answer({ path }: Call): Answer {
  const title = path.includes('privacy') ? '隐私政策' : '用户服务协议'
  return {
    headers: { 'Content-Type': 'text/html; charset=utf-8' },
    body: `<!doctype html><title>${title}</title><h3>${title}</h3><p>这是演示用的${title}。</p>`,
  }
}
