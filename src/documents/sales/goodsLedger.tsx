/** A month's trade summed by goods, as a file that the server builds on a template. */

import { downloadFile } from '../../core/navigation/openAddress'
import { $http, $list } from '../../core/servers/server'
import { lostMsg, toast } from '../../core/tell'
import { Format, now } from '../../core/values/time'
import { TitleButton } from '../../ui/buttons'
import { pickTime } from '../../ui/choices/pickTime'
import { Radio } from '../../ui/choices/Tick'
import { Field, PickButton } from '../../ui/forms/Field'
import { openForm } from '../../ui/forms/formDialog'
import { useSideList } from '../../ui/useAnswer'
import type { GoodsLedgerExportRequest, GoodsLedgerTemplate } from '../records'
import { Picture } from './Picture'

/**
 * Called in two ways: without an argument when the page loads, and with 'covered' when the user
 * has pressed the button and waits for the answer.
 */
const getTemplates = (loading?: 'covered') =>
  $list<GoodsLedgerTemplate>({ url: '/Api/RetailSalesOrder/GetStoreGoodsTemplateExcel', loading, lostMsg })

export function ExportButton() {
  // An empty list may mean that the first request has not answered, has failed or found nothing.
  // These look alike here, so in each case the button asks again before the dialog opens.
  const templates = useSideList(() => getTemplates())
  // Those that did not come with the page are asked for once more.
  const open = async () => openExportDialog(templates.length > 0 ? templates : await getTemplates('covered'))
  return <TitleButton onClick={() => void open()}>导出台账</TitleButton>
}

/**
 * Asks for a month and a template, has the server build the file and then downloads it. The
 * current month is both the preset and the latest that can be picked.
 */
async function openExportDialog(templates: GoodsLedgerTemplate[]) {
  const latest = Format(now(), 'yyyy-MM')
  // `place` is the index in `templates`, not a template id, and 0 presets the first one.
  const chosen = await openForm({
    title: '按商品月末汇总电子台账下载',
    fields: { month: latest, place: 0 },
    children: ({ month, place }, change) => (
      <>
        <Field label="* 时间选择：">
          <PickButton
            text={month}
            onClick={() =>
              pickTime({ to: 'month', title: '选择月份', value: month, latest }).then(
                month => month && change({ month }),
              )
            }
          />
        </Field>
        <Field label="* 模板选择：">{templates.length === 0 && '暂无模板'}</Field>
        {templates.map(({ id, name, imgUrl }, index) => (
          <div key={id}>
            <Radio checked={index === place} onChange={() => change({ place: index })}>
              {name}
            </Radio>
            <Picture address={imgUrl} name={name ?? ''} />
          </div>
        ))}
      </>
    ),
  })
  // Nothing is sent if the form gave no values or the list was empty, since index 0 then finds no
  // template.
  const template = chosen && templates[chosen.place]
  if (!template) return
  // The month is a text such as '2024-05', which gives '2024' and '05'; both stay texts and the
  // leading zero is kept.
  const [year, month] = chosen.month.split('-')
  const request: GoodsLedgerExportRequest = {
    year,
    month,
    templateId: Number(template.id),
    isFold100: template.isIsFold100,
  }
  const url = '/Api/RetailSalesOrder/GetStoreGoodsTemplateExcelApp'
  const { data, dataExtend, msg } = await $http<unknown, string | null>({
    url,
    data: request,
    loading: true,
    isLong: true,
    lostMsg,
  })
  // `data` merely tells whether the file was built; what gets downloaded is named by `dataExtend`.
  // Otherwise the server's message is shown.
  if (!data) toast(msg)
  else downloadFile(dataExtend)
}
