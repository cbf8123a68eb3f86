/*
 * Shows the score history as a flow of all movements, with the choice of type switched on.
 */
import { ScoreHistory } from '../score/ScoreHistory'

export default () => <ScoreHistory title="积分流水" offersTypes />
