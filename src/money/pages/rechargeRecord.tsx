/*
 * Shows the score history under the recharge title, with a way back to the recharge page.
 */
import { backTo } from '../../core/navigation/address'
import { ScoreHistory } from '../score/ScoreHistory'

export default () => <ScoreHistory title="充值记录" onBack={() => backTo('recharge')} />
