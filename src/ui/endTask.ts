import { returnTo } from '../core/navigation/address'
import { uiKeys } from './keys'

/** Ends a task of the beginner's tour, and leads back past its pages: without the tour they would be the real ones. */
export function endTask(goesOn: boolean) {
  const { erpGuide, tjzp, cx, zp, isGuide, isAddsp, isAddGys } = uiKeys
  for (const step of [erpGuide, tjzp, cx, zp]) step.remove()
  if (!goesOn) for (const key of [isGuide, isAddsp, isAddGys]) key.remove()
  returnTo(goesOn ? 'guideContent' : 'index')
}
