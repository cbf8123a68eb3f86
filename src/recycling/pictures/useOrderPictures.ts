/**
 * An order's pictures lie under `uploadImg` and `imgPng`, where the signature page finds and leaves them. They
 * belong to one owner at a time: a form, a point's batch, or a stored order by its id.
 */
import { useState } from 'react'
import { uiKeys } from '../../ui/keys'
import { recyclingKeys } from '../keys'
import type { OrderPictures } from './orderImages'

/** Undefined while they are another's. */
export function keptPictures(owner: string | null): OrderPictures | undefined {
  if (recyclingKeys.picturesOf.get() !== owner) return undefined
  return { attachments: (uiKeys.uploadImg.get() ?? []) as string[], signature: recyclingKeys.imgPng.get() }
}

export function forgetPictures() {
  for (const key of [uiKeys.uploadImg, recyclingKeys.imgPng, recyclingKeys.picturesOf]) key.remove()
}

function keep(owner: string, pictures: OrderPictures) {
  forgetPictures()
  recyclingKeys.picturesOf.set(owner)
  if (pictures.attachments.length > 0) uiKeys.uploadImg.set(pictures.attachments)
  if (pictures.signature) recyclingKeys.imgPng.set(pictures.signature)
  return pictures
}

/** The pictures on screen. They begin as the owner has left them, and another's are dropped. */
export function useOrderPictures(owner: string) {
  const [pictures, setPictures] = useState(() => keep(owner, keptPictures(owner) ?? { attachments: [] }))
  return [pictures, (changed: OrderPictures) => setPictures(keep(owner, changed))] as const
}
