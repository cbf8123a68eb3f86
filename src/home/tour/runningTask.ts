import { uiKeys } from '../../ui/keys'

/** The number of the tour's task that is under way. */
export const runningTask = () => (uiKeys.isGuide.get() ? uiKeys.erpGuide.get() : undefined)
