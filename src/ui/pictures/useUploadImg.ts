import { useState } from 'react'
import { uiKeys } from '../keys'

/** The pictures of the form on screen. They outlive a visit to another page, such as the signature. */
export function useUploadImg<Picture>() {
  const [pictures, setPictures] = useState(() => (uiKeys.uploadImg.get() ?? []) as Picture[])
  return {
    pictures,
    setPictures(next: Picture[]) {
      if (next.length > 0) uiKeys.uploadImg.set(next)
      else uiKeys.uploadImg.remove()
      setPictures(next)
    },
  }
}
