import { CameraOutline } from 'antd-mobile-icons'
import { useState } from 'react'
import { open } from '../../core/navigation/address'
import { $list, orElse } from '../../core/servers/server'
import { lostMsg } from '../../core/tell'
import { words } from '../../core/values/words'
import { cropKeys } from '../../sale/keys'
import { ChoiceButtons } from '../../ui/choices/ChoiceButtons'
import { DropPanel } from '../../ui/lists/DropPanel'
import { PagedList } from '../../ui/lists/PagedList'
import { SearchLine, searchedBy } from '../../ui/lists/SearchLine'
import { useServerList } from '../../ui/lists/useServerList'
import { Page } from '../../ui/Page'
import { useAnswer } from '../../ui/useAnswer'
import '../diagnosis/diagnosis.css'
import { Tile } from '../../ui/pictures/Tile'
import { forgetChoices } from '../diagnosis/choices'
import type { Plant, PlantClass } from '../diagnosis/records'

const title = '智能诊单-选择作物'

/** The first step of smart diagnosis. The classes come first: the crops are asked for by the code of one. */
export default function DiagnosisCrops() {
  const { answer: classes } = useAnswer(() => {
    forgetChoices()
    const url = '/Api/Diagnosis/GetPlantClassifyByNode'
    return $list<PlantClass>({ url, showMsg: false, loading: true }).catch(orElse([]))
  })
  return classes ? <Crops classes={classes} /> : <Page title={title}>{null}</Page>
}

function Crops({ classes }: { classes: PlantClass[] }) {
  const [showsClasses, setShowsClasses] = useState(false)
  const list = useServerList<Plant, { marked: number; search: string }>(
    ({ search }) => `/Api/Diagnosis/${search ? 'GetPlantPest' : 'GetPlantByLivingMatter'}`,
    { marked: classes.findIndex(({ id }) => !id), search: '' },
    { lostMsg, body: ({ marked, search }) => (search ? { search } : { classificCode: classes[marked]?.code }) },
  )
  const { marked, search } = list.query
  const narrowed = search || (classes[marked]?.id && classes[marked].nameCn)

  function chooseCrop(name: string) {
    cropKeys.cropName.name.set(name)
    open('intelligenceDiagnosis_pest', { cropName: name })
  }

  return (
    <Page
      title={title}
      actions={
        <button
          type="button"
          className="icon-button"
          aria-label="图片上传"
          onClick={() => open('intelligenceDiagnosis_uploadImage')}
        >
          <CameraOutline />
        </button>
      }
      head={
        <SearchLine placeholder="请输入作物名/病虫草害名等关键字搜索..." {...searchedBy(list, 'search')}>
          <DropPanel
            name="分类"
            isOpen={showsClasses}
            onOpen={() => setShowsClasses(true)}
            onClose={() => setShowsClasses(false)}
          >
            <ChoiceButtons
              hearsAgain
              options={classes.map(({ nameCn, plantCount }, place) => ({
                value: String(place),
                label: words`${nameCn}(${plantCount})`,
              }))}
              value={search ? '' : String(marked)}
              onChange={place => {
                setShowsClasses(false)
                list.ask({ marked: Number(place), search: '' })
              }}
            />
          </DropPanel>
        </SearchLine>
      }
    >
      {list.totalCount !== undefined && (
        <p className="soft list-count">
          {narrowed && `${narrowed}：`}共{list.totalCount}种作物
        </p>
      )}
      <PagedList list={list} className="paged-list tiles">
        {({ imageUrl, nameCn }) => <Tile picture={imageUrl} name={nameCn} onClick={() => chooseCrop(nameCn ?? '')} />}
      </PagedList>
    </Page>
  )
}
