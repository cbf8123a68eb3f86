/*
 * Shows the attachments of a recycling order as tiles and opens each by its kind. A change goes
 * into the picture state first and from there, once there is an order, to the server. The kind is
 * judged by the ending of the address alone, and it decides both what the tile shows and what a
 * tap does.
 */
import { ImageViewer } from 'antd-mobile'
import { cloneElement } from 'react'
import { host } from '../core/host'
import { $http } from '../core/server'
import { alert, lostMsg } from '../core/tell'
import { attachments } from '../ui/pictures/intake'
import { PictureList } from '../ui/pictures/PictureList'
import { useUploadImg } from '../ui/pictures/useUploadImg'
import { recyclingKeys } from './keys'
import { ADD_ORDER_IMAGES, orderImages } from './orderImages'

/**
 * Up to five attachments of a recycling order, kept in `uploadImg`. For an order that exists already
 * (`orderId`) every change is saved at once, the signature with it.
 */
export function Attachments({ orderId }: { orderId?: string }) {
  const { pictures, setPictures } = useUploadImg<string>()
  function change(addresses: string[]) {
    setPictures(addresses)
    if (!orderId) return
    // Hands over the whole list, not just what changed, and reads the signature anew at each
    // change.
    const data = { orderId, imgList: orderImages(addresses, recyclingKeys.imgPng.get()) }
    $http({ url: ADD_ORDER_IMAGES, data, lostMsg })
  }
  return (
    <PictureList
      accept=""
      intake={attachments}
      value={pictures}
      onChange={change}
      preview={false}
      renderItem={(tile, { url }) => cloneElement(tile, { url: thumbnail(url), onClick: () => show(url) })}
    />
  )
}

/**
 * The ending must close the address, in either case: `a.JPG` is a picture, while `a.jpg?x=1`
 * counts as a file, as does an address without an ending.
 */
const kindOf = (address: string) => {
  if (/\.(jpe?g|png|gif|bmp|webp)$/i.test(address)) return 'picture'
  return /\.(mp4|webm|mov|3gp|m4v)$/i.test(address) ? 'video' : 'file'
}

function thumbnail(address: string): string {
  const kind = kindOf(address)
  if (kind === 'picture') return address
  const sign = kind === 'video' ? '<path d="M34 26l32 22-32 22z"/>' : '<path d="M30 18h26l14 14v46H30zM54 18v16h16"/>'
  // Encoded as a whole because the colours contain "#", which would otherwise cut the data address
  // short.
  return `data:image/svg+xml,${encodeURIComponent(
    `<svg xmlns="http://www.w3.org/2000/svg" viewBox="0 0 96 96" fill="none" stroke="#66706a" stroke-width="4" stroke-linejoin="round"><rect width="96" height="96" fill="#eef1ed" stroke="none"/>${sign}</svg>`,
  )}`
}

/**
 * Pictures and videos open within the page; any other file needs the host's browser, and without
 * that a tap does nothing.
 */
function show(address: string) {
  const kind = kindOf(address)
  if (kind === 'picture') ImageViewer.show({ image: address })
  else if (kind === 'video') {
    alert(<video src={address} controls autoPlay style={{ width: '100%' }} />, '视频播放')
  } else host()?.openBrowser?.(address)
}
