// The goods picker of a sale with ten thousand stock lines.
import { join } from 'node:path'
import { root } from './prepare.mjs'

async function load(file) {
  const { runnerImport } = await import('vite')
  return (await runnerImport(join(root, file), { configFile: false, logLevel: 'error' })).module
}

/** Milliseconds that work takes, the median of many runs. */
function time(work) {
  const runs = Array.from({ length: 15 }, () => {
    const start = performance.now()
    work()
    return performance.now() - start
  })
  return runs.sort((a, b) => a - b)[7]
}

/** 10,000 lines of 4,000 goods, as the server sends them. */
async function stockAnswer() {
  const { createWorld } = await load('demo/world.ts')
  const { goods } = createWorld()
  const data = Array.from({ length: 4000 }, (_, index) =>
    Array.from({ length: [3, 2, 2, 3][index % 4] }, (_, level) => ({
      ...goods[(index + level) % goods.length],
      id: `${index}-${level}`,
      baseGoodsId: `${index}-0`,
      packageLevel: level + 1,
      wareHouseId: 'ck-1',
      goodsQuantity: (index * 7 + level) % 50,
    })),
  ).flat()
  return JSON.stringify({ code: 1, msg: '', data, dataExtend: null })
}

/** From the answer's text to the first rows, against the bare parse of the same text; and a key of the search. */
export async function salePicker() {
  const { buildRows, defaultSort, sortRows } = await load('src/sale/picker/pickerRows.ts')
  const { loaded, newPicker, searched } = await load('src/sale/picker/picker.ts')
  const { listedRows } = await load('src/cart/offer.ts')
  const answer = await stockAnswer()
  const open = () => loaded(newPicker([]), sortRows(buildRows(JSON.parse(answer).data, []), defaultSort))

  const parse = time(() => JSON.parse(answer))
  const firstRows = time(() => listedRows(open()))
  const picker = open()
  const key = time(() => listedRows(searched(picker, 'c')))
  return [
    `10,000 stock lines to the first rows of a sale / their bare parse: ${(firstRows / parse).toFixed(1)} (aim 3)`,
    `a key of the search among them: ${key.toFixed(1)} ms (aim 8 ms)`,
  ].join('\n')
}
