import { $http, type Request } from '../core/servers/server'
import { loading } from '../core/tell'

/** A write's way to the ERP server that says "操作中..." while it waits, and not while the user is asked about a doubt. */
export const operating = (request: Request) => loading($http(request), { covered: true, text: '操作中...' })
