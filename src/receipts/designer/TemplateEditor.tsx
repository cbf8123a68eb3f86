/*
 * Edits what a receipt prints and in what style. A visit loads the server's template, combines it
 * with the held editing state into a screen for the cards, and writes each change back to that
 * state, so that it outlasts trips to the row editor and the preview. Saving turns the working
 * copy and the screen into the items to send. The state is dropped after a successful save, on a
 * reset and on the way back.
 */
import { Button } from 'antd-mobile'
import { useEffect, useRef } from 'react'
import { back, open, reload } from '../../core/navigation/address'
import { $http } from '../../core/servers/server'
import { type Followed, follow, type Stored } from '../../core/servers/stored'
import { confirm, loading, lostMsg, success, yesOrNo } from '../../core/tell'
import { listOf } from '../../core/values/merge'
import { destructive } from '../../ui/buttons'
import { useFields } from '../../ui/forms/useFields'
import { MissingRecord } from '../../ui/MissingRecord'
import { Page } from '../../ui/Page'
import { useSubmit } from '../../ui/submit'
import { useWayBack } from '../../ui/useWayBack'
import type { ReceiptTemplateItem, WorkingItem } from '../records'
import type { Design } from './designs'
import { getSession, loadTemplate, removeSession, savedMoves, setSession } from './session'
import { ChecklistCard, LayoutCard, PrintingCard, TitleCard } from './TemplateCards'
import { type Screen, savedItems, screenOf, snapshot, workingCopy } from './template'
import './designer.css'

/**
 * The stored items pass through the same savedItems as the edited ones in save, so a correction
 * that it makes unasked, such as size 14 to 12, is found on both sides and does not look like the
 * user's edit.
 */
const storedTemplate = (design: Design): Stored<ReceiptTemplateItem[], { items: WorkingItem[] }> => ({
  load: () => loadTemplate(design),
  // As a save without any change leaves it.
  fieldsOf: items => ({ items: savedItems(items, {}, screenOf(items, {}, design)) }),
  lists: {
    items: listOf(
      ({ id }) => id || undefined,
      ({ ticketType, title }) => `${ticketType} ${title}`,
    ),
  },
})

/** What one type of receipt prints. Each visit builds it anew from the server's template and the editing state. */
export function TemplateEditor({ design }: { design: Design }) {
  const { submit } = useSubmit()
  // Set by the load and read by save. It is a ref because nothing on the page is drawn from it.
  const template = useRef<Followed<ReceiptTemplateItem[], { items: WorkingItem[] }>>()
  const form = useFields(async () => {
    // Settles the moves before the state is read on the next line, so that the screen and the
    // working copy are both built from the same settled moves.
    setSession({ ...savedMoves(getSession(design)), movesBefore: undefined })
    const held = getSession(design)
    const items = await loadTemplate(design)
    const screen = screenOf(items, held, design)
    // What was arranged on an earlier visit began with an earlier template.
    const began = held.began ?? items
    // The starting template is kept in the state as began, so a return from the row editor still
    // compares with the first load and not with the newest one.
    template.current = follow(storedTemplate(design), began as ReceiptTemplateItem[])
    setSession({ began, needArry: workingCopy(items, held, screen, design) })
    return screen
  })
  const { fields: screen, change } = form

  // What was changed and not saved waits for the way back, and for a reload.
  useEffect(() => {
    // Runs after the load and after each change; until a screen exists there is nothing to keep.
    if (screen) setSession(snapshot(screen))
  }, [screen])

  async function save(shown: Screen) {
    if (!(await confirm('是否保存小票模板？', { title: '保存模板', ...yesOrNo }))) return
    const held = getSession(design)
    // Without a working copy there are no items to build the body from, so the page starts again
    // instead of sending an empty list.
    if (!held.needArry?.length) return reload()
    const typed = { items: savedItems(held.needArry, held, shown) }
    // The ref is filled before the load returns a screen, and the save button needs a screen, so
    // it is set by now.
    await template.current!.save(typed, async ({ items: data }) => {
      const { msg } = await $http({ url: '/Api/SmallTicketNew/Edit', data, loading: 'covered', lostMsg })
      success(msg)
    })
    // Reached only when the request succeeded; after a failure the edits stay held. It must
    // precede the load, which would otherwise take up the old began and working copy again.
    removeSession()
    await loading(form.load(), { covered: true })
  }

  // Leaving this way forgets the unsaved edits, whereas opening the preview or the row editor
  // keeps them.
  const goBack = useWayBack(() => {
    removeSession()
    back()
  })

  async function reset() {
    if (!(await confirm(`是否初始化${design.name}模板？`, { title: '初始化模板', ...yesOrNo, destroys: true }))) return
    removeSession()
    // The state is gone also when the reset fails: the screen shows what the server has then.
    await $http({ url: `/Api/SmallTicket/Del?type=${design.type}`, loading: 'covered', lostMsg }).finally(reload)
  }

  // Saving waits for a loaded screen, while resetting is possible without one, since it needs only
  // the design's type.
  return (
    <Page
      title={`${design.name}模板`}
      onBack={goBack}
      foot={
        <div className="page-buttons">
          <Button {...destructive} onClick={() => submit(reset)}>
            初始化
          </Button>
          <Button onClick={() => open(design.pages.preview)}>预览</Button>
          <Button color="primary" disabled={!screen} onClick={() => screen && submit(() => save(screen))}>
            保存
          </Button>
        </div>
      }
    >
      {screen ? (
        <div className="designer-cards">
          <p className="soft">预览显示的是已保存的模板，修改后请先保存。</p>
          <TitleCard screen={screen} change={change} />
          {screen.lists.map(list => (
            <ChecklistCard
              key={list.section.id}
              list={list}
              onChange={edited => change({ lists: screen.lists.map(other => (other === list ? edited : other)) })}
              onArrange={() => open(design.pages.rowEditor, { class: list.section.id })}
            />
          ))}
          {design.hasLayout && <LayoutCard screen={screen} change={change} />}
          <PrintingCard screen={screen} change={change} />
        </div>
      ) : (
        <MissingRecord loading={form} />
      )}
    </Page>
  )
}
