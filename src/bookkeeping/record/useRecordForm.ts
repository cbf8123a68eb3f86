/*
 * Keeps the state of the record form and carries out its calls, from the recording or photo to the
 * booked document. A recording or photo is first analysed into text, which lands in the text
 * field; analysisText then turns that text into the preview, and write books it. Answers are
 * folded in by the functions of recordForm, applied to the form as it is when they arrive. A trip
 * to a picker leaves the page, so the form is stored as a draft before it and resumed with the
 * choice afterwards.
 */
import { useEffect, useState } from 'react'
import { host, useHostCallback } from '../../core/host/host'
import { backTo, open } from '../../core/navigation/address'
import { book } from '../../core/servers/book'
import { remindOfDoubt } from '../../core/servers/doubtQuestions'
import { $http, orElse } from '../../core/servers/server'
import { uploadAddress } from '../../core/servers/upload'
import { sampleRecordingUrl } from '../../core/settings'
import { lostMsg, passes, success, toast } from '../../core/tell'
import { goodsKeys } from '../../goods/keys'
import type { Intake } from '../../ui/pictures/intake'
import { accepts, takePicture } from '../../ui/pictures/takePicture'
import { useDraft } from '../../ui/useDraft'
import { bookkeepingKeys, cleanCache, forgetPicked, pickedRecords } from '../keys'
import { type LedgerPreview, type LedgerPreviewLine, PHOTO, PURCHASE, RECORDING } from '../records'
import { previewChecks, totalOf } from './preview'
import { blankForm, failed, ledgerBody, parsed, type RecordForm, recognised, resumed, started } from './recordForm'

const notePhoto: Intake = {
  folder: 'erp/waste/file/',
  refusal({ size, type }) {
    // The limit is 512000 bytes, and a file of just that size passes. Size comes first, so a large
    // file of another type hears about its size.
    if (size > 500 * 1024) return '文件大小不能超过 500kb'
    return type.startsWith('image/') ? undefined : '请上传图片格式文件'
  },
  lostMsg: '上传文件失败',
}

const pickers = {
  goods: 'newIntelligentAccountingListGoods',
  member: 'newIntelligentAccountingListMember',
  supplier: 'newIntelligentAccountingListSupplier',
}

/** On a phone, lines and partner lie far below the top at which a page starts. */
function showPicked() {
  const { goods, member, supplier } = pickedRecords()
  // Goods win over the partner when both were picked. A line that is not on the page is passed
  // over.
  if (goods || member || supplier)
    document.getElementById(goods ? `line-${goods.id}` : 'partner')?.scrollIntoView({ block: 'center' })
}

/**
 * Also handed on inside matterOf, so it must not depend on the state of the hook.
 */
function finish() {
  cleanCache()
  backTo('newIntelligentAccountingList')
}

/**
 * Nothing says that the server takes the id of a record once, so a repeat is asked about. That goes for any partner and
 * for sale and purchase alike, which a clerk corrects most often in what the service has read.
 */
const matterOf = (preview: LedgerPreview) => ({
  ...(preview.orderType === PURCHASE
    ? { name: '进货台账', url: '/Api/Speech/AddPurchase' }
    : { name: '销售台账', url: '/Api/Speech/AddSale' }),
  kind: 'ledger',
  about: null,
  partner: preview.targetName,
  goods: preview.details.map(line => ({ id: line.goodsId, name: line.goodsName, count: line.quantity })),
  sum: totalOf(preview),
  finish,
})

/** The record form, and all that it asks of the host, the servers and the pickers. */
export function useRecordForm() {
  const draft = bookkeepingKeys.newIntelligentAccountingListAddData
  // The blank form goes first, so a draft that lacks a field gets its blank value.
  const [form, change] = useDraft(draft, left => resumed({ ...blankForm, ...left }, pickedRecords()))
  // A recording may arrive while a text is parsed.
  const [running, setRunning] = useState(0)
  useEffect(() => {
    showPicked()
    remindOfDoubt(matterOf(form.analysisData))
  }, [])

  /** Asks the speech service; undefined when that failed. */
  async function analyse<Data>(doing: string, action: string, data: object) {
    change(current => started(current, doing))
    // A count, not a flag: with two analyses under way it goes from 2 to 1 when the first ends,
    // and the form still counts as analysing.
    setRunning(count => count + 1)
    const request = { url: `/Api/Speech/${action}`, data: { id: form.analysisID, ...data }, isLong: true }
    const answer = await $http<Data, string | null>(request).catch(orElse(undefined))
    setRunning(count => count - 1)
    // Only a missing answer is logged here. One without data is returned, and recognised or parsed
    // logs it.
    if (!answer) change(failed)
    else if (!answer.data) toast('服务器错误')
    return answer
  }

  async function analysisAudio(url: string, fileType: number) {
    const answer = await analyse<string>('正在解析文件...', 'Speech', { url, hotWordList: '', fileType })
    if (answer) change(current => recognised(current, answer))
  }

  async function analysisText() {
    const text = form.areaValue
    if (!text.trim()) return toast('请输入分析文本或上传图片，录音')
    const answer = await analyse<LedgerPreview>('正在解析文本...', 'SpeechText', { text })
    if (answer) change(current => parsed(current, answer))
  }

  function voiceStart(audioSrc: string) {
    change(current => ({ ...current, audioSrc }))
    analysisAudio(audioSrc, RECORDING)
  }
  useHostCallback('onRecordingCallback', address => address && voiceStart(address))

  // Without a host the sample recording is analysed. With one, the address comes back through
  // onRecordingCallback.
  const clickVoice = () => (host() ? host()?.showRecordingDialog?.() : voiceStart(sampleRecordingUrl))

  async function takePhoto(file: File) {
    if (!accepts(file, notePhoto)) return
    const url = uploadAddress(await takePicture(file, notePhoto))
    change(current => ({ ...current, fileList: [{ url }] }))
    await analysisAudio(url, PHOTO)
  }

  function openPicker(toType: RecordForm['toType'], toChooseGoods?: LedgerPreviewLine) {
    if (toChooseGoods) goodsKeys.newIntelligentAccountingListGoods.set(form.analysisData.details)
    // An earlier choice must go first, or resumed would take it for the new one.
    forgetPicked()
    draft.set({ ...form, toType, toChooseGoods })
    open(pickers[toType])
  }

  async function write() {
    // An answer still to come would replace the preview and its id.
    if (running > 0) return toast('解析中，请等待解析完成')
    if (!passes(previewChecks, form.analysisData)) return
    const { data, msg } = await book({ ...matterOf(form.analysisData), data: ledgerBody(form), lostMsg: '系统错误' })
    if (!data) return toast(msg || lostMsg)
    success('写入台账成功')
    finish()
  }

  return { form, change, isAnalysing: running > 0, clickVoice, takePhoto, analysisText, openPicker, write }
}
