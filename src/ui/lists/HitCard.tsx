import { Button } from 'antd-mobile'
import type { ReactNode } from 'react'

/** What a search found for a form: a tap takes it. */
export function HitCard(props: { onChoose(): void; onDetails?(): void; children: ReactNode }) {
  const { onChoose, onDetails, children } = props
  return (
    <div className="card ends opens" onClick={onChoose}>
      <div>{children}</div>
      {onDetails && (
        <Button
          size="small"
          onClick={event => {
            event.stopPropagation()
            onDetails()
          }}
        >
          详情
        </Button>
      )}
    </div>
  )
}
