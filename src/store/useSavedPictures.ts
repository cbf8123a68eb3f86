import { useEffect } from 'react'
import { visitSignal } from '../core/navigation/visit'
import { uiKeys } from '../ui/keys'
import type { TypedPicture } from '../ui/pictures/PictureGroups'

/** Keeps a copy of a form's pictures in their key. However the page is left, the next form does not find them. */
export function useSavedPictures(pictures: TypedPicture[] | undefined) {
  useEffect(() => {
    if (pictures?.length) uiKeys.uploadImg.set(pictures)
    else uiKeys.uploadImg.remove()
  }, [pictures])
  useEffect(() => visitSignal().addEventListener('abort', uiKeys.uploadImg.remove), [])
}
