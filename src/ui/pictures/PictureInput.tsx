import { forwardRef, type InputHTMLAttributes } from 'react'

interface Props extends Pick<InputHTMLAttributes<HTMLInputElement>, 'aria-label' | 'capture' | 'hidden'> {
  onPick(file: File): void
}

/** The device's chooser for one picture. A hidden one is opened by a `click()` on its ref. */
export const PictureInput = forwardRef<HTMLInputElement, Props>(({ onPick, ...input }, ref) => (
  <input
    ref={ref}
    type="file"
    accept="image/*"
    onChange={({ target }) => {
      const file = target.files?.[0]
      // Or the same picture could not be chosen again after a failure.
      target.value = ''
      if (file) onPick(file)
    }}
    {...input}
  />
))
