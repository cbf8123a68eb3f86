import { useState } from 'react'
import { session } from '../../core/keys'

/** The pictures of the form on screen. They outlive a visit to another page, such as the signature. */
export function useUploadImg<Picture>() {
  const [pictures, setPictures] = useState(() => (session.uploadImg.get() ?? []) as Picture[])
  return {
    pictures,
    setPictures(next: Picture[]) {
      if (next.length > 0) session.uploadImg.set(next)
      else session.uploadImg.remove()
      setPictures(next)
    },
  }
}
