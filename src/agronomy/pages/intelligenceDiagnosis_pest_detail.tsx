/*
 * Shows what is known of the pest chosen earlier on that crop, and beside it the recommended
 * products and formulas. Crop and pest are read from the kept choices and handed down as one
 * object, which every request is built from. The description, the product list and the three
 * formula chapters each ask the server for themselves, so a failure in one leaves the others
 * standing. Some of the formula rows are also kept under the diagnosis keys for use beyond this
 * page.
 */
import { open } from '../../core/navigation/address'
import { $http, $list, Lost, type RequestFailure } from '../../core/servers/server'
import { lostMsg, toast } from '../../core/tell'
import { words } from '../../core/values/words'
import { RetryButton } from '../../ui/lists/Rows'
import { Page } from '../../ui/Page'
import { Gallery } from '../../ui/pictures/Tile'
import { useAnswer } from '../../ui/useAnswer'
import { Chapter, Facts } from '../Chapter'
import { chosenName } from '../diagnosis/choices'
import type { RecommendedProduct, Solution } from '../diagnosis/records'
import { FormulaTiles } from '../formulas/FormulaTiles'
import type { FormulaListRow } from '../formulas/records'
import { sources } from '../formulas/sources'
import { diagnosisKeys } from '../keys'

type Ailment = Record<'cropName' | 'pestName', string>

/** The last step of smart diagnosis: what is known of the pest, and what helps. Each part comes by itself. */
export default function DiagnosisSolution() {
  const ailment = { cropName: chosenName('cropName'), pestName: chosenName('pestName') }

  // The crop and pest are stored before the library opens, and the library removes them again when
  // it is left. The type travels in the address, where the library reads it to choose its first
  // tab.
  function openLibrary(intelligentType: string) {
    diagnosisKeys.searchWhereAnd.set([ailment.cropName, ailment.pestName])
    open('recipe', { intelligentType })
  }

  return (
    <Page title="智能诊单详情">
      <div className="cards two-columns">
        <div className="cards">
          <Description ailment={ailment} />
        </div>
        <div className="cards">
          <Products ailment={ailment} />
          {(['wdpf', 'qypf', 'gxpf'] as const).map(type => (
            <Chapter key={type} title={sources[type].name} link={{ text: '更多', go: () => openLibrary(type) }}>
              {/* A recommended public formula carries its public id as its own. */}
              <FormulaTiles ask={() => getFormulas(type, ailment)} detailOf={row => ({ id: row.formula?.id, type })} />
            </Chapter>
          ))}
        </div>
      </div>
    </Page>
  )
}

function Description({ ailment }: { ailment: Ailment }) {
  // The answer is undefined while loading, after a failure, and when the server has no data. In
  // these cases the facts get an empty filler; once a solution is there, its blank fields are
  // filled with 空.
  const { answer: solution, phase, load } = useAnswer(() => getDetail(ailment))
  return (
    <>
      <Chapter title="图片信息">
        <Gallery addresses={solution?.imgList ?? []} />
      </Chapter>
      <Chapter title="智能诊单信息">
        <Facts
          empty={solution ? '空' : ''}
          facts={[
            ['作物', solution?.crop],
            ['生长阶段', '全周期'],
            ['病害', solution?.pest],
            ['详细介绍', solution?.introduction],
            ['危害症状', solution?.damageSymptoms],
            ['发病规律', solution?.occurrenceRegularity],
            ['防治', solution?.control],
          ]}
        />
        {phase === 'failed' && <RetryButton onClick={load} />}
      </Chapter>
    </>
  )
}

function Products({ ailment }: { ailment: Ailment }) {
  const { answer, phase, load } = useAnswer(() =>
    $list<RecommendedProduct>({ url: '/Api/Diagnosis/GetSolution', data: ailment, loading: true, lostMsg }),
  )
  // 无 appears only for an answer that came back with no rows, never while it is still loading.
  // Places count from 0, so the first product is printed as 1、.
  return (
    <Chapter title="推荐用药">
      {answer?.length === 0 && '无'}
      {answer?.map(({ registGoods }, place) => (
        <div key={place}>{words`${place + 1}、${registGoods?.registerName}；`}</div>
      ))}
      {phase === 'failed' && <RetryButton onClick={load} />}
    </Chapter>
  )
}

/**
 * There are three outcomes. Code 1 with data gives the solution. Any other answer gives a toast
 * and undefined, which does not count as a failure. No answer at all throws Lost, so that
 * useAnswer sees a failed request and the page can offer a retry.
 */
async function getDetail(data: Ailment): Promise<Solution | undefined> {
  const request = { url: '/Api/Diagnosis/GetSolutionDetail', data, loading: true, showMsg: false }
  // A rejected request may still carry the server's answer. Taking it out here lets refusals and
  // normal answers pass through the same check below.
  const answer = await $http<Solution>(request).catch((failure: RequestFailure) => failure.answer)
  if (answer?.code === 1 && answer.data) return answer.data as Solution
  toast(answer ? '暂无数据' : lostMsg)
  if (!answer) throw new Lost()
}

/**
 * The shared source takes crop and pest as named fields, the other two take them as a list of
 * search words. For 水稻 and 稻瘟病 that is cropName and pestName against searchWhereAnd ['水稻', '稻瘟病'].
 * At most three rows are asked for.
 */
async function getFormulas(type: 'wdpf' | 'qypf' | 'gxpf', ailment: Ailment) {
  const isShared = type === 'gxpf'
  const rows = await $list<FormulaListRow>({
    url: isShared ? '/Api/Formula/CommonRecommend' : sources[type].listUrl,
    data: {
      pageIndex: 1,
      pageSize: 3,
      ...(isShared ? ailment : { searchWhereAnd: [ailment.cropName, ailment.pestName] }),
    },
    loading: true,
    lostMsg,
  })
  // The shared rows are stored even when there are none, which overwrites those of an earlier
  // pest. The wdpf rows are stored only when there are some, so an empty answer leaves the former
  // value in place. The qypf rows are not stored.
  if (isShared) diagnosisKeys.commonDoc.set(rows)
  if (type === 'wdpf' && rows.length > 0) diagnosisKeys.storeDoc.set(rows)
  return rows
}
