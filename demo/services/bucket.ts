/**
 * Object storage: one bucket in which everybody may read and only a holder of today's credential may
 * write. A small object comes as one PUT; a large one is announced, comes in parts, and is closed.
 */
import { createHash } from 'node:crypto'
import type { Answer, Call } from '../http'
import { drawnGoods } from '../ledger/goodsPictures'

/**
 * Parts received so far, by upload id. An entry lives from the announcement of an upload until its
 * closing and is shared by all requests.
 */
const uploads = new Map<string, Buffer[]>()

/** Stands in for the first frame of any video. */
const still: Answer = {
  headers: { 'Content-Type': 'image/svg+xml' },
  body: '<svg xmlns="http://www.w3.org/2000/svg" viewBox="0 0 8 6"><path d="M0 0h8v6H0z" fill="#3d5245"/></svg>',
}

export function answer({ world, method, path, query, headers, body }: Call): Answer {
  const name = decodeURIComponent(path.slice(1))
  if (method === 'GET') {
    const object = world.objects.get(name)
    if (object && query.get('x-oss-process')?.startsWith('video/snapshot')) return still
    if (object) return { headers: { 'Content-Type': object.type }, body: object.body }
    const drawn = drawnGoods(name)
    return drawn ? { headers: { 'Content-Type': 'image/svg+xml; charset=utf-8' }, body: drawn } : { status: 404 }
  }
  // Writing starts here, as GET has already returned. The key id stands between `OSS ` and the
  // colon, and `uploadKeys` gives the folder that it opens.
  const keyId = /^OSS ([^:]+):/.exec(headers.authorization ?? '')?.[1]
  const folder = world.uploadKeys.get(keyId ?? '')
  if (folder === undefined) return xml('<Error><Code>InvalidAccessKeyId</Code></Error>', 403)
  // A known key writes only to names that begin with its folder.
  if (!name.startsWith(folder)) return xml('<Error><Code>AccessDenied</Code></Error>', 403)

  const type = headers['content-type'] ?? 'application/octet-stream'
  const upload = query.get('uploadId') ?? ''
  // A part is also a PUT, so it must be caught before the plain PUT below, which would store it as
  // the whole object.
  if (method === 'PUT' && upload) {
    // Part 1 goes to index 0, so parts may come in any order and one sent again replaces itself.
    // The upload must have been announced, since only that creates its array.
    uploads.get(upload)![Number(query.get('partNumber')) - 1] = body
    return { headers: { ETag: tag(body) } }
  }
  if (method === 'PUT') {
    world.objects.set(name, { type, body })
    return { headers: { ETag: tag(body) } }
  }
  // The announcement is told by the mere presence of `uploads` in the query; its value is not
  // read.
  if (query.has('uploads')) {
    const id = world.newId('upload-')
    uploads.set(id, [])
    return xml(`<InitiateMultipartUploadResult><UploadId>${id}</UploadId></InitiateMultipartUploadResult>`)
  }
  // Whatever is left closes an upload: the parts are joined by number, not by arrival, and the
  // list is dropped.
  const whole = Buffer.concat(uploads.get(upload) ?? [])
  uploads.delete(upload)
  world.objects.set(name, { type, body: whole })
  return xml(`<CompleteMultipartUploadResult><ETag>${tag(whole)}</ETag></CompleteMultipartUploadResult>`)
}

/**
 * The ETag is the MD5 in upper-case hex, with the double quotes as part of the value.
 */
const tag = (body: Buffer) => `"${createHash('md5').update(body).digest('hex').toUpperCase()}"`

const xml = (text: string, status = 200): Answer => ({
  status,
  headers: { 'Content-Type': 'application/xml' },
  body: `<?xml version="1.0" encoding="UTF-8"?>${text}`,
})
