import { useState } from 'react'
import { currentPage, getUrlParam, keepArguments, open } from '../../core/navigation/address'
import { Collectors } from '../../core/servers/usage'
import { RetryButton } from '../../ui/lists/Rows'
import { Page } from '../../ui/Page'
import { useAnswer } from '../../ui/useAnswer'
import '../diagnosis/diagnosis.css'
import { asOptions } from '../../ui/choices/options'
import { Tabs } from '../../ui/choices/Tabs'
import { askKnowledge } from '../diagnosis/knowledge'
import { PestGroup, PestSearchLine } from '../diagnosis/PestSearch'
import type { PestSummary } from '../diagnosis/records'

const plantClasses = ['全部', '树木', '作物', '花卉', '果树', '蔬菜']

/** Pests by plant class and crop. The address holds both, for the way back from a pest. */
export default function PestBrowser() {
  const [plantClass, setPlantClass] = useState(getUrlParam('plantClass') ?? plantClasses[0])

  function chooseClass(chosen: string) {
    Collectors.send('e_btn_query_CropClassification', currentPage(), { DiseasesKeyword: chosen })
    keepArguments({ plantClass: chosen, crop: undefined })
    setPlantClass(chosen)
  }

  return (
    <Page
      title="看图识病"
      head={
        <>
          <PestSearchLine onSearch={keyword => open('home_recognizeDiseases_search', { keyword })} />
          <Tabs tabs={asOptions(plantClasses)} value={plantClass} onChange={chooseClass} />
        </>
      }
    >
      <Crops key={plantClass} plantClass={plantClass} />
    </Page>
  )
}

function Crops({ plantClass }: { plantClass: string }) {
  const crops = useAnswer(async () => {
    const rows = await askKnowledge<{ Level_4?: string | null }[]>('/get_plants', { plant_type: plantClass })
    return [...new Set(rows?.flatMap(row => row.Level_4 || []))]
  })
  const [chosen, setChosen] = useState(getUrlParam('crop'))
  const crop = chosen ?? crops.answer?.[0]

  function chooseCrop(name: string) {
    Collectors.send('e_btn_query_Crops', currentPage(), { Crops: name })
    keepArguments({ crop: name })
    setChosen(name)
  }

  if (!crops.answer) return crops.phase === 'failed' ? <RetryButton onClick={crops.load} /> : null
  return (
    <div className="pest-browser">
      <Tabs look="side" tabs={asOptions(crops.answer)} value={crop} onChange={chooseCrop} />
      <div>
        {crop ? <Pests key={crop} plantClass={plantClass} crop={crop} /> : <PestGroup type="病害" pests={[]} />}
      </div>
    </div>
  )
}

function Pests({ plantClass, crop }: { plantClass: string; crop: string }) {
  const pests = useAnswer(() => askKnowledge<PestSummary[]>('/get_insectpests', { insectpests_type: plantClass, crop }))
  if (pests.phase === 'failed') return <RetryButton onClick={pests.load} />
  return pests.phase === 'loaded' ? <PestGroup type="病害" pests={pests.answer ?? []} /> : null
}
