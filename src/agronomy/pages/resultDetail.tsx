/*
 * Shows the picture, introduction, damage and control of one recognised candidate. It reads the
 * kept recognition result and sends no request, so it depends on that result still being stored.
 */
import { getUrlParam } from '../../core/navigation/address'
import { words } from '../../core/values/words'
import { EmptyPicture } from '../../ui/EmptyPicture'
import { Page } from '../../ui/Page'
import { Gallery } from '../../ui/pictures/Tile'
import { Chapter, Facts } from '../Chapter'
import { ExitButton } from '../diagnosis/ExitButton'
import { recognitionKeys } from '../keys'

/** One candidate of a recognition in full. */
export default function CandidateDetail() {
  // The parameter is text, so the Id is turned into text before comparing. With no kept result or
  // no matching Id this is undefined, and the empty picture is shown.
  const candidate = recognitionKeys.distinguishResult.get()?.Data?.find(({ Id }) => String(Id) === getUrlParam('id'))
  return (
    <Page title="识别详情" actions={<ExitButton />}>
      {!candidate && <EmptyPicture />}
      {candidate && (
        <div className="cards two-columns">
          <Gallery addresses={[candidate.DefaultImg]} />
          <Chapter title={words`${candidate.Crop}/${candidate.PestDistinct}`}>
            <Facts
              empty="无"
              facts={[
                ['简介', candidate.Introduction],
                ['危害症状', candidate.DamageSymptoms],
                ['防治', candidate.Control],
              ]}
            />
          </Chapter>
        </div>
      )}
    </Page>
  )
}
