import { Button } from 'antd-mobile'
import { useSubmit } from '../submit'
import './ActionButtons.css'

export interface Action {
  text: string
  run(): unknown
}

/** What can be done to a record; one thing at a time. Deleting stands out in red. */
export function ActionButtons({ actions }: { actions: Action[] }) {
  const { submit } = useSubmit()
  return (
    <div className="action-buttons">
      {actions.map(({ text, run }) => (
        <Button
          key={text}
          {...(text === '删除' && { fill: 'outline', color: 'danger' })}
          onClick={() => void submit(async () => run())}
        >
          {text}
        </Button>
      ))}
    </div>
  )
}
