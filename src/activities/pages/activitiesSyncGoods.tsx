/*
 * Lets the user match an activity's goods with the store's own, save the matches, and confirm them
 * to the manufacturer. The server's comparison is loaded, pre-chosen and overlaid with choices
 * kept as a draft under the activity's id. The draft carries them over the trip to the page that
 * creates a missing goods, and is dropped on leaving, saving or confirming.
 */
import { Button } from 'antd-mobile'
import { back, getUrlParam, open } from '../../core/navigation/address'
import { $list } from '../../core/servers/server'
import { confirm, toast } from '../../core/tell'
import { forgetNewGoods } from '../../goods/keys'
import { nearbyKeys } from '../../nearby/keys'
import { useFields } from '../../ui/forms/useFields'
import { Rows } from '../../ui/lists/Rows'
import { MissingRecord } from '../../ui/MissingRecord'
import { Page } from '../../ui/Page'
import { useSubmit } from '../../ui/submit'
import { asTicked, bindLines, preChosen, rechosen, selectGoods } from '../binding'
import { ComparedGoods } from '../ComparedGoods'
import { activityDrafts, activityKeys } from '../keys'
import type { CompareGoodsRecord } from '../records'
import { about, operate } from '../requests'

const choicesOf = (id: string | null) => activityDrafts.activitiesSyncChoices(id ?? '')

const compareGoods = async (id: string | null) =>
  id ? $list<CompareGoodsRecord>({ ...about('CompareGoods', id), loading: 'covered' }) : []

/**
 * The order matters: preChosen may tick the first candidate, and rechosen then moves the tick to
 * what the user had picked. With candidates b0 and b1 unbound and b1 in the draft, b0 is ticked
 * first and b1 ends up chosen.
 */
async function load(id: string | null) {
  const left = choicesOf(id).get() ?? {}
  const goods = await compareGoods(id)
  return { compared: goods.map(one => rechosen(preChosen(one), left[one.activityGoodsId])) }
}

function toAddGoods(goods: CompareGoodsRecord) {
  // A goods form that was left half filled would open here again, under a name that cannot be changed on this page.
  forgetNewGoods()
  // The creation page reads its goods from this key, so it is set before that page opens.
  activityKeys.activitiesSyncAddGoods.set(goods)
  open('activitiesAddGoods')
}

/** Binds the goods of a joined activity to the store's own, and confirms that to the manufacturer. */
export default function SyncGoods() {
  const id = getUrlParam('id')
  const stored = activityKeys.activitiesSyncGoodsData.get()
  // The way back reaches this page after another activity's sync too.
  const activity = String(stored?.activityId) === id ? stored : undefined
  const { fields, change, ...loading } = useFields(() => load(id))
  const compared = fields?.compared ?? []
  const { submit } = useSubmit()

  function leave() {
    choicesOf(id).remove()
    nearbyKeys.chooseLocalGoods.remove()
    back()
  }

  // Each choice goes to the draft as well as to the screen, since a later load rebuilds the screen
  // from the server's marks.
  function choose(goods: CompareGoodsRecord, baseGoodsId: string) {
    choicesOf(id).set({ ...choicesOf(id).get(), [goods.activityGoodsId]: baseGoodsId })
    change({ compared: compared.map(other => (other === goods ? selectGoods(goods, baseGoodsId) : other)) })
  }

  // Compares anew before saving, so that a colleague's newer bindings and the current bindId are
  // taken in, and goods that the server no longer lists drop out. If saving fails, the lines after
  // it do not run and the draft remains.
  async function saveLocal() {
    if (!(await confirm('确认保存本地商品？'))) return
    const ticked = asTicked(compared, await compareGoods(id), choicesOf(id).get())
    const lines = bindLines(ticked, activity?.manufactorId)
    if (lines.length === 0) return toast('没有可保存商品，请先添加商品')
    await operate('SaveBindGoods', lines)
    choicesOf(id).remove()
    loading.load()
  }

  // Sends just the two ids and no choices; the matches themselves travel with saveLocal.
  async function syncGoods() {
    await operate('ConfirmBind', { activityId: activity?.activityId, organizationId: activity?.manufactorId })
    choicesOf(id).remove()
    back()
  }

  return (
    <Page
      title="同步商品"
      onBack={leave}
      foot={
        <div className="page-buttons">
          <Button onClick={() => void submit(saveLocal)}>保存本地</Button>
          <Button color="primary" onClick={() => void submit(syncGoods)}>
            同步厂家商品
          </Button>
        </div>
      }
    >
      {fields ? (
        <Rows rows={compared}>
          {goods => (
            <ComparedGoods goods={goods} onChoose={own => choose(goods, own)} onAdd={() => toAddGoods(goods)} />
          )}
        </Rows>
      ) : (
        <MissingRecord loading={loading} />
      )}
    </Page>
  )
}
