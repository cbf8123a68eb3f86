import { ImageViewer, Swiper } from 'antd-mobile'
import './PictureSlider.css'

/** Pictures one at a time, round and round; a tap shows one large. Nothing without pictures. */
export function PictureSlider({ pictures }: { pictures: { imageUrl: string }[] }) {
  if (pictures.length === 0) return null
  const images = pictures.map(picture => picture.imageUrl)
  return (
    <Swiper loop className="picture-slider">
      {images.map((address, index) => (
        <Swiper.Item key={address} onClick={() => ImageViewer.Multi.show({ images, defaultIndex: index })}>
          <img src={address} alt="" />
        </Swiper.Item>
      ))}
    </Swiper>
  )
}
