import { Button, Input, Switch } from 'antd-mobile'
import { useState } from 'react'
import { $record } from '../../core/server'
import { Field } from '../../ui/Field'
import { ownPicture } from '../../ui/pictures/intake'
import { PictureList } from '../../ui/pictures/PictureList'
import { QrImage } from '../../ui/QrImage'
import { ScanButton } from '../scan/ScanButton'
import type { GoodsForm } from './editor'

interface Props {
  fields: GoodsForm
  change(edited: Partial<GoodsForm>): void
  onScan(text: string, code: string): void
}

const goodsPicture = { ...ownPicture, folder: 'erp/Goods/' }

/** The goods editor's part with name, picture and codes. */
export function IdentitySection({ fields, change, onScan }: Props) {
  const [isAutomatic, setAutomatic] = useState(false)

  async function switchAutomatic(on: boolean) {
    let goodsCode = fields.loaded.goodsCode ?? ''
    if (on) {
      const url = `/Api/Goods/GetGoodsBarCode?GoodsType=${fields.loaded.goodsType}`
      goodsCode = await $record<string>({ url, loading: 'covered', lostMsg: '自动生成条码失败' })
    }
    setAutomatic(on)
    change({ goodsCode })
  }

  return (
    <section className="card" id="identity">
      <h2>商品信息</h2>
      <Field label="商标名 *">
        <Input placeholder="请填写商标名" value={fields.goodsName} onChange={goodsName => change({ goodsName })} />
      </Field>
      <Field label="条形码">
        <span className="field-with-button">
          <Input
            inputMode="numeric"
            placeholder="请输入或扫描条形码"
            value={fields.goodsCode}
            onChange={goodsCode => change({ goodsCode })}
          />
          <ScanButton onScan={onScan} />
        </span>
      </Field>
      <Field label="自动条码">
        <Switch checked={isAutomatic} onChange={switchAutomatic} />
      </Field>
      {fields.goodsQrCode && (
        // Not a `Field`: as a label of the button, a tap on the picture would clear it.
        <div className="field">
          <span className="field-label">追溯二维码</span>
          <span className="field-with-button">
            <QrImage text={fields.goodsQrCode} />
            <Button size="small" onClick={() => change({ goodsQrCode: null })}>
              清除
            </Button>
          </span>
        </div>
      )}
      <Field label="商品图片">
        <PictureList
          intake={goodsPicture}
          most={1}
          value={fields.picture ? [fields.picture] : []}
          onChange={([picture = ''], [stored]) =>
            change({ picture, maxImgUrl: stored ? stored.name.replace('erp/', '') : null })
          }
        />
      </Field>
    </section>
  )
}
