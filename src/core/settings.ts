/**
 * Every setting of the system, in one place.
 *
 * A build takes the value of `name` from the environment variable `SHOP_name`; without it the
 * default stands, and the defaults reach the demo world. Texts are taken as they are, flags are
 * "true" or "false".
 */
const environment = import.meta.env as Record<string, string | undefined>

const text = (name: string, fallback: string) => environment[`SHOP_${name}`] ?? fallback
const flag = (name: string, fallback: boolean) => text(name, String(fallback)) === 'true'

/** The regional edition. */
export const isProjectVk = flag('isProjectVk', false)
/** The code of its province: it takes no licence of another one. */
export const projectProvince = text('projectProvince', '86-33')
/** The pages run inside the native host, whose bridge they may call. */
export const useLocal = flag('useLocal', true)
/** A page that breaks shows the error itself, for developers. */
export const vDebug = flag('vDebug', false)
/** Development build: a site that has a development address is opened there. */
const isDev = flag('isDev', false)
/** Branding of the edition; "plProject" is the ledger edition. */
export const projectUrl = text('projectUrl', '')

/** The product's display name used in texts. */
export const AppName = isProjectVk ? 'Veskar农药进销存系统' : 'Nubrel'

/** The ERP server: every business call is posted to it. */
export const baseRequestUrl = text('baseRequestUrl', '/demo/erp')
/** The subsidy server, with a token of its own. */
export const BaseApiUrlBySubsidy = text('BaseApiUrlBySubsidy', '/demo/subsidy')
/** The file of the regions by which the subsidy server knows farmers: nodes of `label`, `value` and `children`. */
export const regionTreeUrl = text('regionTreeUrl', '/demo/regionTree')
/** The query service for registered pesticides, enterprises and pests. */
export const BaseApiByQuery = text('BaseApiByQuery', '/demo/dispsearch')
/** The crop-pest goods service. */
export const BaseApiByYc = text('BaseApiByYc', '/demo/product')
/** Public base address of the query service's pest pictures. */
export const pestPictureUrl = text('pestPictureUrl', '/demo/plants')
/** The business-analysis service. It is sent the session token. */
export const analysisUrl = text('analysisUrl', '/demo/analysis')
/** The web ERP site, whose ledger report is shown in a frame. */
export const webErpUrl = text(isDev ? 'webErpDevUrl' : 'webErpUrl', '/demo/partners')
/** Takes the push token of the device. */
export const CrmUrl = text('CrmUrl', '/demo/crm')
/** Tells whether a newer version is out. */
export const versionUrl = text('versionUrl', '/demo/versions')
/** Takes usage events. */
export const usageUrl = text('usageUrl', '/demo/usage')
/** Holds the user agreement and the privacy policy. */
export const agreementUrl = text('agreementUrl', '/demo/agreements')
/** Holds the pages on which a buyer sees a sale that was shared with him. */
export const saleDocShareBaseUrl = text('saleDocShareBaseUrl', '/demo/partners')
/** Holds the public page of each trade notice. */
export const noticeShareUrl = text(isDev ? 'noticeShareDevUrl' : 'noticeShareUrl', '/demo/partners')
/** The national site on which a website's filing is looked up. */
export const filingLookupUrl = text('filingLookupUrl', 'https://filing.example.com')
/** The regions with a service for internet-business filing: "code=address", separated by commas. */
export const filingConfig = text('filingConfig', '86-33=/demo/partners/filing')
  .split(',')
  .filter(Boolean)
  .map(entry => ({ code: entry.split('=')[0], url: entry.slice(entry.indexOf('=') + 1) }))
/** Public base address of stored pictures and files; an object's address is this and its name. */
export const ImgApiUrl = text('ImgApiUrl', '/demo/bucket/')
/** An object storage other than the public one, such as the demo world's; empty for the region's own. */
export const storageEndpoint = text('storageEndpoint', '/')
/** The map service: a tile, and the position of the address "{text}". In both "{key}" stands for its key. */
export const mapTileUrl = text('mapTileUrl', '/demo/map/tiles/{z}/{x}/{y}?key={key}')
export const geocoderUrl = text('geocoderUrl', '/demo/map/geocoder?text={text}&key={key}')
export const mapKey = text('mapKey', 'demo-map')
/** The credit that the tiles' provider asks for, as plain text. */
export const mapAttribution = text('mapAttribution', '演示地图')

/** Home banners and splash adverts. */
export const adUrl = text('adUrl', '/demo/adverts')
/** A JSON file of switches for all devices. */
export const appConfigUrl = text('appConfigUrl', '/demo/configuration/app.json')
/** The installer that is offered where an advert's app does not open. */
export const appDownloadUrl = text('appDownloadUrl', '/demo/partners/installer')
/** The page on which farmers get their app; a collection's receipt leads there. */
export const farmerAppUrl = text('farmerAppUrl', 'https://farmers.example.com/download')
/** The site behind "智能助手". */
export const assistantUrl = text('assistantUrl', '/demo/partners/assistant')
/** Partner sites that are shown in a frame, and the codes by which they know this platform. */
export const integralMallUrl = text('integralMallUrl', '/demo/partners/mall')
export const MyWalletPrjUrl = text('MyWalletPrjUrl', '/demo/partners/wallet')
export const MyWalletPrjUrlCode = 'P_ERP_API'
export const FeedbackCenterPrjUrl = text('FeedbackCenterPrjUrl', '/demo/partners/correspondence')
export const FeedbackCenterPrjUrlCode = 'P_ERP_APP'
export const CropPestPrjUrl = text('CropPestPrjUrl', '/demo/partners/pests')
export const CropPestPrjUrlCode = 'erpApp'
/** The outside service that composes the micro-shop's posters. */
export const pictureServiceUrl = text('pictureServiceUrl', '/demo/pictures')
/** The pictures on a micro-shop's poster and on its WeChat card, and of a store without a photo in a chat. */
export const storePosterUrl = text('storePosterUrl', '/demo/papers/农资微店')
export const storeCardUrl = text('storeCardUrl', '/demo/papers/农资微店')
export const defaultAvatarUrl = text('defaultAvatarUrl', '/demo/papers/门店')
/** What the bookkeeping form analyses in place of a recording where there is no recorder. */
export const sampleRecordingUrl = text('sampleRecordingUrl', '/demo/recordings/erp/recording/audio/sample.mp3')
/** Bookkeeping by photo: two examples of a good photo, separated by a comma, and a request at work and done. */
export const samplePhotoUrls = text('samplePhotoUrls', '/demo/papers/销售单据,/demo/papers/进货单据').split(',')
export const photosPendingUrl = text('photosPendingUrl', '/demo/papers/正在处理')
export const photosBookedUrl = text('photosBookedUrl', '/demo/papers/已记账')
/** With it every goods of a micro-shop is saved as paid on delivery, and never online. */
export const isPeripheryStoreOnlinePay = flag('isPeripheryStoreOnlinePay', false)
/** For an older ERP server, which lists returned packaging by its controller `Recovery`. */
export const hasOlderRecoveryList = flag('hasOlderRecoveryList', false)

/** The WeChat mini-programs: one app id, and the original ids of the mall and of the lessons. */
export const mallAppId = text('mallAppId', 'demo-mall')
export const mallOriginalId = text('mallOriginalId', 'demo-mall-original')
export const learningOriginalId = text('learningOriginalId', 'demo-learning-original')
/** How the payment service knows this client: its download page, and the regional edition's WeChat app. */
export const downloadPageUrl = text('downloadPageUrl', 'https://download.example.com')
export const weChatAppId = text('weChatAppId', 'demo-wechat')

/** Top menu entries that are never offered as shortcuts on the home page. */
export const menuNotShow = ['R_ERP_1015', 'R_ERP_1013', 'R_ERP_1021', 'R_ERP_1016']
/** Whether the home page offers text messages on sales after a sign-in by hand, and in which words. */
export const showSMSNotificationAuthorization = flag('showSMSNotificationAuthorization', false)
export const SMSNotificationAuthorizationText = text(
  'SMSNotificationAuthorizationText',
  '销售开单现已支持发送短信功能，是否授权开通?',
)

/** Seconds after which a request counts as lost, and the same for uploads and other long calls. */
export const requestSeconds = Number(text('requestSeconds', '30'))
export const longRequestSeconds = Number(text('longRequestSeconds', '180'))

/** Tells servers which client calls. */
export const clientToken = text('clientToken', 'demo-client')
/** Key of the AES cipher that usage events travel under: 16 characters. */
export const usageKey = text('usageKey', 'demo-usage-key-1')
/** The SMS request code: "{piece}" stands for what the server sends for a phone number. */
export const phoneCodeTemplate = text('phoneCodeTemplate', 'demo-{piece}')
/** Dialled for questions about the service. */
export const serviceHotline = text('serviceHotline', '400-000-0000')
/** The password that the server gives a clerk who is reset; the question before a reset names it. */
export const initialClerkPassword = text('initialClerkPassword', '580314627')
/** Sent to the push-token service in its own header. */
export const EopToken = text('EopToken', 'demo-eop')

/** The client's source type, sent with requests for an SMS code. */
export const erpSourceType = 1
/** The unit of a delivery note's weights. */
export const uploadUnit = 'kg'
/** Pictures must stay below this many megabytes. */
export const constantsImgSize = 10
/** Feedback, prescription and pest pictures must stay below this many megabytes. */
export const constantsImgSizeForbtk = 20
/** How many days back a document may be dated, and how many for the regions and stores that may go further. */
export const subtractDay = 30
export const subtractDayMax = 730
/** Regions whose stores may go further back; a store belongs when its region code contains one of these. */
export const reginList: string[] = []
/** Regions in which some pesticides may be sold by designated stores only. */
export const fixedPointRegions: string[] = text('fixedPointRegions', '').split(',').filter(Boolean)
/** The one county whose stores may bind members and suppliers to registered stores. */
export const bindStoreRegionCode = text('bindStoreRegionCode', '86-321183')
/** The largest content of one smallest package, by unit; other units have no limit. */
export const maxSpecs = [
  { type: '克', max: 2000 },
  { type: '千克', max: 200 },
  { type: '毫升', max: 2000 },
  { type: '升', max: 200 },
]
