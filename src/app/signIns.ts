/** The sign-ins that the host begins, whatever page is open. */
import { answerHost } from '../core/host/host'

const signIns = () => import('../account/signIn')

answerHost('newLandAutoLogin', async (loginName, password) => (await signIns()).loginByNewLand(loginName, password))
answerHost('smsLogin', async text => (await signIns()).smsLogin(text))
