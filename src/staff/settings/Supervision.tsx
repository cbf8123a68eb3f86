/*
 * Sends two requests when first drawn and shows what the first one found. Nothing is drawn until
 * there is a result, and a loss of either request puts a fixed text in its place.
 */
import { useEffect, useState } from 'react'
import { $http, RequestFailure } from '../../core/servers/server'

type Finding = { label?: string | null; value?: string | null }

const quietly = { loading: true, showMsg: false, keepsToken: true }

/** Whether the regulator has the store under supervision. Asking makes the server assess it anew. */
export function Supervision() {
  const [findings, setFindings] = useState<Finding[]>()
  const [isLost, setLost] = useState(false)

  useEffect(() => {
    function noteLoss(reason: unknown) {
      // Other errors are thrown on, so they are not mistaken for a lost request.
      if (!(reason instanceof RequestFailure)) throw reason
      if (!reason.answer) setLost(true)
    }
    $http<Finding[]>({ url: '/Api/RiskAssessment/Add', ...quietly }).then(
      ({ data }) => setFindings(data ?? []),
      noteLoss,
    )
    $http({ url: '/Api/Store/GetStoreAccountRecordIsQualified', ...quietly }).catch(noteLoss)
  }, [])

  if (isLost) return <>未获取到监管信息</>
  if (!findings) return null
  // If several findings carry this label, the last one counts.
  const status = findings.filter(({ label }) => label === 'isRegulatory').pop()
  return <span className={status ? 'alarm' : 'good'}>{status ? status.value : '已纳入监管'}</span>
}
