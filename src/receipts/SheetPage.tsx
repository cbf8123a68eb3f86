/*
 * Loads a sample receipt and draws it as paper, with a button that leads to its editor. Until
 * there is an answer, MissingRecord stands in its place and is given the state of the load.
 */
import { Button } from 'antd-mobile'
import { MissingRecord } from '../ui/MissingRecord'
import { Page } from '../ui/Page'
import { useAnswer } from '../ui/useAnswer'
import './SheetPage.css'
import type { Lines, Sheet } from './sheet'

interface Props {
  title: string
  load(): Promise<Sheet>
  onEdit(): void
  onBack?(): void
}

/** A sample receipt on its paper, and the way to its editor. */
export function SheetPage({ load, onEdit, ...page }: Props) {
  const sheet = useAnswer(load)
  return (
    <Page
      {...page}
      foot={
        <div className="page-buttons">
          <Button color="primary" onClick={onEdit}>
            编辑
          </Button>
        </div>
      }
    >
      {sheet.answer ? <Paper {...sheet.answer} /> : <MissingRecord loading={sheet} />}
    </Page>
  )
}

/**
 * The font sizes nest: contentSize holds for the whole sheet, and the title, the goods block and
 * the line lists may override it. The headings are simply the first row of the table body.
 */
const Paper = ({ title, contentSize, header, goods, footer }: Sheet) => (
  <article className="sheet" style={{ fontSize: contentSize }}>
    <h2 style={{ fontSize: title.size, fontWeight: title.isBold ? 'bold' : 'normal' }}>{title.text}</h2>
    <LineList {...header} />
    <div className={goods.isRuled ? 'sheet-goods ruled' : 'sheet-goods'} style={{ fontSize: goods.size }}>
      <table>
        <tbody>
          {[goods.headings, ...goods.rows].map((cells, row) => (
            <tr key={row}>
              {cells.map((cell, column) => (
                <td key={column}>{cell}</td>
              ))}
            </tr>
          ))}
        </tbody>
      </table>
      <LineList lines={goods.lines} />
    </div>
    <LineList {...footer} />
  </article>
)

/**
 * Without a size, as for goods.lines, the text inherits that of the block around it. Places serve
 * as keys because lines are plain content without an id.
 */
const LineList = ({ lines, size }: Lines) => (
  <div style={{ fontSize: size }}>
    {lines.map((line, place) => (
      <div key={place}>{line}</div>
    ))}
  </div>
)
