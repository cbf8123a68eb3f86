import { Button } from 'antd-mobile'
import { useState } from 'react'
import { back, open } from '../../core/navigation/address'
import { $list } from '../../core/servers/server'
import { lostMsg } from '../../core/tell'
import { HeldList } from '../../ui/lists/HeldList'
import { Page } from '../../ui/Page'
import { Tile } from '../../ui/pictures/Tile'
import { useAnswer } from '../../ui/useAnswer'
import type { RecognizableCrop } from '../diagnosis/records'
import { recognitionKeys } from '../keys'

/** The crop on which a pest is to be recognised. */
export default function RecognitionCrops() {
  const crops = useAnswer(() =>
    $list<RecognizableCrop>({ url: '/Api/CropPestImageDistinguish/GetCropType', loading: true, lostMsg }),
  )
  const [name, setName] = useState(recognitionKeys.cropType.get()?.cropEnName)
  const chosen = name ? crops.answer?.find(crop => crop.cropEnName === name) : undefined

  function next({ cropEnName, cropCnName, cropImage }: RecognizableCrop) {
    recognitionKeys.cropType.set({ cropEnName, cropCnName, cropImage })
    open('distinguish_uploadImage')
  }

  function leave() {
    recognitionKeys.cropType.remove()
    back()
  }

  return (
    <Page
      title="识别-作物选择"
      onBack={leave}
      foot={
        <div className="page-buttons">
          <Button color="primary" disabled={!chosen} onClick={() => chosen && next(chosen)}>
            下一步
          </Button>
        </div>
      }
    >
      <p className="list-count">请选择需要识别的作物:</p>
      <HeldList rows={crops.answer ?? []} loading={crops} className="paged-list tiles">
        {crop => (
          <Tile
            picture={crop.cropImage}
            name={crop.cropCnName}
            isChosen={crop === chosen}
            onClick={() => setName(crop.cropEnName)}
          />
        )}
      </HeldList>
      <p className="soft list-count">更多作物信息正在完善中，敬请期待！</p>
    </Page>
  )
}
