/*
 * Turns a quantity of one package level into another level of the same goods within a chosen
 * warehouse. The source row comes from `stockKeys.hpkcSelectData`; choosing a warehouse or a
 * direction loads the levels it can become, and the quantity can be typed once one of them is
 * chosen. `stock` and `target` are worked out from the loaded lists on each render, so fresh
 * answers change them at once. After a conversion the stored row is updated before the page goes
 * back.
 */
import { Button } from 'antd-mobile'
import { useEffect, useRef, useState } from 'react'
import { fromZero, whole } from '../../core/input/typedNumber'
import { back } from '../../core/navigation/address'
import { $http } from '../../core/servers/server'
import { lostMsg, passes, success, toast } from '../../core/tell'
import { decimal } from '../../core/values/money'
import { words } from '../../core/values/words'
import { ChoiceButtons } from '../../ui/choices/ChoiceButtons'
import { ChoiceField, Field, Select } from '../../ui/forms/Field'
import { FormFrame } from '../../ui/forms/FormPage'
import { NumberInput } from '../../ui/forms/NumberInput'
import { useSubmit } from '../../ui/submit'
import { afterPacking } from '../counts/counting'
import { stockKeys } from '../keys'
import { conversionChecks, convertRelation, convertResult } from '../moves/convert'
import type { ConvertGoodsRow, WarehouseStockRow } from '../records'
import { postConvertScale, stockByWarehouse } from '../warehouses'

/**
 * The values are texts because the choice buttons compare them with `direction`; `loadTargets`
 * turns them into numbers for the server.
 */
const packing = { label: '打包', value: '1' }
const unpacking = { label: '拆包', value: '2' }

/**
 * Shared by the warning while typing and the check on confirming, so both say the same.
 */
const tooMuch = '转换数量不能大于该商品库存'

/** Makes larger packages of a goods from smaller ones, or smaller ones from larger, inside one warehouse. */
export default function Packing() {
  const row = stockKeys.hpkcSelectData.get()
  const [warehouses, setWarehouses] = useState<WarehouseStockRow[]>([])
  const [targets, setTargets] = useState<ConvertGoodsRow[]>([])
  // Starts on the only direction a goods at one end allows: `topLow` 2 begins with unpacking. Any
  // other value, or no row, begins with packing.
  const [direction, setDirection] = useState((row?.topLow === 2 ? unpacking : packing).value)
  const [wareHouseId, setWarehouse] = useState('')
  const [targetId, setTarget] = useState('')
  const [quantity, setQuantity] = useState('')
  const { submit, pending } = useSubmit()
  // Holds the object that marks the latest request for targets. A ref, since changing it must not
  // render the page and waiting calls must see the current value.
  const newest = useRef({})

  // Counts as 0 until a warehouse is chosen and its stock has been loaded.
  const stock = warehouses.find(place => place.wareHouseId === wareHouseId)?.goodsQuantity ?? 0
  // Looked up by id, so a chosen level that is absent from a newly loaded list stops being the
  // target, although `targetId` still holds it.
  const target = targets.find(({ goodsId }) => goodsId === targetId)

  function loadStock() {
    if (row) stockByWarehouse(row.goodsId).then(setWarehouses)
  }
  // The empty list makes this run when the page opens; after a failed conversion `convert` calls
  // `loadStock` itself.
  useEffect(loadStock, [])

  /** The levels that the goods can go to; only the answer to the last choice counts. */
  async function loadTargets(place: string, goodsChangeType: string) {
    // Each call makes its own object, and objects are equal only to themselves. If warehouse A is
    // chosen and then B, a late answer for A finds B's object in `newest` and is dropped.
    const request = {}
    newest.current = request
    const { data } = await $http<ConvertGoodsRow[] | null>({
      url: '/Api/StoreBatch/GetConvertGoods',
      data: {
        baseGoodsId: row?.baseGoodsId,
        goodsId: row?.goodsId,
        wareHouseId: place,
        packageLevel: row?.packageLevel,
        goodsChangeType: Number(goodsChangeType),
      },
      loading: true,
      lostMsg,
    })
    if (newest.current === request) setTargets(data ?? [])
  }

  function chooseWarehouse(place: string) {
    setWarehouse(place)
    // The place is passed on as an argument because `wareHouseId` still holds the old choice until
    // the next render.
    loadTargets(place, direction)
  }

  function chooseDirection(chosen: string) {
    // Tapping the current direction again must not wipe the target and the quantity.
    if (chosen === direction) return
    setDirection(chosen)
    setTarget('')
    setQuantity('')
    // Emptied before the new request, so that no level of the old direction can be picked while
    // the answer is on its way. Without a warehouse nothing is asked yet.
    setTargets([])
    if (wareHouseId) loadTargets(wareHouseId, chosen)
  }

  // A number is not taken before a target is chosen. One that is too large is kept and only warned
  // about: with a stock of 5, typing 6 brings the message and 5 does not. `convert` checks again
  // before sending.
  function type(typed: string) {
    if (!target) return toast('请选择转到商品')
    setQuantity(typed)
    if (decimal(typed).gt(stock)) toast(tooMuch)
  }

  async function convert() {
    if (!row || !target) return toast('请选择转到商品')
    if (!passes(conversionChecks(tooMuch), { quantity, source: row, target, stock })) return
    // Source and destination warehouse are the same, as only the package level changes.
    // `dealCount` is in units of the source goods and goes out as text.
    const request = {
      sourceGoodsId: row.goodsId,
      destiGoodsId: target.goodsId,
      sourceWareHouseId: wareHouseId,
      destiWareHouseId: wareHouseId,
      dealCount: decimal(quantity).toFixed(),
    }
    // Serves both as the `finish` given to `postConvertScale` and as the last step here, so both
    // ways end alike. The `!` is needed because the check for a missing row above doesn't carry
    // into a function declaration.
    function finish() {
      // Stored before going back, so that a detail page which then reads the key gets the row as
      // it stands after packing.
      stockKeys.hpkcSelectData.set(afterPacking(row!, wareHouseId, quantity))
      back()
    }
    await postConvertScale(`${row.goodsName}打/拆包`, request, { finish }).catch(failure => {
      // Somebody else was quicker, or only the answer was lost: what is there now tells.
      loadStock()
      loadTargets(wareHouseId, direction)
      // Thrown on so that the success message and `finish` below are skipped and `submit` learns
      // of the failure.
      throw failure
    })
    success('成功')
    finish()
  }

  // The offered types follow `topLow`: 1 gives packing only, 2 unpacking only, anything else both.
  // While no targets are loaded a plain field stands in their place, and tapping it asks for a
  // warehouse if none is chosen.
  return (
    <FormFrame
      title="打包/拆包"
      foot={
        <div className="page-buttons">
          <Button color="primary" loading={pending} onClick={() => submit(convert)}>
            确定
          </Button>
        </div>
      }
    >
      <div className="card narrow">
        <Field label="商标名：">
          {row?.goodsName}
          <div className="soft">{row?.specifications}</div>
        </Field>
        <Field label="仓库：*" wide>
          <Select
            placeholder="请选择仓库"
            value={wareHouseId}
            options={warehouses.map(place => ({
              value: place.wareHouseId,
              label: words`${place.wareHouseName}（库存：${place.goodsQuantity} ${row?.packageUnit}）`,
            }))}
            onChange={chooseWarehouse}
          />
        </Field>
        <ChoiceButtons
          label="类型：*"
          options={row?.topLow === 1 ? [packing] : row?.topLow === 2 ? [unpacking] : [packing, unpacking]}
          value={direction}
          onChange={chooseDirection}
        />
        {targets.length > 0 ? (
          <ChoiceButtons
            label="转到商品：*"
            wide
            stacked
            options={targets.map(level => ({
              value: level.goodsId,
              label: words`${level.goodsName}(${level.specifications} 库存：${level.goodsQuantity} ${level.packageUnit})`,
            }))}
            value={target?.goodsId}
            onChange={setTarget}
          />
        ) : (
          <ChoiceField
            label="转到商品：*"
            placeholder="请选择转到商品"
            onClick={() => wareHouseId || toast('请选择仓库！')}
          />
        )}
        <Field label="转换关系：">
          {row && target ? convertRelation(row, target) : <span className="soft">请先选择转到商品</span>}
        </Field>
        <Field label="转换数量：*">
          <span className="field-with-button">
            <NumberInput
              {...whole}
              signed
              placeholder="请输入转换数量"
              value={quantity}
              onChange={typed => type(fromZero(typed))}
            />
            <span>{row?.packageUnit}</span>
          </span>
        </Field>
        <Field label="转到商品数量：">
          {row && target ? (
            words`${convertResult(quantity, row, target).toFixed(3)} ${target.packageUnit}`
          ) : (
            <span className="soft">不可输入</span>
          )}
        </Field>
      </div>
    </FormFrame>
  )
}
