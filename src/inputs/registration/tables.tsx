/*
 * Draws a pesticide's ingredients and uses as tables: each wrapper picks the cells, and `Table`
 * sets them out.
 */
import type { PesticideRegistration } from '../records'

/**
 * Cells match titles by position alone, so both must keep one order. Titles are keys too and must
 * differ within a table.
 */
const Table = ({ titles, rows }: { titles: string[]; rows: (string | null | undefined)[][] }) => (
  <table className="input-table">
    <thead>
      <tr>
        {titles.map(title => (
          <th key={title}>{title}</th>
        ))}
      </tr>
    </thead>
    <tbody>
      {rows.map((cells, row) => (
        <tr key={row}>
          {cells.map((cell, column) => (
            <td key={column}>{cell}</td>
          ))}
        </tr>
      ))}
    </tbody>
  </table>
)

/**
 * Null or missing ingredients leave the headings without rows.
 */
export const Ingredients = ({ pesticide }: { pesticide: PesticideRegistration }) => (
  <Table
    titles={['有效成分', '有效成分含量']}
    rows={(pesticide.Ingredients ?? []).map(part => [part.ActiveIngredient, part.ActiveContent])}
  />
)

export const Uses = ({ pesticide }: { pesticide: PesticideRegistration }) => (
  <Table
    titles={['作物/场所', '防治对象', '用药量（制剂量/亩）', '施用方法']}
    rows={(pesticide.Use ?? []).map(use => [use.Crop, use.Pests, use.Dosage, use.ApplicationMethod])}
  />
)
