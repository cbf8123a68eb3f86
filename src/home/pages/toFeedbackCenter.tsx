/*
 * Frames the feedback centre at an address that is put together from settings and the awaited
 * platform key; going back replaces the page with `index`.
 */
import { replace } from '../../core/navigation/address'
import { getPlatformKey } from '../../core/servers/serverCalls'
import { FeedbackCenterPrjUrl, FeedbackCenterPrjUrlCode } from '../../core/settings'
import { FramedPage } from '../../ui/FramedPage'

export default () => <FramedPage title="反馈中心" address={feedbackAddress} onBack={() => replace('index')} />

const feedbackAddress = async () => `${FeedbackCenterPrjUrl}/${await getPlatformKey()}&&1&&${FeedbackCenterPrjUrlCode}`
