/*
 * Shows one certificate without letting it be changed. The record goes through `certificateOf`, as
 * it does for editing, so both pages read it alike; until there is an answer, `MissingRecord`
 * stands in its place.
 */
import { getUrlParam } from '../../core/navigation/address'
import { Details } from '../../ui/Details'
import { MissingRecord } from '../../ui/MissingRecord'
import { Page } from '../../ui/Page'
import { PictureSlider } from '../../ui/pictures/PictureSlider'
import { useAnswer } from '../../ui/useAnswer'
import { certificateLabels, certificateOf, certificateTexts } from '../certificates/certificate'
import { getCertificate } from '../certificates/getCertificate'

export default function CertificateDetail() {
  // An address without an id asks for an empty one. Texts that come back empty are shown as 无
  // below.
  const record = useAnswer(async () => certificateOf(await getCertificate(getUrlParam('id') ?? '')))
  const certificate = record.answer
  return (
    <Page title="培训证明详情">
      {certificate ? (
        <>
          <PictureSlider pictures={certificate.pictures} />
          <Details
            lines={[
              ...certificateTexts.map((name): [string, string] => [certificateLabels[name], certificate[name] || '无']),
              ['发证日期', certificate.issueDate || '无'],
            ]}
          />
        </>
      ) : (
        <MissingRecord loading={record} />
      )}
    </Page>
  )
}
