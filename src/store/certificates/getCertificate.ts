import { $record } from '../../core/servers/server'
import { lostMsg } from '../../core/tell'
import { certificateOf, type TrainProveRecord } from './certificate'

export async function getCertificate(id: string) {
  const url = `/Api/StoreTrainProve/GetStoreTrainProveById?id=${encodeURIComponent(id)}`
  return certificateOf(await $record<TrainProveRecord>({ url, lostMsg }))
}
