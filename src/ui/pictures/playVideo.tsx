import { alert } from '../../core/tell'

/** Plays a video over the page, at once. */
export const playVideo = (address: string) =>
  alert(
    <video src={address} controls autoPlay playsInline style={{ maxHeight: '55vh', width: '100%' }}>
      您的浏览器暂不支持播放视频
    </video>,
    '视频播放',
  )
