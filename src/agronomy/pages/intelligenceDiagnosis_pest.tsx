import { useState } from 'react'
import { getUrlParam, keepArguments, open } from '../../core/navigation/address'
import { $http } from '../../core/servers/server'
import { lostMsg } from '../../core/tell'
import { cropKeys } from '../../sale/keys'
import { HeldList } from '../../ui/lists/HeldList'
import { SearchLine } from '../../ui/lists/SearchLine'
import { Page } from '../../ui/Page'
import { useAnswer } from '../../ui/useAnswer'
import '../diagnosis/diagnosis.css'
import { Tabs } from '../../ui/choices/Tabs'
import { Tile } from '../../ui/pictures/Tile'
import { chosenName } from '../diagnosis/choices'
import type { PestsOfPlant } from '../diagnosis/records'

const kinds = [
  ['病害', 'totalDiseaseCount'],
  ['虫害', 'totalPestCount'],
  ['草害', 'totalWeedCount'],
] as const

/** The second step of smart diagnosis. A tab loads when it is first opened, and after a search once more. */
export default function DiagnosisPests() {
  const cropName = chosenName('cropName')
  const [kind, setKind] = useState<string>(getUrlParam('pestType') ?? '病害')
  const [opened, setOpened] = useState([kind])
  const [{ search, round }, setSearch] = useState({ search: '', round: 0 })
  const [counts, setCounts] = useState<PestsOfPlant['pestCount']>()

  async function askPests(pestType: string) {
    const asked = { pageIndex: 1, pageSize: 100, cropName, pestType, search }
    const { data } = await $http<PestsOfPlant>({
      url: '/Api/Diagnosis/GetPestByPlant',
      data: asked,
      loading: true,
      lostMsg,
    })
    setCounts(data?.pestCount)
    return data?.listPestImg ?? []
  }

  function showKind(pestType: string) {
    keepArguments({ pestType })
    setKind(pestType)
    setOpened(former => [...new Set([...former, pestType])])
  }

  return (
    <Page
      title="智能诊单-选择病/虫/草害"
      head={
        <>
          <SearchLine
            placeholder="请输入病/虫/草害名查找"
            onSearch={text => {
              setSearch({ search: text, round: round + 1 })
              setOpened([kind])
            }}
          />
          <Tabs
            tabs={kinds.map(([pestType, count]) => ({
              value: pestType,
              label: `热门${pestType}${counts ? `(${counts[count] ?? 0})` : ''}`,
            }))}
            value={kind}
            onChange={showKind}
          />
        </>
      }
    >
      <p className="soft list-count">作物：{cropName}</p>
      {opened.map(pestType => (
        <div key={`${pestType} ${round}`} hidden={pestType !== kind}>
          <Pests ask={() => askPests(pestType)} />
        </div>
      ))}
    </Page>
  )
}

function Pests({ ask }: { ask(): Promise<NonNullable<PestsOfPlant['listPestImg']>> }) {
  const pests = useAnswer(ask)
  function choosePest(name: string) {
    cropKeys.pestName.name.set(name)
    open('intelligenceDiagnosis_pest_detail', { cropName: chosenName('cropName'), pestName: name })
  }
  return (
    <HeldList rows={pests.answer ?? []} loading={pests} className="paged-list tiles">
      {row => <Tile picture={row.imageUrl} name={row.pest} onClick={() => choosePest(row.pestDistinct ?? '')} />}
    </HeldList>
  )
}
