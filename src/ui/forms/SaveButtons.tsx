import { Button } from 'antd-mobile'
import { useSubmit } from '../submit'

interface Props {
  save(addsAnother: boolean): Promise<unknown>
  /** Grey, but a tap still tells what is missing. */
  looksIdle?: boolean
  /** Without the plain "保存". */
  onlyAdds?: boolean
}

/** The foot of a form that adds: save and leave, or save and go on with an empty one. */
export function SaveButtons({ save, looksIdle, onlyAdds }: Props) {
  const { submit } = useSubmit()
  return (
    <div className="page-buttons" style={looksIdle ? { opacity: 0.55 } : undefined}>
      <Button color={onlyAdds ? 'primary' : 'default'} onClick={() => submit(() => save(true))}>
        保存并新增
      </Button>
      {!onlyAdds && (
        <Button color="primary" onClick={() => submit(() => save(false))}>
          保存
        </Button>
      )}
    </div>
  )
}
