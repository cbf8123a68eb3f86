import { isProjectVk } from '../../core/settings'
import { watchfulLevelRules } from '../../goods/editor/editedLevels'
import { editRequest, unregisteredChecks } from '../../goods/editor/editor'
import { type EditorProfile, fillScannedCode, GoodsEditor } from '../../goods/editor/GoodsEditor'

const profile: EditorProfile = {
  title: '编辑商品',
  checks: unregisteredChecks,
  request: form => ({ ...editRequest(form), registerName: form.registerName }),
  levelRules: watchfulLevelRules,
  needsContent: true,
  hasProfitSwitch: !isProjectVk,
  registration: 'name',
  longestShelfLife: '两年半',
  stepsBack: 1,
  onScan: fillScannedCode,
}

/** Corrects the own goods as which a bought line is about to be received. */
export default () => <GoodsEditor profile={profile} />
