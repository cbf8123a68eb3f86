/*
 * Edits which items a basic receipt prints, and the store's own texts on it. The profile supplies
 * the receipt type, the name, the pages and the cache, so one editor serves several receipts.
 * Stored items become form fields, each tick or text replaces one item in a new list, and saving
 * sends the list, caches it and returns to the view.
 */
import { replace } from '../../core/navigation/address'
import { $http, $record } from '../../core/servers/server'
import { lostMsg, success } from '../../core/tell'
import { listOf } from '../../core/values/merge'
import { TitleButton } from '../../ui/buttons'
import { FormPage } from '../../ui/forms/FormPage'
import { TextInput } from '../../ui/forms/TextInput'
import { useForm } from '../../ui/forms/useForm'
import type { ReceiptTemplateItem } from '../records'
import './BasicEditor.css'
import { Checkbox } from '../../ui/choices/Tick'
import { canPrint, saveBody, ticked } from './basics'
import type { BasicProfile } from './profiles'

/** One tick for each item of a receipt, and a field for those with a text of the store's own. */
export function BasicEditor({ profile }: { profile: BasicProfile }) {
  const form = useForm({
    load: () =>
      $record<ReceiptTemplateItem[]>({ url: `/Api/SmallTicket/SystemSmallTicketList?type=${profile.type}`, lostMsg }),
    // isSelect may be missing in the stored item, so it is made a real boolean before it goes
    // through ticked, as later ticks do.
    fieldsOf: stored => ({ items: stored.map(item => ticked(item, !!item.isSelect)) }),
    lists: { items: listOf<ReceiptTemplateItem>(({ id }) => id) },
  })
  const items = form.fields?.items ?? []
  // Counts only items that can print, since the others have a disabled box. With three items, of
  // which two can print and both are ticked, this is true and the button offers to untick all.
  const hasAll = items.filter(canPrint).every(item => item.isSelect)
  // Finds the item by identity, not by id, so it must be the very object from the list now drawn.
  // An outdated copy would match nothing and the edit would be lost.
  const put = (item: ReceiptTemplateItem, edited: ReceiptTemplateItem) =>
    form.change({ items: items.map(other => (other === item ? edited : other)) })
  const toView = () => replace(profile.pages.view)

  async function save({ items }: { items: ReceiptTemplateItem[] }) {
    // Awaited first: if the request fails by throwing, the cache keeps its old items and the
    // editor stays open.
    await $http({ url: '/Api/SmallTicket/Edit', data: saveBody(items, profile), loading: 'covered', lostMsg })
    profile.cache(items)
    success(`${profile.name}编辑成功`)
    toView()
  }

  return (
    <FormPage
      title={`编辑${profile.name}`}
      onBack={toView}
      actions={
        form.fields && (
          <TitleButton onClick={() => form.change({ items: items.map(item => ticked(item, !hasAll)) })}>
            {hasAll ? '全不选' : '全选'}
          </TitleButton>
        )
      }
      form={form}
      save={save}
      ok="确定"
    >
      {() => (
        <div className="card narrow basic-items">
          {items.map(item => (
            <div key={item.id}>
              <Checkbox
                checked={item.isSelect}
                disabled={!canPrint(item)}
                onChange={isOn => put(item, ticked(item, isOn))}
              >
                {item.title}
              </Checkbox>
              {item.isText && (
                <TextInput
                  aria-label={item.title}
                  value={item.text ?? ''}
                  onChange={text => put(item, { ...item, text })}
                />
              )}
            </div>
          ))}
        </div>
      )}
    </FormPage>
  )
}
