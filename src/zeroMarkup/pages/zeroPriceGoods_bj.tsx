import { editorLevelRules } from '../../goods/editor/editedLevels'
import { type EditorProfile, GoodsEditor } from '../../goods/editor/GoodsEditor'
import { levelsIncomplete } from '../../goods/form/levelRules'
import { isAddress } from '../../goods/scan/scan'
import { atCostChecks, atCostRequest } from '../goods/atCost'

const profile: EditorProfile = {
  title: '编辑零差价商品',
  checks: atCostChecks,
  request: atCostRequest,
  levelRules: deposit => ({
    ...editorLevelRules(deposit),
    alertsIncomplete: true,
    pricesWait: levelsIncomplete,
    noRetail: {
      memberDiscount: '输入零售价',
      memberPrice: '请输入零售价',
      tradeDiscount: '输入批发折扣',
      tradePrice: '输入批发价',
    },
  }),
  priceNote: '零售价、会员价和批发价均按进货价保存。',
  needsContent: false,
  hasProfitSwitch: false,
  registration: 'name',
  onScan: ({ text, code }, _, change) => change(isAddress(text) ? { goodsQrCode: text } : { goodsCode: code }),
}

export default () => <GoodsEditor profile={profile} />
