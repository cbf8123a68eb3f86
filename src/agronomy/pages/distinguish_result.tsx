import { Button, ErrorBlock } from 'antd-mobile'
import { back, open } from '../../core/navigation/address'
import { words } from '../../core/values/words'
import { HeldList } from '../../ui/lists/HeldList'
import { Page } from '../../ui/Page'
import { PhotoRow } from '../../ui/pictures/Tile'
import { ExitButton } from '../diagnosis/ExitButton'
import { recognitionKeys } from '../keys'

function leave() {
  recognitionKeys.distinguishResult.remove()
  back()
}

function again() {
  recognitionKeys.imgUrl.remove()
  leave()
}

/** What the photo may show. */
export default function RecognitionResult() {
  const { Code, Msg, Data } = recognitionKeys.distinguishResult.get() ?? { Code: 2 }
  return (
    <Page
      title="识别结果"
      onBack={leave}
      actions={<ExitButton />}
      foot={
        <div className="page-buttons">
          <Button color="primary" onClick={again}>
            重新识别
          </Button>
        </div>
      }
    >
      <p className="soft list-count">温馨提示：以下分析结果，仅供参考！</p>
      {Code === 1 || Code === 2 ? (
        <HeldList rows={(Code === 1 && Data) || []}>
          {row => (
            <div className="card">
              <PhotoRow
                picture={row.DefaultImg}
                name={words`${row.Crop}/${row.PestDistinct}`}
                onClick={() => open('resultDetail', { id: row.Id })}
              >
                <span className="soft two-lines">{row.Introduction || '无'}</span>
              </PhotoRow>
            </div>
          )}
        </HeldList>
      ) : (
        <ErrorBlock title="识别失败" description={Msg ?? ''} />
      )}
    </Page>
  )
}
