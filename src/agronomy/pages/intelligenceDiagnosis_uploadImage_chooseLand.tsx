/*
 * Lists the soils the server knows, searchable by name, and keeps the tapped one under landStorage
 * before going back to the photo form, which reads it from there.
 */
import { back } from '../../core/navigation/address'
import { lostMsg } from '../../core/tell'
import { PagedList } from '../../ui/lists/PagedList'
import { SearchLine } from '../../ui/lists/SearchLine'
import { useServerList } from '../../ui/lists/useServerList'
import { Page } from '../../ui/Page'
import type { Soil } from '../diagnosis/records'
import { diagnosisKeys } from '../keys'

export default function SoilPicker() {
  const list = useServerList<Soil>('/Api/Diagnosis/SearchGround', { name: '' }, { pageSize: 'all', lostMsg })
  // The stored id is text, so the id of each row is turned into text as well before the two are
  // compared. Without that a numeric id would never be marked as chosen.
  const chosen = diagnosisKeys.landStorage.get()?.id

  function choose({ name, id }: Soil) {
    // This must be stored before going back, as the form reads the key when it renders.
    diagnosisKeys.landStorage.set({ name: name ?? '', id: String(id) })
    back()
  }

  return (
    <Page
      title="图片上传-选择土壤"
      head={<SearchLine placeholder="请输入土壤名搜索..." onSearch={name => list.ask({ name })} />}
    >
      <PagedList list={list}>
        {soil => (
          <button
            type="button"
            className="card lines"
            aria-pressed={String(soil.id) === chosen}
            onClick={() => choose(soil)}
          >
            <b>{soil.name}</b>
            <span className="soft clip">{soil.localArea}</span>
          </button>
        )}
      </PagedList>
    </Page>
  )
}
