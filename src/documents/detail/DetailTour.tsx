import { Button } from 'antd-mobile'
import { type DetailLines, Details } from '../../ui/Details'
import { Guided, TourPage } from '../../ui/Guide'
import { DocumentGoods } from './DocumentDetail'

/** The goods of the tour's documents; it exists on no server. */
export const tourGoods = { goodsName: 'test_product', specifications: '20.00克/瓶', packageUnit: '瓶' }

interface Props {
  title: string
  head: DetailLines
  facts: DetailLines
  /** The one button that the task is about. */
  action: { text: string; hint: string; run(): unknown }
}

/** A document in the beginner's tour. */
export const DetailTour = ({ title, head, facts, action }: Props) => (
  <TourPage title={title}>
    <DocumentGoods head={head} lines={[{ goods: tourGoods, price: 30, count: 1, amount: 30 }]} />
    <Guided hint={action.hint}>
      <Button block size="large" onClick={() => void action.run()}>
        {action.text}
      </Button>
    </Guided>
    <Details lines={facts} />
  </TourPage>
)
