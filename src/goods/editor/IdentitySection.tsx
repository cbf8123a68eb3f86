/*
 * Draws the card with the goods' name, barcode, traceability code and picture. Typed values go
 * straight to the form through `change`, while scans go to `onScan`, so that the caller decides
 * which field they fill.
 */
import { useState } from 'react'
import { Switch } from '../../ui/choices/Tick'
import { Field } from '../../ui/forms/Field'
import { TextInput } from '../../ui/forms/TextInput'
import { ownPicture } from '../../ui/pictures/intake'
import { BarCodeLine, PictureLine, TraceCodeLine } from '../form/lines'
import { generatedBarCode } from '../form/requests'
import type { GoodsForm } from './editor'

interface Props {
  fields: GoodsForm
  change(edited: Partial<GoodsForm>): void
  onScan(text: string, code: string): void
}

/** The goods editor's part with name, picture and codes. */
export function IdentitySection({ onScan, ...form }: Props) {
  const { fields, change } = form
  // Kept here and not in the form, so it starts off whenever the card is mounted.
  const [isAutomatic, setAutomatic] = useState(false)

  async function switchAutomatic(on: boolean) {
    // Switching off brings back the code that was loaded with the goods, or an empty one, not what
    // was typed in between.
    const goodsCode = on
      ? await generatedBarCode(fields.goodsType, { lostMsg: '自动生成条码失败' })
      : (fields.loaded.goodsCode ?? '')
    // Set after the wait: if no code could be generated, the switch and the old barcode both stay.
    setAutomatic(on)
    change({ goodsCode })
  }

  return (
    <section className="card" id="identity">
      <h2>商品信息</h2>
      <Field label="商标名 *">
        <TextInput placeholder="请填写商标名" value={fields.goodsName} onChange={goodsName => change({ goodsName })} />
      </Field>
      <BarCodeLine label="条形码" placeholder="请输入或扫描条形码" onScan={onScan} {...form} />
      <Field label="自动条码">
        <Switch checked={isAutomatic} onChange={switchAutomatic} />
      </Field>
      <TraceCodeLine label="追溯二维码" {...form} />
      <PictureLine label="商品图片" intake={ownPicture} {...form} />
    </section>
  )
}
