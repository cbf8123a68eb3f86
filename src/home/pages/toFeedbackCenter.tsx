import { open } from '../../core/address'
import { getPlatformKey } from '../../core/serverCalls'
import { FeedbackCenterPrjUrl, FeedbackCenterPrjUrlCode } from '../../core/settings'
import { FramedPage } from '../../ui/FramedPage'

export default () => <FramedPage title="反馈中心" address={feedbackAddress} onBack={() => open('index')} />

const feedbackAddress = async () => `${FeedbackCenterPrjUrl}/${await getPlatformKey()}&&1&&${FeedbackCenterPrjUrlCode}`
