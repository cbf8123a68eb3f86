/*
 * Runs the changes that touch the whole catalogue at once: one discount, one packaging deposit,
 * and putting all goods without stock on or off the shelves. Each asks first, by a form or a
 * question, and sends its request only after that. When the request has gone through, the user is
 * told and the page reloads, so that no row stays on screen with its former price or state.
 */
import { uncut } from '../../core/input/typedNumber'
import { open, reload } from '../../core/navigation/address'
import { $http } from '../../core/servers/server'
import { alert, confirm, lostMsg, success } from '../../core/tell'
import { decimal } from '../../core/values/money'
import { ChoiceButtons } from '../../ui/choices/ChoiceButtons'
import { Field } from '../../ui/forms/Field'
import { openForm } from '../../ui/forms/formDialog'
import { NumberInput } from '../../ui/forms/NumberInput'
import { goodsKeys } from '../keys'
import { isDiscount } from '../prices/pricePair'

/** The settings that hold for all goods, as entries of a menu. */
export const catalogueSettings = ({ totalCount }: { totalCount?: number }) => [
  { text: '统一折扣', onClick: setUnifiedDiscount },
  { text: '积分设置', onClick: () => open('integral_setUp') },
  ...(goodsKeys.yajinKg.get() && totalCount ? [{ text: '统一押金', onClick: setUniformDeposit }] : []),
]

/** One member or wholesale discount for all goods. */
async function setUnifiedDiscount() {
  // Discount and type are kept as text while the form is open and go into the address of the
  // request as they were typed.
  const saved = await openForm({
    title: '统一折扣',
    ok: '保存',
    fields: { discountType: '1', discount: '' },
    // The discount counts in tenths, as is usual in Chinese: 9.5 times 10 shows as 95%, while 0.95
    // shows as 9.5%. Until the text passes isDiscount the line shows "--".
    children: ({ discountType, discount }, change) => (
      <>
        <ChoiceButtons
          options={[
            { label: '会员折扣', value: '1' },
            { label: '批发折扣', value: '2' },
          ]}
          value={discountType}
          onChange={discountType => change({ discountType })}
        />
        <Field label="统一折扣：">
          <NumberInput
            {...uncut}
            placeholder="请输入折扣"
            value={discount}
            onChange={discount => change({ discount })}
          />
        </Field>
        {/* Who means 95% and types 0.95 would sell everything for next to nothing. */}
        <p className="soft">
          全部商品的{discountType === '1' ? '会员价' : '批发价'}改为零售价的{' '}
          {isDiscount(discount) ? `${decimal(discount).times(10)}%` : '--'}
        </p>
      </>
    ),
    checks: [[({ discount }) => !isDiscount(discount), '请输入正确的折扣信息']],
    tell: text => alert(text, ''),
    submit: ({ discount, discountType }) =>
      $http({
        url: `/Api/GoodsPrice/UnifieEdit?discount=${discount}&discountType=${discountType}`,
        lostMsg,
        alertsLoss: true,
      }),
  })
  // A form that ends without a saved result changes nothing, so there is no message and no reload.
  // After a save the alert is awaited first, or the reload would take it off the screen.
  if (!saved) return
  await alert('恭喜你设置成功！', '')
  reload()
}

/** One packaging deposit for all goods; a region's programme may fix it. */
async function setUniformDeposit() {
  // Read when the dialog opens. Its deposit fills the field, 0 without one, and a set projectType
  // disables the input, so that the filled-in amount stands.
  const region = goodsKeys.regionDeposit.get()
  const saved = await openForm({
    title: '设置统一押金',
    ok: '保存',
    fields: { deposit: String(region?.deposit ?? 0) },
    children: ({ deposit }, change) => (
      <Field label="押金（元）：">
        <NumberInput
          signed
          placeholder="请输入统一押金金额"
          disabled={Boolean(region?.projectType)}
          value={deposit}
          onChange={deposit => change({ deposit })}
        />
      </Field>
    ),
    checks: [
      // It would take the deposit off all goods.
      [({ deposit }) => deposit === '', '请输入统一押金金额'],
      [({ deposit }) => Number(deposit) < 0, '押金不能小于0！'],
    ],
    // Number('') is 0, which is why the checks refuse an empty text before it is turned into a
    // number here.
    submit: ({ deposit }) => $http({ url: '/Api/GoodsPrice/DepositEdit', data: { deposit: Number(deposit) }, lostMsg }),
  })
  if (saved) done('设置成功')
}

export const shelveAllZeroStockGoods = () => changeAllZeroStockGoods('上架', '/Api/Goods/GoodsShelvesSJALL')
export const unshelveAllZeroStockGoods = () => changeAllZeroStockGoods('下架', '/Api/Goods/GoodsShelvesAll')

/**
 * Takes the word for the question and the address that carries it out; the two must name the same
 * direction.
 */
async function changeAllZeroStockGoods(change: string, url: string) {
  if (!(await confirm(`确定${change}所有零库存商品？`))) return
  // A request that rejects leaves the function here, so the success message and the reload are
  // skipped.
  await $http({ url, loading: 'covered', lostMsg })
  done('操作成功')
}

function done(text: string) {
  success(text)
  reload()
}
