/*
 * Lets the user arrange the rows of one section, chosen by the class parameter of the address. The
 * rows come from the server's template with the editing state laid over it, and then live in the
 * form: order and aliases reach the state only through the confirm button. Moves to the other
 * section and added or deleted labels are written to the state at once, which is why the load also
 * stores movesBefore and a save clears it.
 */
import { Button } from 'antd-mobile'
import { useState } from 'react'
import { back, getUrlParam } from '../../core/navigation/address'
import { TitleButton } from '../../ui/buttons'
import { EmptyPicture } from '../../ui/EmptyPicture'
import { TextInput } from '../../ui/forms/TextInput'
import { useForm } from '../../ui/forms/useForm'
import { MissingRecord } from '../../ui/MissingRecord'
import { Page } from '../../ui/Page'
import { isCustomLabel } from '../items'
import { designerKeys } from '../keys'
import type { ReceiptRowMove as Row } from '../records'
import type { Design } from './designs'
import { movedOut, nextLabel, savedTable, swapped, tableOf, withLabel, withoutLabel } from './rows'
import { type Section, sections } from './sections'
import { getSession, loadTemplate, savedMoves, setSession } from './session'
import './designer.css'

/** Order, aliases and custom labels of one section. They go into the editing state, and only the template editor saves. */
export function RowEditor({ design }: { design: Design }) {
  // An absent or unknown class finds no section, and then the page offers nothing but the way
  // back.
  const section = sections.find(({ id }) => id === getUrlParam('class'))
  if (section) return <SectionRows design={design} section={section} />
  return (
    <Page
      title="小票设置"
      foot={
        <div className="page-buttons">
          <Button color="primary" onClick={() => back()}>
            确定
          </Button>
        </div>
      }
    >
      <EmptyPicture />
    </Page>
  )
}

function SectionRows({ design, section }: { design: Design; section: Section }) {
  const { moves } = section
  const form = useForm(async () => {
    // What savedMoves returns overrides the same fields of the held state, so the table starts
    // from those moves. They are stored as movesBefore here, before giveUp can write new ones.
    const held = getSession(design)
    const movesBefore = savedMoves(held)
    setSession({ movesBefore })
    return { rows: tableOf(await loadTemplate(design), { ...held, ...movesBefore }, design, section) }
  })
  const rows = form.fields?.rows ?? []
  const setRows = (rows: Row[]) => form.change({ rows })
  const [selected, select] = useState<string>()
  // The selection goes by title, so it follows its row through a swap; this is -1 when nothing is
  // selected or the selected row has left the table.
  const selectedAt = rows.findIndex(row => row.title === selected)
  // A missing, zero or non-numeric setting becomes undefined, so no limit is passed on.
  const aliasLength = Number(designerKeys.aliasLength.get()) || undefined

  function addLabel() {
    const title = nextLabel(rows)
    const { needArry } = getSession(design)
    // The label enters the working copy at once, if there is one, while its row waits in the form
    // for the save.
    setSession({ needArry: needArry && withLabel(needArry, section, title, design) })
    setRows([...rows, { title, input_val: '' }])
    select(title)
  }

  /** A custom label is deleted, any other row goes to the other section. */
  function giveUp(row: Row, to: NonNullable<Section['moves']>) {
    const held = getSession(design)
    if (!isCustomLabel(row.title)) setSession(movedOut(row, to, held))
    else setSession({ needArry: held.needArry && withoutLabel(held.needArry, section, row.title) })
    // Compares objects, not titles, so the row must come from the current rows.
    setRows(rows.filter(other => other !== row))
  }

  const save = () =>
    form.save(async ({ rows }) => {
      // Reads the state afresh, so that moves which giveUp stored since the load are included. It
      // has to be written before going back, because the template editor builds its screen from
      // it.
      setSession({ ...savedTable(rows, section, getSession(design)), movesBefore: undefined })
      back()
    })

  // Both checks are needed: with no selection the down button aims at -1 + 1 = 0, a row that may
  // well exist, and with the first row selected the up button aims at -1, where there is none.
  const shiftButton = (text: string, to: number) => (
    <Button disabled={selectedAt < 0 || !rows[to]} onClick={() => setRows(swapped(rows, selectedAt, to))}>
      {text}
    </Button>
  )

  // A section without moves offers aliases only: no adding, ordering or moving out.
  return (
    <Page
      title={`${section.name}设置`}
      actions={
        moves && (
          <TitleButton disabled={!form.fields} onClick={addLabel}>
            添加标签
          </TitleButton>
        )
      }
      foot={
        <div className="page-buttons">
          {moves && shiftButton('上移', selectedAt - 1)}
          {moves && shiftButton('下移', selectedAt + 1)}
          <Button color="primary" disabled={!form.fields} onClick={() => void save()}>
            确定
          </Button>
        </div>
      }
    >
      {form.fields ? (
        <div className="card narrow designer-rows">
          <p className="soft">{moves && '点击名称选中一行，可上移或下移。'}填写别名后，小票上打印别名。</p>
          {rows.map((row, place) => (
            <div key={row.title} role="group" aria-label={row.title}>
              {moves ? (
                <button
                  type="button"
                  className="designer-row-title"
                  aria-pressed={place === selectedAt}
                  ref={place === selectedAt ? keepInView : undefined}
                  onClick={() => select(row.title)}
                >
                  {row.title}
                </button>
              ) : (
                <span>{row.title}</span>
              )}
              <TextInput
                placeholder="别名"
                maxLength={aliasLength}
                value={row.input_val}
                onChange={input_val => setRows(rows.map(other => (other === row ? { ...row, input_val } : other)))}
              />
              {moves && (
                <Button size="mini" fill="none" color="primary" onClick={() => giveUp(row, moves)}>
                  {isCustomLabel(row.title) ? '删除>>' : moves.text}
                </Button>
              )}
            </div>
          ))}
        </div>
      ) : (
        <MissingRecord loading={form} />
      )}
    </Page>
  )
}

/** A new label stands at the end of a table that may be longer than the screen. */
const keepInView = (title: HTMLElement | null) => title?.scrollIntoView({ block: 'nearest' })
