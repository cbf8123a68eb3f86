import { Button } from 'antd-mobile'
import { useSubmit } from './submit'

/** The foot of a form that adds: save and leave, or save and go on with an empty one. */
export function SaveButtons({ save }: { save(addsAnother: boolean): Promise<unknown> }) {
  const { submit } = useSubmit()
  return (
    <div className="page-buttons">
      <Button onClick={() => submit(() => save(true))}>保存并新增</Button>
      <Button color="primary" onClick={() => submit(() => save(false))}>
        保存
      </Button>
    </div>
  )
}
