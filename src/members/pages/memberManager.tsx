import { MemberList } from '../list/MemberList'

export default () => <MemberList />
