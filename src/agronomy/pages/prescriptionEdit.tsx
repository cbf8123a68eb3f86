import { getUrlParam } from '../../core/address'
import { PrescriptionForm } from '../prescriptions/PrescriptionForm'

export default () => <PrescriptionForm id={getUrlParam('id') ?? undefined} />
