/*
 * Lays out the form for one record: the input on one side, what was read from it on the other.
 * `useRecordForm` owns the form and the actions on it, and this page only draws them. Each edit
 * builds a whole new form from the present one and hands it to `change`. The form ends in one of
 * two ways: it is written through `submit`, or given up through `leave`, which clears what the
 * session keeps of it.
 */
import { Button, TextArea } from 'antd-mobile'
import { useRef } from 'react'
import { quitOrders } from '../../cart/quitOrders'
import { back } from '../../core/navigation/address'
import { toThousands } from '../../core/values/money'
import { RowButton } from '../../ui/buttons'
import { FormFrame } from '../../ui/forms/FormPage'
import { PictureInput } from '../../ui/pictures/PictureInput'
import { useSubmit } from '../../ui/submit'
import { useWayBack } from '../../ui/useWayBack'
import { cleanCache } from '../keys'
import { AnalysisLog } from '../record/AnalysisLog'
import { PreviewLines } from '../record/PreviewLines'
import { totalOf } from '../record/preview'
import { orderTypeChange, tabs, withPreview } from '../record/recordForm'
import { useRecordForm } from '../record/useRecordForm'
import { PURCHASE } from '../records'
import { Thumbnails } from '../Thumbnails'
import '../../ui/forms/FormPage.css'
import '../record/recordForm.css'
import { Tabs } from '../../ui/choices/Tabs'
import { Field } from '../../ui/forms/Field'

/** A sale or a purchase is spoken, photographed or typed, read by the server, corrected and written. */
export default function NewRecord() {
  const record = useRecordForm()
  const { form, change, openPicker } = record
  const preview = form.analysisData
  // The preview's kind decides whom the record is with, and the label and the picker must change
  // together. `as const` keeps the picker names as literal types instead of plain strings. The
  // kind here is compared with `PURCHASE`, whereas `form.orderType` is a place in `tabs`, counted
  // from 0; the two are not interchangeable.
  const [partner, partnerPicker] =
    preview.orderType === PURCHASE ? ['供应商', 'supplier' as const] : ['客户', 'member' as const]
  const { submit } = useSubmit()

  // Serves the back arrow and the cancel button alike, so both ask the same question.
  const leave = useWayBack(async () => {
    // The number of preview lines goes into the question. On a refusal nothing has been removed
    // yet, and the form stays as it was.
    if (!(await quitOrders(preview.details.length))) return
    // The form and the picked goods, member and supplier lie in session storage and would outlast
    // the page, so they are removed before going back.
    cleanCache()
    back()
  })

  return (
    <FormFrame
      title="新增智能记账"
      onBack={leave}
      foot={
        <>
          <div className="record-total">
            {tabs[form.orderType].title}合计：<span className="price">￥{toThousands(totalOf(preview))}</span>
          </div>
          <div className="page-buttons">
            <Button onClick={leave}>取消</Button>
            <Button color="primary" onClick={() => void submit(record.write)}>
              写入台账
            </Button>
          </div>
        </>
      }
    >
      <div className="form-sections">
        <div>
          <Content {...record} />
          <AnalysisLog tipText={form.tipText} logList={form.logList} />
        </div>
        <div>
          <section className="card">
            <Tabs
              tabs={tabs.map(({ title }, place) => ({ value: place, label: title }))}
              value={form.orderType}
              onChange={tab => change(orderTypeChange(form, tab))}
            />
            <h2>商品预览</h2>
            <PreviewLines
              preview={preview}
              onChange={details => change(withPreview(form, { details }))}
              toSelectGoods={line => openPicker('goods', line)}
            />
          </section>
          <section className="card">
            <h2>其它信息</h2>
            <div className="field" id="partner">
              <span className="field-label">{partner}</span>
              <span className="ends">
                <b>{preview.targetName}</b>
                <RowButton text={`选择${partner}`} onClick={() => openPicker(partnerPicker)} />
              </span>
            </div>
            <Field label="备注">
              <TextArea
                rows={2}
                placeholder="请输入备注"
                value={form.remark}
                onChange={remark => change({ ...form, remark })}
              />
            </Field>
          </section>
        </div>
      </div>
    </FormFrame>
  )
}

/**
 * Takes the props from the result of the hook, so the page can spread `record` into it and a
 * renamed action shows up as a type error. Removing pictures empties the whole `fileList`, not a
 * single one, and leaves the typed text alone.
 */
function Content({ form, change, isAnalysing, clickVoice, takePhoto, analysisText }: ReturnType<typeof useRecordForm>) {
  // The picture input is hidden, and the photo button passes its tap on to it through this ref.
  // The picked picture then goes to `takePhoto`.
  const camera = useRef<HTMLInputElement>(null)
  return (
    <section className="card">
      <h2>输入内容</h2>
      <TextArea
        rows={4}
        placeholder="请输入留言"
        value={form.areaValue}
        onChange={areaValue => change({ ...form, areaValue })}
      />
      {form.fileList.length > 0 && (
        <div className="ends">
          <Thumbnails photos={form.fileList.map(({ url }) => url)} />
          <RowButton text="移除图片" onClick={() => change({ ...form, fileList: [] })} />
        </div>
      )}
      <div className="page-buttons">
        <Button onClick={clickVoice}>录音</Button>
        <Button onClick={() => camera.current?.click()}>拍照</Button>
        <Button color="primary" fill="outline" loading={isAnalysing} onClick={() => void analysisText()}>
          分析
        </Button>
      </div>
      <PictureInput ref={camera} hidden onPick={takePhoto} />
    </section>
  )
}
