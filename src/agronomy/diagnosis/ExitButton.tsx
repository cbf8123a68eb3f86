import { Button } from 'antd-mobile'
import { open } from '../../core/address'
import { recognitionKeys } from '../keys'

function exitRecognition() {
  for (const key of Object.values(recognitionKeys)) key.remove()
  open('index')
}

export const ExitButton = () => (
  <Button size="small" fill="none" color="primary" onClick={exitRecognition}>
    退出
  </Button>
)
