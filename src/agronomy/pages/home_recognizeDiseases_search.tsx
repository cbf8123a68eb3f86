import { getUrlParam } from '../../core/navigation/address'
import { PestSearch } from '../diagnosis/PestSearch'

export default () => <PestSearch title="看图识病" argument="keyword" word={getUrlParam('keyword') ?? ''} />
