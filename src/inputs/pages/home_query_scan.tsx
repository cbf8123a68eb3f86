/*
 * Judges the text of a scanned label and shows the verdict. The text comes from the address,
 * `parsePesticideCode` takes a registration number from it, and the query service is asked for
 * that number. Text, label and answer together choose the verdict, while a record found also
 * changes the buttons at the foot and adds a card about the product. A new scan opens the page
 * again with its own `code`.
 */
import { Button } from 'antd-mobile'
import { CheckCircleFill, CloseCircleFill, QuestionCircleFill } from 'antd-mobile-icons'
import { Facts } from '../../agronomy/Chapter'
import { host, useHostCallback } from '../../core/host/host'
import { getUrlParam, open } from '../../core/navigation/address'
import { addressKind } from '../../core/navigation/addressKind'
import { openAddress } from '../../core/navigation/openAddress'
import { $query, ifRefused } from '../../core/servers/server'
import { toast } from '../../core/tell'
import { Page } from '../../ui/Page'
import { useAnswer } from '../../ui/useAnswer'
import { querying, report } from '../queryService'
import { Link, Reading } from '../Reading'
import type { PesticideRegistration } from '../records'
import { parsePesticideCode } from '../registration/label'

const tries = ['① 重新扫描正确的农药二维码', '② 点击“查农资”，输入关键字进行搜索查询']

/**
 * `noCode` is for a text without 32 digits in a row, `unknown` for a number without a record,
 * `verified` for one with a record. Without `advice` the second card is left out.
 */
const verdicts = {
  noCode: {
    sign: <QuestionCircleFill color="var(--ink-faint)" />,
    title: '未查询到数据',
    text: '请确保扫描农药的二维码',
    advice: ['扫码失败，您可尝试：', ...tries],
  },
  unknown: {
    sign: <CloseCircleFill color="var(--alarm)" />,
    title: '识别失败',
    text: '该产品单元识别码不符合规定',
    advice: [
      '不合规原因可能如下：',
      '① 该产品单元的二维码不是有效的溯源链接',
      '② 该产品单元识别代码不是有效的32位码',
      '您可尝试：',
      ...tries,
    ],
  },
  verified: {
    sign: <CheckCircleFill color="var(--accent)" />,
    title: '验证成功',
    text: '该产品单元识别码符合规定',
    advice: undefined,
  },
}

/** Null for a number that the service does not confirm. A lost request fails: it says nothing against the label. */
const lookUp = (RegistrationNo: string) =>
  querying($query<PesticideRegistration>({ url: '/search_by_RegistrationNo', data: { RegistrationNo } }))
    .then(({ data }) => data)
    .catch(ifRefused(null))

/**
 * A label can be verified though its text is no address, since the 32 digits are found anywhere in
 * it. So the kind is checked before anything is opened.
 */
function openLabelSite(scanned: string) {
  if (addressKind(scanned.trim()) === 'site') openAddress(scanned)
  else toast('二维码的内容不是网址，无法打开')
}

function toDetail({ Id, RegisterNumber }: PesticideRegistration) {
  // `report` reads the current page when it is called, so it comes before `open` leaves that page.
  report('e_btn_details_product', { CertificateNumber: RegisterNumber })
  open('home_query_detail', { id: Id, searchType: 'pesticide' })
}

function toPesticides() {
  report('e_btn_query_agrisupplies')
  // `type` is a position in `searches`, where 0 is the pesticides.
  open('home_query_list', { type: 0 })
}

/** Whether the code on a pesticide's label complies, and whose it is. */
export default function LabelScan() {
  const scanned = getUrlParam('code') ?? ''
  const label = parsePesticideCode(scanned)
  // Without a label this resolves to undefined and nothing is asked. A code that starts with
  // 1081001 is looked up as PD20081001.
  const { answer: pesticide, phase } = useAnswer(async () => label && lookUp(label.number))
  useHostCallback('homeScanCallback', code => code && open('home_query_scan', { code }))
  // Before the answer is in, `pesticide` is undefined for a good label too; without the check of
  // `phase` it would read as `unknown`. Once loaded, 'abc' gives `noCode`, and 32 digits give
  // `unknown` or `verified`.
  const verdict =
    scanned && phase === 'loaded' ? verdicts[pesticide ? 'verified' : label ? 'unknown' : 'noCode'] : undefined

  return (
    <Page
      title="查农药"
      foot={
        <div className="page-buttons">
          {pesticide ? (
            <>
              <Button onClick={() => openLabelSite(scanned)}>产品二维码信息</Button>
              <Button color="primary" onClick={() => toDetail(pesticide)}>
                产品信息
              </Button>
            </>
          ) : (
            <>
              <Button onClick={() => host()?.homeScan?.()}>重新扫码</Button>
              <Button color="primary" onClick={toPesticides}>
                查农资
              </Button>
            </>
          )}
        </div>
      }
    >
      <Reading>
        <div className="card scan-verdict">
          {verdict && (
            <>
              {verdict.sign}
              <h2>{verdict.title}</h2>
              <p>{verdict.text}</p>
            </>
          )}
          <p className="soft number">{label?.code32 ?? '--'}</p>
          <Link onClick={() => open('home_query_rule')}>{'识别规则>'}</Link>
        </div>
        {verdict?.advice && <div className="card chapter">{verdict.advice.join('\n')}</div>}
        {pesticide && <Product pesticide={pesticide} />}
      </Reading>
    </Page>
  )
}

/**
 * Drawn only when a record was found, though its fields may still be null. The total content
 * stands as the service spells it, without the `totalContentText` of the label view.
 */
function Product({ pesticide }: { pesticide: PesticideRegistration }) {
  function toMaker() {
    report('e_btn_details_manufacturer', { ManufacturerName: pesticide.Enterprise })
    open('home_query_enterprise', { enterpriseId: pesticide.EnterpriseId })
  }
  const maker = <Link onClick={toMaker}>{pesticide.Enterprise}</Link>
  return (
    <div className="card">
      <Facts
        empty="--"
        facts={[
          ['登记证号', pesticide.RegisterNumber],
          ['农药名称', pesticide.RegisterName],
          ['生产厂家', maker],
          ['剂型', pesticide.DosageForm],
          ['农药类型', pesticide.Category],
          ['总含量', pesticide.TotalContent],
        ]}
      />
    </div>
  )
}
