import { getUrlParam, open } from '../../core/navigation/address'
import { confirm } from '../../core/tell'
import { MissingRecord } from '../../ui/MissingRecord'
import { Page } from '../../ui/Page'
import { useAnswer } from '../../ui/useAnswer'
import { recyclingDrafts } from '../keys'
import { leaveForm, RecordFormPage } from '../ownRecords/RecordFormPage'
import { type RecordForm, recordForm } from '../ownRecords/record'
import { getRecord } from '../ownRecords/recordWork'

const title = '编辑回收记录'

export default function RecordEditor() {
  const id = getUrlParam('recoveryId') ?? ''
  const { answer: start, ...loading } = useAnswer(async () =>
    recordForm(await getRecord(id, '加载商品信息失败'), recyclingDrafts.recovery_memeber(id).get()),
  )

  /** The record is loaded anew on the way back. */
  async function pickMember({ items, remark }: RecordForm) {
    const isChanged = items !== start?.items || remark !== start.remark
    if (isChanged && !(await confirm('选择会员后记录会重新加载，未保存的修改不会保留。是否继续？'))) return
    open('recovery_gerMember', { from: 'bj', goodsId: id })
  }

  if (start) return <RecordFormPage {...{ title, start, pickMember }} />
  return (
    <Page title={title} onBack={leaveForm}>
      <MissingRecord loading={loading} />
    </Page>
  )
}
