import { Button } from 'antd-mobile'
import { UserContactOutline } from 'antd-mobile-icons'
import { useState } from 'react'
import { getUrlParam } from '../../core/navigation/address'
import { create } from '../../core/servers/book'
import { $http, type Request } from '../../core/servers/server'
import { loading, success, toast } from '../../core/tell'
import { TitleButton } from '../../ui/buttons'
import { EmptyPicture } from '../../ui/EmptyPicture'
import { Rows } from '../../ui/lists/Rows'
import { SearchLine } from '../../ui/lists/SearchLine'
import { Page, scrollToTop } from '../../ui/Page'
import { useSubmit } from '../../ui/submit'
import { type AddressBookContact, findContacts } from '../addressBook/contacts'
import { readAddressBook } from '../addressBook/readAddressBook'
import './memberImportAddressBook.css'
import { Checkbox } from '../../ui/choices/Tick'

const modes = {
  member: {
    noun: '会员',
    url: '/Api/Member/AddList',
    record: ({ name, phoneNumber }: AddressBookContact) => ({ memberName: name, phoneNumber }),
  },
  supplier: {
    noun: '供应商',
    url: '/Api/Supplier/AddList',
    record: ({ name, phoneNumber }: AddressBookContact) => ({ supplierName: name, phone: phoneNumber }),
  },
}

const PAGE_SIZE = 20

/** Makes members, or suppliers, of the contacts chosen from the phone's address book. */
export default function ImportAddressBook() {
  const mode = modes[getUrlParam('from') === 'supplier' ? 'supplier' : 'member']
  const { submit } = useSubmit()
  const [contacts, setContacts] = useState<AddressBookContact[]>([])
  const [chosenIds, setChosenIds] = useState<ReadonlySet<string>>(new Set())
  const [view, setView] = useState({ text: '', page: 1 })

  const hits = findContacts(contacts, view.text)
  const pageCount = Math.max(1, Math.ceil(hits.length / PAGE_SIZE))
  const page = Math.min(view.page, pageCount)
  const shown = hits.slice((page - 1) * PAGE_SIZE, page * PAGE_SIZE)
  const chosen = contacts.filter(({ id }) => chosenIds.has(id))

  function show(text: string, page: number) {
    setView({ text, page })
    scrollToTop()
  }

  function toggle(id: string) {
    const ids = new Set(chosenIds)
    if (!ids.delete(id)) ids.add(id)
    setChosenIds(ids)
  }

  async function read() {
    const book = await loading(readAddressBook(), { covered: true, text: '导入中...' })
    if (!book) return toast('没有读取到联系人')
    if (book.contacts.length > 0) setContacts(book.contacts)
    toast(book.isWhole ? '导入完成' : `通讯录读取超时，已读取${book.contacts.length}个联系人`)
  }

  async function add() {
    if (chosen.length === 0) return toast(`请选择需要新增的${mode.noun}`)
    const text = '新增中，导入数量较多可能需要较长时间，请耐心等待...'
    const finish = () => setChosenIds(new Set())
    // Who has no name is found by his number.
    const data = chosen.map(contact => mode.record({ ...contact, name: contact.name || contact.phoneNumber }))
    const written = { name: `通讯录里的${chosen.length}个${mode.noun}`, url: mode.url, data, about: mode.noun }
    const via = (request: Request) => loading($http(request), { covered: true, text })
    await create({ ...written, via, isLong: true, lostMsg: '系统错误', finish })
    finish()
    success('新增成功')
  }

  return (
    <Page
      title={`通讯录导入${mode.noun}`}
      actions={
        <TitleButton onClick={() => submit(read)}>
          <UserContactOutline /> 导入
        </TitleButton>
      }
      head={
        <>
          <SearchLine placeholder="请输入姓名或电话号码搜索" onSearch={text => show(text, 1)} />
          <div className="ends">
            <div className="soft">
              <div>共找到{hits.length}个联系人</div>
              <div>已选择{chosen.length}个联系人</div>
            </div>
            <Button size="small" onClick={() => setChosenIds(new Set([...chosenIds, ...shown.map(({ id }) => id)]))}>
              全选本页
            </Button>
          </div>
        </>
      }
      foot={
        <div className="page-buttons contacts-foot">
          <Button disabled={page === 1} onClick={() => show(view.text, page - 1)}>
            上一页
          </Button>
          <span className="number">
            {page}/{pageCount}
          </span>
          <Button disabled={page === pageCount} onClick={() => show(view.text, page + 1)}>
            下一页
          </Button>
          <Button color="primary" onClick={() => submit(add)}>
            新增会员
          </Button>
        </div>
      }
    >
      <div>
        <Rows rows={shown} idOf={({ id }) => id}>
          {({ id, name, phoneNumber }) => (
            <Checkbox className="card contact" checked={chosenIds.has(id)} onChange={() => toggle(id)}>
              {name} {phoneNumber}
            </Checkbox>
          )}
        </Rows>
      </div>
      {shown.length === 0 && <EmptyPicture text="请点击右上角导入按钮导入通讯录信息" />}
    </Page>
  )
}
