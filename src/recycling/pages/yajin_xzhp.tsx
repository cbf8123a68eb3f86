/*
 * Offers the goods whose deposit can be paid back and gathers them in a cart. The picker made by
 * `createRefundPicker` owns the search text, filter, sort order, member and cart; the page reads
 * them with `picker.state()` and hands the picker's methods to its controls. `picker.begin` does
 * the first load, and its loading state is shared by the search line and the list.
 */
import { useEffect } from 'react'
import { MenuTabs } from '../../account/MenuTabs'
import { GoodsRow, Stepper } from '../../cart/GoodsRow'
import { PickerFilter, useSortFilter } from '../../cart/PickerFilter'
import { PickerPage } from '../../cart/PickerPage'
import { PickerSearch } from '../../cart/PickerSearch'
import { usePicker } from '../../cart/usePicker'
import { ChoiceBar } from '../../cart/WarehouseBar'
import { getUrlParam } from '../../core/navigation/address'
import { toThousands } from '../../core/values/money'
import { words } from '../../core/values/words'
import { classButtons, type GoodsFilter } from '../../goods/list/filters'
import { TitleButton } from '../../ui/buttons'
import { buttonsFilter } from '../../ui/lists/filters'
import { HeldList } from '../../ui/lists/HeldList'
import { useLoading } from '../../ui/useLoading'
import { useWayBack } from '../../ui/useWayBack'
import { lineFacts } from '../deposits/cart'
import { createRefundPicker, defaultSort, memberText, sortOrders } from '../deposits/createRefundPicker'
import { catchUpOnPackaging } from '../deposits/packaging'
import type { DepositGoodsRow } from '../deposits/records'

/**
 * Built once outside the component, as it depends on nothing that a render knows.
 */
const classFilter = buttonsFilter<GoodsFilter>({ label: '商品类型：', field: 'goodsType', options: classButtons })

/** The first screen of a refund: whose empty packaging has come back, and how many. */
export default function DepositPicker() {
  const picker = usePicker(createRefundPicker)
  const loading = useLoading(picker.begin)
  const { cart, text, filter, sort, member } = picker.state()
  // These methods, like the others handed on as props below, are called apart from the picker, so
  // they must not rely on `this`.
  const { isRealName, edit, del, clear, next } = picker
  // Opened over the refund, the device's back key only leads there.
  const goHome = useWayBack(picker.goHome, cart.length > 0 && getUrlParam('type') !== 'popup')
  // The sort order is held by the picker and not by the filter, which reads it through `get` and
  // writes it through `set`.
  const sortFilter = useSortFilter(sortOrders, { get: () => sort, set: picker.sortBy }, defaultSort)
  // Runs once and does not hold up the list. The braces and `void` keep the promise from being
  // returned, as React would take a returned value for a clean-up function.
  useEffect(() => {
    void catchUpOnPackaging()
  }, [])

  // The search text and the sort order live in the picker, so a reset has to put them back there.
  function resetFilter() {
    picker.search('')
    picker.sortBy(defaultSort)
  }

  // The same goods may be listed with different deposits, so `idOf` joins both: id 7 at 5 and at
  // 10 gives `7 5` and `7 10`. The member's id is part of `question`, because another member is
  // another question to the list. Sorting is offered only without real names.
  return (
    <PickerPage
      title="退押金-选择货品"
      onBack={goHome}
      actions={isRealName && <TitleButton onClick={picker.addMember}>新增会员</TitleButton>}
      head={
        <>
          {member && <ChoiceBar label="会员" text={memberText(member)} onClick={picker.chooseMember} />}
          <PickerSearch value={text} onChange={picker.search} loading={loading} onScan={picker.scan}>
            <PickerFilter
              inForce={filter}
              filters={() => (isRealName ? [classFilter] : [classFilter, sortFilter])}
              onConfirm={picker.load}
              onReset={resetFilter}
            />
          </PickerSearch>
        </>
      }
      cart={{ lines: cart, read: lineFacts, edit, del, clear, next }}
      foot={<MenuTabs of="R_ERP_1022" go={picker.goToTab} />}
    >
      <HeldList
        idOf={row => `${row.id} ${row.deposit}`}
        rows={picker.listed()}
        question={[text, filter, member?.id]}
        loading={loading}
        emptyText="没有可退押金的商品"
      >
        {row => <DepositRow row={row} picker={picker} />}
      </HeldList>
    </PickerPage>
  )
}

function DepositRow({ row, picker }: { row: DepositGoodsRow; picker: ReturnType<typeof createRefundPicker> }) {
  // The cart's line for this row, if there is one. Its count fills the stepper, and its deposit
  // goes before the row's: with 10 in the row and 8 in the cart, the row shows 8.
  const line = picker.lineFor(row)
  return (
    <GoodsRow
      name={row.goodsName}
      goods={{}}
      onOpen={() => picker.askRow(row)}
      stepper={
        <Stepper
          name={row.goodsName}
          count={line?.selectCount}
          onPlus={() => picker.step(row, 1)}
          onMinus={() => picker.step(row, -1)}
        />
      }
      facts={
        <>
          <span>{row.specPackage}</span>
          {picker.isRealName && <span>{words`可退：${row.saleCount}${row.packageUnit}`}</span>}
        </>
      }
    >
      <span>
        押金：<span className="price">{toThousands((line ?? row).deposit)}</span> 元/{row.packageUnit}
      </span>
    </GoodsRow>
  )
}
