/*
 * Lists the stored prescriptions of a period, by default the last three months, with a search by
 * crop or member. From here a prescription can be viewed, edited or deleted, a new one written,
 * and the statistics opened. Deleting reloads the list, so that the rows and their total come from
 * the server again. The other actions only pass an id in the address or open a page.
 */
import { Button } from 'antd-mobile'
import { forgetPagesOf, open, replace } from '../../core/navigation/address'
import { $http, showAnew } from '../../core/servers/server'
import { confirm, lostMsg, success } from '../../core/tell'
import { monthsBack } from '../../core/values/periods'
import { now } from '../../core/values/time'
import { words } from '../../core/values/words'
import type { PrescriptionRecord } from '../../sale/prescription/records'
import { RowButton } from '../../ui/buttons'
import { asDays, type Days } from '../../ui/lists/DateQuery'
import { ListHead } from '../../ui/lists/ListHead'
import { PagedList } from '../../ui/lists/PagedList'
import { listMessages, pulledAsShown, useServerList } from '../../ui/lists/useServerList'
import { Page } from '../../ui/Page'
import { useSubmit } from '../../ui/submit'
import { forgetForm } from '../prescriptions/keys'
import '../prescriptions/Sheet.css'

/**
 * Missing parts are dropped before joining, so a prescription with the crop 水稻 and no member reads
 * 水稻 without a stray dot. The list and the delete question both use it.
 */
const titleOf = ({ cropName, memberName }: PrescriptionRecord) => [cropName, memberName].filter(Boolean).join(' · ')

export default function Prescriptions() {
  // The same values start the query and are given to the list's head, so both agree on what the
  // unfiltered list is.
  const first = { ...asDays(monthsBack(now(), 3)), keyword: '' }
  const list = useServerList<PrescriptionRecord, Days & { keyword: string }>(
    '/Api/StoreRecipe/GetPageList',
    first,
    listMessages,
  )
  const { submit } = useSubmit()

  function edit({ id }: PrescriptionRecord) {
    // Changes that were once begun and left are not what is stored.
    forgetForm()
    // The form is emptied first, then opened: the edit page gets only the id and has to start from
    // the stored prescription.
    open('prescriptionEdit', { id })
  }

  // Runs inside submit, which spans the question, the request and the reload. Refusing the
  // question ends it before anything is sent.
  async function remove(prescription: PrescriptionRecord) {
    // The id may be absent in the record's type; the default makes it text for the address and for
    // forgetPagesOf.
    const { id = '', createDate } = prescription
    if (
      !(await confirm(words`确定删除该处方？（${titleOf(prescription)}，${createDate}）`, {
        title: '删除',
        destroys: true,
      }))
    )
      return
    // The id is written into the address, so signs with a meaning there must be encoded. An id of
    // a&b becomes a%26b and stays one parameter.
    const url = `/Api/StoreRecipe/Delete?id=${encodeURIComponent(id)}`
    // A rejected request goes to showAnew together with the list's reload, as the rows on screen
    // may no longer match the server.
    await $http({ url, loading: true, lostMsg }).catch(showAnew(list.reload))
    forgetPagesOf(id)
    success('删除成功!')
    // Waiting here keeps the action running until the list has been loaded again, not just until
    // the server has deleted the row.
    await list.reload()
  }

  // The way back goes to allMenu whichever page led here, instead of one step back through the
  // history.
  return (
    <Page
      title="处方管理"
      onBack={() => replace('allMenu')}
      head={<ListHead {...{ list, first }} field="keyword" placeholder="输入作物或会员名称查找" unit="张" />}
      foot={
        <div className="page-buttons">
          <Button onClick={() => open('prescriptionStatistics')}>处方统计</Button>
          <Button color="primary" onClick={() => open('prescriptionAdd')}>
            新增处方
          </Button>
        </div>
      }
    >
      <PagedList list={pulledAsShown(list)}>
        {prescription => (
          <div className="card lines">
            <div className="ends">
              <b className="clip">{titleOf(prescription)}</b>
              <span className="soft number">{prescription.createDate}</span>
              <span className="soft clip">植物医生：{prescription.cropDoctor}</span>
              <span className="soft">{prescription.cropArea}</span>
            </div>
            <div className="row-buttons">
              <RowButton text="详情" onClick={() => open('prescriptionListDetail', { id: prescription.id })} />
              <RowButton text="编辑" onClick={() => edit(prescription)} />
              <RowButton text="删除" onClick={() => submit(() => remove(prescription))} />
            </div>
          </div>
        )}
      </PagedList>
    </Page>
  )
}
