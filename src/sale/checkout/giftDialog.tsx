/*
 * Asks for a new count of one gift, tests it against the stock, and returns a changed copy;
 * putting that into the sale is left to the caller.
 */
import { freeStock, isSameGift } from '../../cart/gifts/gifts'
import type { Count, GiftLine } from '../../cart/records'
import { alert, toast } from '../../core/tell'
import { decimal } from '../../core/values/money'
import { isNoCount } from '../../stock/typedLine'
import { Field } from '../../ui/forms/Field'
import { openForm } from '../../ui/forms/formDialog'
import { NumberInput } from '../../ui/forms/NumberInput'
import type { CheckoutState } from './checkoutState'

/** Asks for another count of a gift; answers the changed gift. */
export async function openGiftDialog(
  gift: GiftLine,
  { lines, gifts }: Pick<CheckoutState, 'lines' | 'gifts'>,
  keep: (typed: string) => Count,
): Promise<GiftLine | undefined> {
  // Going through `Number` drops trailing zeros, so '2.00' is offered as 2.
  const edited = await openForm({
    title: '赠品编辑',
    ok: '是',
    cancel: '否',
    fields: { count: String(Number(gift.selectCount)) },
    children: ({ count }, change) => (
      <>
        <Field label="商品名称：">
          {gift.goodsName} {gift.specifications}
        </Field>
        <Field label="数量：">
          <NumberInput
            aria-label="数量"
            decimals={Infinity}
            signed
            value={count}
            onChange={typed => change({ count: typed })}
          />
        </Field>
      </>
    ),
    check({ count }) {
      // Has to come before the stock test, which needs a count it can parse.
      if (isNoCount(count)) {
        alert('请输入正确的数量')
        return false
      }
      // The gift's own old count is left out, so raising it from 3 to 5 is not held up by the 3
      // already given.
      const others = gifts.filter(other => !isSameGift(other, gift))
      const isEnough = decimal(count).lte(freeStock(gift, lines, others))
      if (!isEnough) toast('库存不足')
      return isEnough
    },
  })
  // Nothing comes back when the form was cancelled. Otherwise the copy keeps the gift's identity,
  // by which `editGift` finds the one to replace.
  return edited && { ...gift, selectCount: keep(edited.count) }
}
