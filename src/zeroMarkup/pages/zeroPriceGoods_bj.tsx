import { watchfulLevelRules } from '../../goods/editor/editedLevels'
import { type EditorProfile, fillScannedCode, GoodsEditor } from '../../goods/editor/GoodsEditor'
import { atCostChecks, atCostRequest } from '../goods/atCost'

const profile: EditorProfile = {
  title: '编辑零差价商品',
  checks: atCostChecks,
  request: atCostRequest,
  levelRules: watchfulLevelRules,
  priceNote: '零售价、会员价和批发价均按进货价保存。',
  needsContent: false,
  hasProfitSwitch: false,
  registration: 'name',
  onScan: fillScannedCode,
}

export default () => <GoodsEditor profile={profile} />
