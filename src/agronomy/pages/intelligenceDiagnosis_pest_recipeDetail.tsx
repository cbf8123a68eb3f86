import { Button } from 'antd-mobile'
import { getUrlParam } from '../../core/navigation/address'
import { collectFormula } from '../formulas/actions'
import { EMPTY, FormulaDetail } from '../formulas/FormulaDetail'
import { sources } from '../formulas/sources'

/** A public formula, which can be collected here. */
export default () => (
  <FormulaDetail
    isOfDiagnosis
    url={sources.gxpf.detailUrl}
    order="direct"
    origin={formula => [
      ['创建时间', formula.createTimeStr || EMPTY],
      ['使用地区', formula.storeAddress || EMPTY],
      ['诊单次数', formula.orderCount ?? 0],
    ]}
    button={<Button onClick={() => void collectFormula(getUrlParam('id'), '配方收藏成功')}>收藏配方</Button>}
  />
)
