import { getStoreInfo } from '../../account/ownStore'
import { isShowFilingButton } from '../../staff/filing'
import { FramedPage } from '../../ui/FramedPage'

async function address() {
  const service = isShowFilingButton()
  if (!service) return undefined
  const { businessLicenseCode } = await getStoreInfo()
  return `${service.url}?code=${encodeURIComponent(businessLicenseCode ?? '')}&source=app&bgColor=24b940`
}

/** The service with which the store's region takes filings of internet business. */
export default () => <FramedPage title="互联网经营信息备案" address={address} />
