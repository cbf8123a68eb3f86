/*
 * Collects one picture for each kind of proof and sends them to the sale order whose id is in the
 * address. The project's config decides which proofs are compulsory, and an order kept from the
 * detail page supplies the pictures it already has. Saving and going back both end in the same
 * cleanup, which drops the kept sale and the config.
 */
import { useState } from 'react'
import { back, getUrlParam } from '../../core/navigation/address'
import { uploadAddress } from '../../core/servers/upload'
import { loading, success } from '../../core/tell'
import { FormPage } from '../../ui/forms/FormPage'
import { useForm } from '../../ui/forms/useForm'
import { PictureGroup } from '../../ui/pictures/PictureGroups'
import { PictureList } from '../../ui/pictures/PictureList'
import { forgetSale, subsidyKeys } from '../keys'
import { getNewest } from '../orders/newest'
import { type ProofPictures, picturesIn, proofs } from '../orders/proofs'
import { $subsidy } from '../server'

/**
 * The keys are cleared before the navigation, so the page returned to no longer finds them.
 */
function leave(steps: number) {
  forgetSale()
  subsidyKeys.projectConfig.remove()
  back(steps)
}

/** Takes the pictures that prove a sale: right after it, or later from its order. */
export default function ProofUpload() {
  const id = getUrlParam('id') ?? ''
  // Read once on mounting, so the demands stay the same on screen even after leaving has removed
  // the key.
  const [config] = useState(() => subsidyKeys.projectConfig.get() ?? {})
  const listed = subsidyKeys.subOrderDetail.get()
  // The kept order may be a different one from an earlier visit; without the id check its pictures
  // would be loaded into this order.
  const order = listed?.id === id ? listed : undefined
  const form = useForm(order ? { load: () => getNewest(order), fieldsOf: picturesIn } : picturesIn())

  /** The server replaces both. */
  async function save(pictures: ProofPictures) {
    const sent = $subsidy({ url: '/api/OrderSale/Update', data: { id, ...pictures } })
    // A failed request throws here, so neither the success message nor the cleanup runs and the
    // form stays.
    await loading(sent, { covered: true, text: '操作中...' })
    success('附件上传成功')
    leave(2)
  }

  // Each proof holds a single address: adding b to [a] keeps b, and removing the last picture
  // stores an empty string, which a demanded proof then fails. An empty config demands nothing.
  return (
    <FormPage
      title="上传附件"
      ok="提交"
      form={form}
      onBack={() => leave(getUrlParam('type') === 'retail' ? 2 : 1)}
      checks={proofs.map(({ field, name, demand }) => [
        (pictures: ProofPictures) => config[demand] && !pictures[field],
        `请上传${name}`,
      ])}
      save={save}
    >
      {(pictures, change) => (
        <div className="card narrow">
          {proofs.map(({ field, name, demand, intake }) => (
            <PictureGroup key={field} title={`${name}（${config[demand] ? '必传' : '选传'}，500kb 以内）`}>
              <PictureList
                intake={intake}
                // Room for a second one, which replaces the first.
                most={2}
                addressOf={uploadAddress}
                value={[pictures[field]].filter(Boolean)}
                onChange={addresses => change({ [field]: addresses[addresses.length - 1] ?? '' })}
              />
            </PictureGroup>
          ))}
        </div>
      )}
    </FormPage>
  )
}
