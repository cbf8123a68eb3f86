import { Button } from 'antd-mobile'
import { CameraOutline } from 'antd-mobile-icons'
import { useState } from 'react'
import { open } from '../../core/navigation/address'
import { Panel } from '../../core/Panel'
import { $list, orElse } from '../../core/servers/server'
import { lostMsg } from '../../core/tell'
import { words } from '../../core/values/words'
import { cropKeys } from '../../sale/keys'
import { ChoiceButtons } from '../../ui/choices/ChoiceButtons'
import { PagedList } from '../../ui/lists/PagedList'
import { SearchLine, searchedBy } from '../../ui/lists/SearchLine'
import { useServerList } from '../../ui/lists/useServerList'
import { Page } from '../../ui/Page'
import { useAnswer } from '../../ui/useAnswer'
import { useEscape } from '../../ui/useKeys'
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
  useEscape(() => setShowsClasses(false), showsClasses)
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
          <Button size="small" fill="none" color="primary" onClick={() => setShowsClasses(true)}>
            分类
          </Button>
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
      {showsClasses && (
        <Panel name="分类" at="head" onLeave={() => setShowsClasses(false)}>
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
        </Panel>
      )}
    </Page>
  )
}
