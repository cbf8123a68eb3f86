/*
 * Hands the shared goods editor a profile whose checks and request come from the at-cost rules,
 * and does so just in the head store; elsewhere the same title stands above an empty page that
 * says who may edit.
 */
import { watchfulLevelRules } from '../../goods/editor/editedLevels'
import { type EditorProfile, fillScannedCode, GoodsEditor } from '../../goods/editor/GoodsEditor'
import { EmptyPicture } from '../../ui/EmptyPicture'
import { Page } from '../../ui/Page'
import { atCostChecks, atCostRequest } from '../goods/atCost'
import { isHeadStore } from '../headStore'

const profile: EditorProfile = {
  title: '编辑零差价商品',
  checks: atCostChecks,
  request: atCostRequest,
  levelRules: watchfulLevelRules,
  priceNote: '零售价、会员价和批发价均按进货价保存。',
  needsContent: false,
  hasProfitSwitch: false,
  registration: 'name',
  longestShelfLife: '两年半',
  onScan: fillScannedCode,
}

export default () =>
  isHeadStore() ? (
    <GoodsEditor profile={profile} />
  ) : (
    <Page title={profile.title}>
      <EmptyPicture text="零差价商品只能由总店编辑" />
    </Page>
  )
