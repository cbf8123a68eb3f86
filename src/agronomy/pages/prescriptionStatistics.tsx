/*
 * Shows how many prescriptions were written for each crop, with the pests of that crop and their
 * counts beneath it. One request brings everything, and the pests come nested in their crops.
 */
import { Fragment } from 'react'
import { HeldList } from '../../ui/lists/HeldList'
import { Page } from '../../ui/Page'
import { useAnswer } from '../../ui/useAnswer'
import { getPrescriptionStatisticsData, type PrescribedCrop } from '../prescriptions/requests'

/**
 * A count of 3 reads 3 张; zero or a missing count leaves the place empty.
 */
const sheets = ({ count }: Pick<PrescribedCrop, 'count'>) => (count ? `${count} 张` : '')

/** How many prescriptions were written for each crop, and against what. */
export default function PrescriptionStatistics() {
  // Crops default to an empty list until the answer comes. The rest of the state goes to HeldList,
  // which needs it to tell loading from empty.
  const { answer: crops = [], ...loading } = useAnswer(getPrescriptionStatisticsData)
  return (
    <Page title="处方统计">
      <HeldList rows={crops} loading={loading}>
        {crop => (
          <div className="card ends">
            <b>{crop.cropName}</b>
            <b className="number">{sheets(crop)}</b>
            {crop.children.map((pest, at) => (
              <Fragment key={at}>
                <span className="soft">{pest.content}</span>
                <span className="number">{sheets(pest)}</span>
              </Fragment>
            ))}
          </div>
        )}
      </HeldList>
    </Page>
  )
}
