/*
 * Lists the store's branches through the shared binding list and opens a chosen one by id.
 */
import { open } from '../../core/navigation/address'
import { BindingList } from '../../suppliers/bindings/BindingList'
import { branches } from '../branches/branches'

export default () => <BindingList kind={branches} onOpen={({ id }) => open('branchDetail', { id })} />
