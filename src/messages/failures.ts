import { $http, type Request, RequestFailure } from '../core/servers/server'
import { toast } from '../core/tell'

export const MESSAGES_LOST = '用户消息获取失败，请稍后重试'
export const SENDING_LOST = '消息发送失败'
export const LOADING_LOST = '数据加载失败，请稍后重试'

/** As `$http`, for a page that tells of a refusal in its own words. */
export const refusedAs =
  (refusal: string) =>
  <Data>(request: Request) =>
    $http<Data>({ ...request, showMsg: false }).catch(failure => {
      if (failure instanceof RequestFailure) toast(failure.answer ? refusal : LOADING_LOST)
      throw failure
    })
