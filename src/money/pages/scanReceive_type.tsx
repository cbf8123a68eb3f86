/*
 * Lets the store add, rename and delete the types under which it books income, while public types
 * stay locked. The server list is the source for the rows and for the name checks of both dialogs.
 * Adding and deleting share one path that reloads the list whatever the outcome; renaming first
 * loads the newest record and leaves the reloading to the record form.
 */
import { reload } from '../../core/navigation/address'
import { newestOf } from '../../core/records'
import { create } from '../../core/servers/book'
import { $http, $list } from '../../core/servers/server'
import { confirm, lostMsg, success, toast } from '../../core/tell'
import { words } from '../../core/values/words'
import { RowButton, TitleButton } from '../../ui/buttons'
import { textFields } from '../../ui/forms/Field'
import { type FormDialog, openForm, openRecordForm } from '../../ui/forms/formDialog'
import { PagedList } from '../../ui/lists/PagedList'
import { useServerList } from '../../ui/lists/useServerList'
import { Page } from '../../ui/Page'
import { INCOME_TYPES, nameChecks } from '../income/incomeTypes'
import type { IncomeTypeRecord } from '../income/records'
import { MoneyLine } from '../MoneyLines'

/**
 * Told when a public type is opened or deleted. The row buttons are marked idle for such types,
 * but a tap on the row itself also leads to editing, so the functions check again.
 */
const LOCKED = '公共类型无法删除或编辑'

const urlOf = (action: string) => `/Api/StoreInCome/${action}`

const send = (action: string, data?: object) => $http({ url: urlOf(action), data, loading: 'covered', lostMsg })

/**
 * Goes through create and not through send: besides the request it hands over a readable name, the
 * trimmed name as what the request is about, and a finish that reloads.
 */
const add = (name: string) =>
  create({
    name: `收款类型“${name}”`,
    url: urlOf('AddIncomeType'),
    data: { name },
    about: name.trim(),
    finish: reload,
  })

/** The types under which the store books its income: the public ones, and its own. */
export default function IncomeTypes() {
  // All types are fetched as one page, because the name checks can compare only with the rows that
  // have been loaded.
  const list = useServerList<IncomeTypeRecord>(INCOME_TYPES, {}, { pageSize: 'all', lostMsg })

  /** Whatever has come of it, the list tells. */
  async function show(change: Promise<unknown>, done: string) {
    // finally starts the reload on success and on failure, and passes a failure on. The success
    // message is therefore reached only when the change went through, and the caller still sees
    // the error.
    await change.finally(() => void list.reload())
    success(done)
  }

  // The part that the add and edit dialogs have in common. The rows are read when a dialog opens,
  // and the edited type is handed to the checks so that they can tell it from the others; for a
  // new type it is undefined.
  const nameDialog = (type?: IncomeTypeRecord): Pick<FormDialog<{ name: string }>, 'children' | 'checks'> => ({
    children: (fields, change) =>
      textFields(fields, change)('name', '* 名称：', { placeholder: '请输入收款类型名称', maxLength: 12 }),
    checks: nameChecks(list.state().rows, type),
  })

  const addType = () =>
    openForm({
      title: '新增收款类型',
      fields: { name: '' },
      ...nameDialog(),
      submit: ({ name }) => show(add(name), '新增成功'),
    })

  // The row may be out of date, so the dialog is filled from a record looked up in a fresh list,
  // with the listed one as the key. A missing name becomes an empty text, as the field needs a
  // string.
  function editType(listed: IncomeTypeRecord) {
    if (listed.isAll) return toast(LOCKED)
    const load = async () => newestOf(await $list<IncomeTypeRecord>({ url: INCOME_TYPES, lostMsg }), listed)
    openRecordForm({ load, fieldsOf: ({ name }) => ({ name: name ?? '' }) }, type => ({
      title: '编辑收款类型',
      ...nameDialog(type),
      // A failed request throws before the success message, so the outcome is left to the form.
      async submit({ name }) {
        await send('UpdateIncomeType', { id: type.id, name })
        success('编辑成功')
      },
      reload: list.reload,
    }))
  }

  // The request is sent only after the clerk has agreed. The id travels in the address and not in
  // the body, hence the encoding.
  async function remove({ id, name, isAll }: IncomeTypeRecord) {
    if (isAll) return toast(LOCKED)
    if (await confirm(words`确定删除此收款类型吗？（${name}）`, { destroys: true }))
      await show(send(`DeleteIncomeType?id=${encodeURIComponent(id)}`), '删除成功')
  }

  return (
    <Page title="收款类型" actions={<TitleButton onClick={() => void addType()}>新增类型</TitleButton>}>
      {list.totalCount !== undefined && <p className="soft list-count">共 {list.totalCount} 种类型</p>}
      <PagedList list={list}>
        {(type, index) => (
          <MoneyLine
            name={
              <>
                {index + 1}. {type.name} {type.isAll && <span className="soft">公共</span>}
              </>
            }
            figure={
              <>
                <RowButton text="编辑" isIdle={type.isAll} onClick={() => editType(type)} />
                <RowButton text="删除" isIdle={type.isAll} onClick={() => remove(type)} />
              </>
            }
            onOpen={() => editType(type)}
          />
        )}
      </PagedList>
    </Page>
  )
}
