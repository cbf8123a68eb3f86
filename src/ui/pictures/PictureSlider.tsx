import { Swiper } from 'antd-mobile'
import { enlarge } from './enlarge'
import './PictureSlider.css'

interface Props {
  pictures: { imageUrl: string }[]
  /** Hears the place of the picture that comes into sight. */
  onShow?(place: number): void
}

/** Pictures one at a time, round and round; a tap shows one large. Nothing without pictures. */
export function PictureSlider({ pictures, onShow }: Props) {
  if (pictures.length === 0) return null
  const images = pictures.map(picture => picture.imageUrl)
  return (
    <Swiper loop className="picture-slider" onIndexChange={onShow}>
      {images.map((address, index) => (
        <Swiper.Item key={address} onClick={() => enlarge(images, index)}>
          <img src={address} alt="" />
        </Swiper.Item>
      ))}
    </Swiper>
  )
}
