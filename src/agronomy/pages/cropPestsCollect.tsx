import { getPlatformKey } from '../../core/servers/serverCalls'
import { CropPestPrjUrl, CropPestPrjUrlCode } from '../../core/settings'
import { FramedPage } from '../../ui/FramedPage'

export default () => <FramedPage title="病虫害图谱征集" address={collectionAddress} />

const collectionAddress = async () =>
  `${CropPestPrjUrl}/login?key=${encodeURIComponent(await getPlatformKey())}&platInfoKey=${CropPestPrjUrlCode}`
