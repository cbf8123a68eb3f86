import { ClockCircleOutline, EyeOutline } from 'antd-mobile-icons'

export interface BylineProps {
  time?: string | null
  readings?: number | null
}

/** When a text was written or ends, and how often it was read. */
export const Byline = ({ time, readings }: BylineProps) => (
  <div className="byline soft">
    <span>
      {time && <ClockCircleOutline />} {time}
    </span>
    <span title="阅读次数">
      <EyeOutline /> {readings ?? 0}
    </span>
  </div>
)
