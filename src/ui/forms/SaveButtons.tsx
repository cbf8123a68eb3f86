import { Button } from 'antd-mobile'
import { useSubmit } from '../submit'

export type SaveButton = '保存' | '保存并新增'

interface Props {
  save(addsAnother: boolean): Promise<unknown>
  /** None stands out, but a tap still tells what is missing. */
  looksIdle?: boolean
  /** Where the two would do the same. */
  only?: SaveButton
}

/** The foot of a form that adds: save and leave, or save and go on with an empty one. */
export function SaveButtons({ save, looksIdle, only }: Props) {
  const { submit } = useSubmit()
  return (
    <div className="page-buttons">
      {only !== '保存' && (
        <Button color={only && !looksIdle ? 'primary' : 'default'} onClick={() => submit(() => save(true))}>
          保存并新增
        </Button>
      )}
      {only !== '保存并新增' && (
        <Button color={looksIdle ? 'default' : 'primary'} onClick={() => submit(() => save(false))}>
          保存
        </Button>
      )}
    </div>
  )
}
