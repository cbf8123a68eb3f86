/*
 * Lets goods be tapped in and out of the binding of one crop. Each tap goes both into the page's
 * state and, through keepBinding, into storage, so a page opened again for the same crop can
 * resume the choice. A save merges the chosen ids with those the server has by then. All ways out
 * end by forgetting the stored binding, and those by the back button or the menu ask first if
 * something is unsaved.
 */
import { Button } from 'antd-mobile'
import { useEffect, useState } from 'react'
import { MenuTabs } from '../../account/MenuTabs'
import { getUrlParam, replace } from '../../core/navigation/address'
import { $http } from '../../core/servers/server'
import { confirm, lostMsg, toast } from '../../core/tell'
import { toThousands } from '../../core/values/money'
import { Catalogue } from '../../goods/list/GoodsList'
import type { GoodsRecord } from '../../goods/records'
import { destructive } from '../../ui/buttons'
import { uiKeys } from '../../ui/keys'
import { RetryButton } from '../../ui/lists/Rows'
import { useSubmit } from '../../ui/submit'
import { useLoading } from '../../ui/useLoading'
import { useWayBack } from '../../ui/useWayBack'
import { type Binding, bound, isBound, unbound, withLevels } from '../crops/binding'
import { forgetBinding, idsToSave, isUnsaved, keepBinding, openBinding } from '../crops/keptBinding'
import { FigureCard } from '../FigureCard'
import { zeroMarkupGoods } from '../goods/scope'
import { zeroKeys } from '../keys'

const CROPS = 'zeroPriceCrop'

/**
 * Drops the changes without a question, since the button says as much. Unlike finish, it leaves
 * the list of shown goods in storage.
 */
function cancel() {
  forgetBinding()
  replace(CROPS)
}

/**
 * Storage is cleared before the page changes, so the next visit has to fetch the binding afresh.
 * The menu passes its own page; otherwise the crops are shown.
 */
function finish(page = CROPS) {
  zeroKeys.zeroPriceGoods.remove()
  forgetBinding()
  replace(page)
}

/** Each goods says that it is bound as soon as it was tapped, which reads as if that was all. */
async function leave(binding?: Binding, page?: string) {
  const question = '绑定的修改还没有保存，确定离开吗？'
  if (!binding || !isUnsaved(binding) || (await confirm(question, { ok: '离开', destroys: true }))) finish(page)
}

/** Chooses the goods that may be bought for a crop. Nothing changes on the server until it is saved. */
export default function BindGoods() {
  const cropId = getUrlParam('cropId') ?? ''
  const [binding, setBinding] = useState<Binding>()
  // During the guide the left side is true and nothing is fetched. The binding then stays
  // undefined, which leaves the save button disabled and the rows without their bind buttons.
  const loading = useLoading(async () => uiKeys.isGuide.get() || setBinding(await openBinding(cropId)))
  const { submit, pending } = useSubmit()
  const goBack = useWayBack(() => leave(binding))

  // Two requests in a row: idsToSave asks for the crop's present binding, then the merged ids are
  // sent. If either one rejects, finish is not reached, and the choice stays on the page and in
  // storage for another try.
  async function save(saved: Binding) {
    const data = { goodsId: await idsToSave(cropId, saved), zeroPriceCropId: cropId }
    await $http({ url: '/Api/ZeroPriceCropGoods/Add', data, loading: 'covered', lostMsg })
    toast('绑定成功')
    // Not leave: boundBefore still holds the ids from before the save, so isUnsaved would find a
    // difference and ask about changes that are already stored.
    finish()
  }

  return (
    <Catalogue
      title={`${getUrlParam('cropName') ?? ''}绑定商品`}
      tip="点击查看商品"
      scope={zeroMarkupGoods}
      onBack={goBack}
      foot={
        <>
          {loading.phase === 'failed' && <RetryButton onClick={loading.load} />}
          <div className="page-buttons">
            <Button onClick={cancel}>取消</Button>
            <Button
              color="primary"
              disabled={!binding}
              loading={pending}
              onClick={() => binding && submit(() => save(binding))}
            >
              保存
            </Button>
          </div>
          <MenuTabs of="R_ERP_1007" go={page => leave(binding, page)} />
        </>
      }
    >
      {goods => (
        <GoodsToBind goods={goods} binding={binding} onChange={next => setBinding(keepBinding(cropId, next))} />
      )}
    </Catalogue>
  )
}

/**
 * The button acts on the goods as a whole, while the lines below show for each package level
 * whether it is bound. The new binding is computed from the one passed in and handed up; the row
 * keeps no copy.
 */
function GoodsToBind({
  goods,
  binding,
  onChange,
}: {
  goods: GoodsRecord
  binding?: Binding
  onChange(next: Binding): void
}) {
  // Moves the goods to the front and drops its earlier entry, so each id occurs once: with 7, 4, 9
  // stored, showing 4 gives 4, 7, 9. Storage is read inside the effect, so rows that appear
  // together add to each other's result. Taps on the binding do not run it again.
  useEffect(() => {
    const others = zeroKeys.zeroPriceGoods.get()?.filter(({ id }) => id !== goods.id) ?? []
    zeroKeys.zeroPriceGoods.set([goods, ...others])
  }, [goods])
  // False also while the binding is not loaded, which is why the uses below test binding as well
  // before they call anything unbound.
  const isIn = (level: GoodsRecord) => binding !== undefined && isBound(binding, level)
  return (
    <FigureCard
      name={goods.goodsName}
      figure={
        binding && (
          <Button
            size="small"
            {...(isIn(goods) ? destructive : { color: 'primary' })}
            onClick={() => onChange((isIn(goods) ? unbound : bound)(binding, goods))}
          >
            {isIn(goods) ? '解绑' : '绑定'}
          </Button>
        )
      }
    >
      {withLevels(goods).map(level => (
        <div key={level.id} className="ends soft">
          <span>
            {level.specPackage} ￥{toThousands(level.retailPrice)}
          </span>
          {binding && (isIn(level) ? <b className="good">已绑定</b> : <span>未绑定</span>)}
        </div>
      ))}
    </FigureCard>
  )
}
