/*
 * Shows a pesticide's label from the record that the address carries as JSON in `tagInfo`, without
 * asking the service. `readRecord` turns a missing or broken text into an empty record, so the
 * page still draws, with '--' for the texts and no rows under the uses.
 */
import { Chapter, Facts } from '../../agronomy/Chapter'
import { getUrlParam } from '../../core/navigation/address'
import { Page } from '../../ui/Page'
import { Reading } from '../Reading'
import { readRecord } from '../recordArgument'
import type { PesticideRegistration } from '../records'
import { totalContentText } from '../registration/label'
import { Uses } from '../registration/tables'

/**
 * Chapters appear in this order. `as const` keeps the field names literal, so the compiler checks
 * that `pesticide[field]` exists.
 */
const texts = [
  ['使用技术要求', 'UsingTechnology'],
  ['产品性能', 'Performance'],
  ['注意事项', 'Attention'],
  ['中毒急救措施', 'PoisoningAid'],
  ['储存和运输方法', 'StorageTransportation'],
  ['质量保质期', 'QAP'],
  ['备注', 'Remark'],
  ['核准日期', 'ApprovalDate'],
  ['重新核准日期', 'ReapprovalDate'],
] as const

/** The electronic label of the pesticide in its address. */
export default function PesticideLabel() {
  // The total content is expected as `tagInfoOf` leaves it: '20%' travels as '20' and gets its
  // sign back below.
  const pesticide = readRecord<PesticideRegistration>(getUrlParam('tagInfo'))
  return (
    <Page title="标签信息">
      <Reading>
        <div className="card">
          <Facts
            empty="--"
            facts={[
              ['登记证号', pesticide.RegisterNumber],
              ['登记证持有人', pesticide.Enterprise],
              ['农药名称', pesticide.RegisterName],
              ['剂型', pesticide.DosageForm],
              ['毒性及其标识', pesticide.Toxicity],
              ['总有效成分含量', totalContentText(pesticide)],
            ]}
          />
        </div>
        <Chapter title="使用范围和使用方法">
          <Uses pesticide={pesticide} />
        </Chapter>
        {texts.map(([title, field]) => (
          <Chapter key={field} title={title}>
            {pesticide[field] || '--'}
          </Chapter>
        ))}
      </Reading>
    </Page>
  )
}
