/*
 * Loads one training certificate by its id, escaped so that it stays a single query value.
 */
import { $record } from '../../core/servers/server'
import { lostMsg } from '../../core/tell'
import type { TrainProveRecord } from './certificate'

export const getCertificate = (id: string) =>
  $record<TrainProveRecord>({
    url: `/Api/StoreTrainProve/GetStoreTrainProveById?id=${encodeURIComponent(id)}`,
    lostMsg,
  })
