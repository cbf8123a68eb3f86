import { Button } from 'antd-mobile'
import { useEffect, useState } from 'react'
import { useSubmit } from '../submit'

interface Props {
  /** Has the code sent; the countdown starts when it succeeds. */
  send(): Promise<unknown>
  disabled?: boolean
  /** When the last code was sent, by `Date.now()`, for a button that is drawn anew during its rest. */
  sentAt?: number
  /** Seconds. */
  rest?: number
  /** What it says with so many seconds of rest left; none when it is ready. */
  label?(seconds: number): string
}

const usualLabel = (seconds: number) => (seconds > 0 ? `${seconds}秒后点击` : '获取验证码')

/** The button beside a field for an SMS code. After a code was sent it rests for about a minute. */
export function SmsCodeButton({ send, disabled, sentAt = 0, rest = 59, label = usualLabel }: Props) {
  const { submit, pending } = useSubmit()
  const [seconds, setSeconds] = useState(() => rest - Math.floor((Date.now() - sentAt) / 1000))
  const resting = seconds > 0
  useEffect(() => {
    if (!resting) return
    const clock = setInterval(() => setSeconds(left => left - 1), 1000)
    return () => clearInterval(clock)
  }, [resting])

  const ask = () =>
    submit(async () => {
      await send()
      setSeconds(rest)
    })
  return (
    <Button
      size="small"
      color="primary"
      fill="none"
      type="button"
      disabled={disabled || resting}
      loading={pending}
      onClick={ask}
    >
      {label(seconds)}
    </Button>
  )
}
