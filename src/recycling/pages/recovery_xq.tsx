/*
 * Shows one recovery record with its goods lines, and offers to edit or delete it. The record is
 * fetched by the id in the address, and the buttons appear only once it is there. Deleting asks
 * first and then leaves for the list, while editing puts the form in this page's place.
 */
import { Button } from 'antd-mobile'
import { Fragment } from 'react'
import { getUrlParam, openOrReturn, replace } from '../../core/navigation/address'
import { confirm } from '../../core/tell'
import { inYuan } from '../../documents/detail/DocumentDetail'
import { printedAmount } from '../../documents/reprint'
import { destructive } from '../../ui/buttons'
import { Details } from '../../ui/Details'
import { MissingRecord } from '../../ui/MissingRecord'
import { Page } from '../../ui/Page'
import { useSubmit } from '../../ui/submit'
import { useAnswer } from '../../ui/useAnswer'
import { packageText, paidFor, type StoredRecord } from '../ownRecords/record'
import { deleteRecord, forgetForm, getRecord } from '../ownRecords/recordWork'

export default function RecordDetail() {
  const recoveryId = getUrlParam('recoveryId') ?? ''
  // The record is split off, and what remains of the answer tells `MissingRecord` how the loading
  // stands.
  const { answer: record, ...loading } = useAnswer(() => getRecord(recoveryId, '加载信息失败'))
  const { submit } = useSubmit()

  /** In this page's place, since the form ends on the list. */
  function edit() {
    // Must come before the editor opens, so that it starts from the stored record and not from an
    // earlier form.
    forgetForm()
    replace('recovery_bj', { recoveryId })
  }

  async function remove() {
    if (!(await confirm('您确定要删除这条信息吗?', { title: '确定删除？', ok: '确认', destroys: true }))) return
    // If this throws, the next line is skipped and the user stays with the record.
    await deleteRecord(recoveryId, { showMsg: 'alert' })
    openOrReturn('recovery')
  }

  // Deleting waits for the server and so goes through `submit`; editing only navigates and is
  // called directly.
  const buttons = (
    <div className="page-buttons">
      <Button {...destructive} onClick={() => submit(remove)}>
        删除
      </Button>
      <Button color="primary" onClick={edit}>
        编辑
      </Button>
    </div>
  )
  return (
    <Page title="回收记录详情" foot={record && buttons}>
      {record ? <RecordFacts record={record} /> : <MissingRecord loading={loading} />}
    </Page>
  )
}

/**
 * The amount is worked out from the lines by `paidFor`, not read from a field of the record.
 * Headings count from 1, so index 0 becomes 固废回收（1）. A default price that prints as nothing shows
 * '--'.
 */
const RecordFacts = ({ record }: { record: StoredRecord }) => (
  <>
    <Details
      lines={[
        ['交回人', record.giver],
        ['交回人电话', record.phone],
        ['回收时间', record.createTime],
        ['回收金额', inYuan(paidFor(record.items))],
        ['备注', record.remark || '--'],
      ]}
    />
    {record.items?.map((line, place) => (
      <Fragment key={place}>
        <h2 className="group-heading">固废回收（{place + 1}）</h2>
        <Details
          lines={[
            ['商品类型', line.goodsType],
            ['包装', packageText(line)],
            ['材质', line.material],
            ['数量', line.quantity],
            ['默认单价(元)', printedAmount(line.defaultFee) || '--'],
            ['实际单价(元)', printedAmount(line.actualFee)],
          ]}
        />
      </Fragment>
    ))}
  </>
)
