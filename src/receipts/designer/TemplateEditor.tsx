import { Button } from 'antd-mobile'
import { useRef } from 'react'
import { back, open, reload } from '../../core/navigation/address'
import { $http } from '../../core/servers/server'
import { confirm, lostMsg, success, yesOrNo } from '../../core/tell'
import { destructive } from '../../ui/buttons'
import { useForm } from '../../ui/forms/FormPage'
import { MissingRecord } from '../../ui/MissingRecord'
import { Page } from '../../ui/Page'
import { useSubmit } from '../../ui/submit'
import { useWayBack } from '../../ui/useWayBack'
import type { Design } from './designs'
import type { Section } from './sections'
import { getSession, loadTemplate, removeSession, setSession } from './session'
import { ChecklistCard, LayoutCard, PrintingCard, TitleCard } from './TemplateCards'
import { outline, type Screen, savedItems, screenOf, snapshot, workingCopy } from './template'
import './designer.css'

/** What one type of receipt prints. Each visit builds it anew from the server's template and the editing state. */
export function TemplateEditor({ design }: { design: Design }) {
  const { submit } = useSubmit()
  /** What the server has, as a save without any change would leave it. */
  const stored = useRef('')
  const form = useForm(async () => {
    const held = getSession(design)
    const items = await loadTemplate(design)
    const screen = screenOf(items, held, design)
    stored.current = outline(savedItems(items, {}, screenOf(items, {}, design)))
    setSession({ needArry: workingCopy(items, held, screen, design) })
    return screen
  })
  const { fields: screen, change } = form

  /** What was changed and not saved waits for the way back. */
  function leaveFor(page: string, args?: { class: Section['id'] }) {
    if (screen) setSession(snapshot(screen))
    open(page, args)
  }

  async function save(shown: Screen) {
    if (!(await confirm('是否保存小票模板？', { title: '保存模板', ...yesOrNo }))) return
    const held = getSession(design)
    if (!held.needArry?.length) return reload()
    setSession(snapshot(shown))
    const data = savedItems(held.needArry, held, shown)
    const { msg } = await $http({ url: '/Api/SmallTicketNew/Edit', data, loading: 'covered', lostMsg })
    stored.current = outline(data)
    success(msg)
  }

  /** Rows that were arranged in the row editor are not saved by it either. */
  const goBack = useWayBack(async () => {
    const held = getSession(design)
    const isSaved = !screen || outline(savedItems(held.needArry ?? [], held, screen)) === stored.current
    const question = '小票模板的修改还没有保存，确定离开吗？'
    if (!isSaved && !(await confirm(question, { ok: '离开', destroys: true }))) return
    removeSession()
    back()
  })

  async function reset() {
    if (!(await confirm(`是否初始化${design.name}模板？`, { title: '初始化模板', ...yesOrNo, destroys: true }))) return
    removeSession()
    // The state is gone also when the reset fails: the screen shows what the server has then.
    await $http({ url: `/Api/SmallTicket/Del?type=${design.type}`, loading: 'covered', lostMsg }).finally(reload)
  }

  return (
    <Page
      title={`${design.name}模板`}
      onBack={goBack}
      foot={
        <div className="page-buttons">
          <Button {...destructive} onClick={() => submit(reset)}>
            初始化
          </Button>
          <Button onClick={() => leaveFor(design.pages.preview)}>预览</Button>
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
              onArrange={() => leaveFor(design.pages.rowEditor, { class: list.section.id })}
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
