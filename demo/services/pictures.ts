/** The outside service that composes posters. It takes JSON under the type of a form, and no credential. */
import type { PosterRequest } from '../../src/nearby/microShop/poster'
import { type Answer, bodyOf, type Call, escaped, json } from '../http'

export function answer(call: Call): Answer {
  const poster: PosterRequest = bodyOf(call)
  if (!poster.base64_image_qr) return json({ code: 0, msg: '缺少小程序码' })
  // Bucket objects are stored under their name alone, so `/demo/bucket/a/b.jpg` is looked up as
  // `a/b.jpg`. If nothing is found, the words 农资微店 take the picture's place.
  const stored = call.world.objects.get(poster.image_url_to_embed?.replace('/demo/bucket/', '') ?? '')
  const picture = stored
    ? `<image href="data:${stored.type};base64,${stored.body.toString('base64')}" x="40" y="40" width="520" height="520"/>`
    : '<text x="300" y="325" font-size="72" text-anchor="middle" fill="#17803d">农资微店</text>'
  // Type 1 shows one good, with its name from `text_3` and its price from `text_2`; other types
  // get a fixed caption and no price.
  const [title, price] = poster.image_type === 1 ? [poster.text_3, poster.text_2] : ['扫码进店', '']
  // Both pictures are embedded as data URIs, because an SVG shown as an image loads no outside
  // files. The code's Base64 loses every character foreign to that alphabet, so none can end the
  // attribute early.
  const drawn = `<svg xmlns="http://www.w3.org/2000/svg" width="600" height="840" viewBox="0 0 600 840">
<rect width="600" height="840" fill="#17803d"/><rect x="20" y="20" width="560" height="800" rx="16" fill="#fff"/>
<rect x="40" y="40" width="520" height="520" fill="#e6f3ea"/>${picture}
<text x="40" y="630" font-size="34">${escaped(title)}</text><text x="40" y="700" font-size="44" fill="#c8401a">${escaped(price)}</text>
<text x="40" y="780" font-size="28" fill="#5f6963">${escaped(poster.text_1)}</text>
<image href="data:image/png;base64,${poster.base64_image_qr.replace(/[^\w+/=]/g, '')}" x="390" y="630" width="170" height="170"/></svg>`
  return json({ code: 1, image: `data:image/svg+xml;base64,${Buffer.from(drawn).toString('base64')}` })
}
