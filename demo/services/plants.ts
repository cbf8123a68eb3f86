/** Stands in for the photos of crops and pests: a leaf, with what befalls it. */
import type { Answer, Call } from '../http'
import { diceOf } from '../ledger/dice'
import { pestPictureName, pests } from '../ledger/pestLore'

/**
 * Each mark is drawn around the origin, so that a `translate` alone puts it in its place on the
 * leaf.
 */
const marks: Record<string, string> = {
  病害: '<ellipse rx="16" ry="9" fill="#8a5a2b" stroke="#e3c85a" stroke-width="4"/>',
  虫害: '<path d="M-9-12 9 12M9-12-9 12M0-13V13" stroke="#222" stroke-width="2"/><ellipse rx="13" ry="8" fill="#5b2b1c"/><circle cx="14" r="5"/>',
  草害: '<path d="M0 60Q-4 10-26-10M0 60V-24M0 60Q4 10 26-10" fill="none" stroke="#c9d94e" stroke-width="5"/>',
}

export function answer({ path }: Call): Answer {
  const dice = diceOf(path)
  // The picture's name leads to its pest, and the pest's type to the mark. A path that matches no
  // pest, such as a crop's, ends in an empty mark and shows a bare leaf.
  const mark = marks[pests.find(pest => `/${pestPictureName(pest)}` === path)?.type ?? ''] ?? ''
  // One hue, from yellowish to bluish green, serves background, leaf and veins, which differ in
  // lightness: 88, 38 and 65 percent.
  const hue = dice.between(80, 150)
  // Five marks stand 35 apart, at heights around the leaf's midline of 150. They share the leaf's
  // group, so they tilt with it.
  const strewn = [130, 165, 200, 235, 270].map(
    x => `<g transform="translate(${x} ${dice.between(115, 185)})">${mark}</g>`,
  )
  return {
    headers: { 'Content-Type': 'image/svg+xml' },
    body: `<svg xmlns="http://www.w3.org/2000/svg" width="400" height="300" viewBox="0 0 400 300">
<rect width="400" height="300" fill="hsl(${hue},40%,88%)"/><g transform="rotate(${dice.between(-40, 20)} 200 150)">
<path d="M50 150Q190 ${dice.between(-20, 40)} 360 150Q190 ${dice.between(260, 320)} 50 150" fill="hsl(${hue},48%,38%)"/>
<path d="M20 150H340M120 150l50-40M120 150l50 40M200 150l50-36M200 150l50 36" stroke="hsl(${hue},45%,65%)" stroke-width="4"/>
${strewn.join('')}</g></svg>`,
  }
}
