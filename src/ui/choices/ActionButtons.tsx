import { Button } from 'antd-mobile'
import { destroys, destructive } from '../buttons'
import { useSubmit } from '../submit'
import './ActionButtons.css'

export interface Action {
  text: string
  run(): unknown
}

/** What can be done to a record; one thing at a time. What destroys stands out in red. */
export function ActionButtons({ actions }: { actions: Action[] }) {
  const { submit } = useSubmit()
  return (
    <div className="action-buttons">
      {actions.map(({ text, run }) => (
        <Button key={text} {...(destroys(text) && destructive)} onClick={() => void submit(async () => run())}>
          {text}
        </Button>
      ))}
    </div>
  )
}
