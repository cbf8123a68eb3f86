import { useEffect, useRef, useState } from 'react'
import { hasPosition, type Position } from '../core/regions/geocoder'
import { mapAttribution } from '../core/settings'
import './PlaceMap.css'

interface Props {
  position: Position
  /** Said at the place. */
  text?: string | null
  zoom: number
}

/** A place on the map, under its caption; nothing while there is no position. */
export const PlaceMap = (props: Props) =>
  hasPosition(props.position) ? (
    <figure className="place-map">
      <figcaption className="soft">
        地图标注 <small>当地图上出现蓝色圆点时为成功定位坐标!</small>
      </figcaption>
      <MapBox {...props} text={props.text ?? ''} />
      <cite className="soft">{mapAttribution}</cite>
    </figure>
  ) : null

/** The land around a position, as high as the page, with nothing marked. */
export const AreaMap = (props: Omit<Props, 'text'>) => (
  <figure className="place-map area">
    <MapBox {...props} />
    <cite className="soft">{mapAttribution}</cite>
  </figure>
)

function MapBox({ position: { longitude, latitude }, text, zoom }: Props & { text?: string }) {
  const box = useRef<HTMLDivElement>(null)
  const [drawing, setDrawing] = useState<typeof import('./drawMap') | 'lost'>()
  useEffect(() => {
    import('./drawMap').then(setDrawing, () => setDrawing('lost'))
  }, [])
  useEffect(() => {
    if (typeof drawing !== 'object') return
    return drawing.drawMap(box.current!, [Number(latitude), Number(longitude)], zoom, text)
  }, [drawing, longitude, latitude, text, zoom])
  return <div ref={box}>{drawing === 'lost' && <p className="soft">地图加载失败</p>}</div>
}
