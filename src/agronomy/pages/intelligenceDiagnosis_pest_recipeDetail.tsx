/*
 * Shows one public formula, loaded from the detail address of the gxpf source, with its origin
 * facts and a button that collects it.
 */
import { Button } from 'antd-mobile'
import { getUrlParam } from '../../core/navigation/address'
import { useSubmit } from '../../ui/submit'
import { collectFormula } from '../formulas/actions'
import { EMPTY, FormulaDetail } from '../formulas/FormulaDetail'
import { sources } from '../formulas/sources'

/** A public formula, which can be collected here. */
export default function PublicFormula() {
  const { submit, pending } = useSubmit()
  // The id is read from the address at the tap. While submit runs the call, pending shows the
  // button as loading.
  const collect = () => submit(() => collectFormula(getUrlParam('id'), '配方收藏成功'))
  return (
    <FormulaDetail
      isOfDiagnosis
      url={sources.gxpf.detailUrl}
      order="direct"
      origin={formula => [
        ['创建时间', formula.createTimeStr || EMPTY],
        ['使用地区', formula.storeAddress || EMPTY],
        ['诊单次数', formula.orderCount ?? 0],
      ]}
      button={
        <Button loading={pending} onClick={collect}>
          收藏配方
        </Button>
      }
    />
  )
}
