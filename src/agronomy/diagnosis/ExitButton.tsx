/*
 * A button that leaves recognition: it removes every key in `recognitionKeys`, then opens the
 * index page.
 */
import { open } from '../../core/navigation/address'
import { TitleButton } from '../../ui/buttons'
import { recognitionKeys } from '../keys'

function exitRecognition() {
  for (const key of Object.values(recognitionKeys)) key.remove()
  open('index')
}

export const ExitButton = () => <TitleButton onClick={exitRecognition}>退出</TitleButton>
