/*
 * Makes a poster for the own shop or one of its goods and saves it to the phone's gallery. The
 * address parameter type decides which of the two it is, and the store record must have come
 * before a poster can be generated. The chosen validity goes into a share code, that into a
 * scannable code, and that into the picture. The picture is held in state, where it feeds both the
 * preview and the save button.
 */
import { Button } from 'antd-mobile'
import { useState } from 'react'
import { getStoreInfo } from '../../account/ownStore'
import { host } from '../../core/host/host'
import { getUrlParam, replace } from '../../core/navigation/address'
import { $record, postToPictureService } from '../../core/servers/server'
import { publicAddress } from '../../core/servers/upload'
import { passes, toast } from '../../core/tell'
import { words } from '../../core/values/words'
import { ChoiceButtons } from '../../ui/choices/ChoiceButtons'
import { asOptions } from '../../ui/choices/options'
import { pickTime } from '../../ui/choices/pickTime'
import { ChoiceField } from '../../ui/forms/Field'
import { MissingRecord } from '../../ui/MissingRecord'
import { Page } from '../../ui/Page'
import type { Intake } from '../../ui/pictures/intake'
import { takePicture } from '../../ui/pictures/takePicture'
import { useSubmit } from '../../ui/submit'
import { useAnswer } from '../../ui/useAnswer'
import { nearbyKeys } from '../keys'
import { dataURLtoFile, forGood, posterRequest, validityChecks } from '../microShop/poster'
import { getShareCode } from '../microShop/share'

/**
 * Both the button's label and the value that onChange compares, so the two must stay the same
 * text.
 */
const FOR_GOOD = '长期有效'
const posterIntake: Intake = {
  folder: 'erp/waste/file/',
  // No poster is refused: the picture is generated here, not chosen by the user.
  refusal: () => undefined,
  lostMsg: '海报保存失败，请稍后重试',
}

/** The host saves only what has a public address. */
async function saveImgByPhoto(poster: string) {
  // Checked before the upload, so that nothing is uploaded where the gallery cannot be reached.
  const bridge = host()
  if (!bridge?.saveImageToGallery) return toast('请在手机应用中打开')
  // Works from the inside out: the data URL becomes a file, takePicture uploads it, and the host
  // gets the public address of the result.
  bridge.saveImageToGallery(publicAddress(await takePicture(dataURLtoFile(poster, 'test.png'), posterIntake)))
}

/** A poster of the own shop, or of one of its goods, with the code that leads there. */
export default function SharePoster() {
  const isOfGoods = getUrlParam('type') === 'goods'
  // Read for a goods poster only, so that goods left over from an earlier visit do not end up on
  // the shop's poster.
  const goods = isOfGoods ? nearbyKeys.shareData.get() : undefined
  const { answer: store, ...loading } = useAnswer(getStoreInfo)
  const [validity, setValidity] = useState(forGood)
  const [poster, setPoster] = useState('')
  const { submit } = useSubmit()

  /** The code on a poster holds for the time that it was made with. */
  function changeValidity(edited: Partial<typeof validity>) {
    setValidity({ ...validity, ...edited })
    // Emptying it hides the old picture and disables saving until a new one is generated.
    setPoster('')
  }

  // Three requests in a fixed order, since each needs the result of the one before: the share
  // code, the code image, the finished poster. An invalid period stops it before the first.
  async function generatePoster() {
    if (!passes(validityChecks, validity)) return
    // A goods is shared by its baseGoodsId, the shop by the store's id.
    const id = (isOfGoods ? goods?.baseGoodsId : store?.id) ?? ''
    const shareCode = await getShareCode(isOfGoods ? 'goods' : 'store', id, validity)
    const code = await $record<string>({
      url: '/Api/PripheryStoreGoods/Getwxacodeunlimit',
      data: { shareCode, shareType: isOfGoods ? 2 : 1 },
      loading: 'covered',
    })
    // For a shop poster goods is undefined, and only the store's name goes along.
    const answer = await postToPictureService(posterRequest(code, store?.name, goods))
    // Both are needed: an answer with code 1 but no image also ends in the message, and the poster
    // stays empty.
    if (answer.code === 1 && answer.image) setPoster(answer.image)
    else toast(answer.msg || '海报生成失败，请稍后重试')
  }

  const time = (end: 'startTime' | 'endTime', label: string) => (
    <ChoiceField
      label={label}
      placeholder="请选择"
      text={validity[end]}
      onClick={async () => {
        const minute = await pickTime({ to: 'minute', title: label, value: validity[end] })
        // A dismissed picker changes nothing and so keeps the poster. The computed key replaces
        // just the one end of the period.
        if (minute) changeValidity({ [end]: minute })
      }}
    />
  )

  return (
    <Page
      title="生成海报"
      onBack={() => replace('allMenu')}
      foot={
        <div className="page-buttons">
          <Button disabled={!poster} onClick={() => submit(() => saveImgByPhoto(poster))}>
            保存到相册
          </Button>
          <Button color="primary" disabled={!store} onClick={() => submit(generatePoster)}>
            生成海报
          </Button>
        </div>
      }
    >
      {store ? (
        <div className="card narrow">
          <b>{goods ? words`${goods.goodsName} ${goods.specifications}` : store.name}</b>
          <ChoiceButtons
            label="有效期"
            wide
            options={asOptions([FOR_GOOD, '指定时间'])}
            value={validity.isIndefinite ? FOR_GOOD : '指定时间'}
            onChange={chosen => changeValidity({ isIndefinite: chosen === FOR_GOOD })}
          />
          {!validity.isIndefinite && time('startTime', '开始时间')}
          {!validity.isIndefinite && time('endTime', '结束时间')}
          {poster && <img src={poster} alt="海报" style={{ display: 'block', margin: '12px auto 0', width: 260 }} />}
        </div>
      ) : (
        <MissingRecord loading={loading} />
      )}
    </Page>
  )
}
