import { type Answer, bodyOf, type Call, json } from '../http'

/** No version is newer than the one that runs, unless a test says so. */
export function answer(call: Call): Answer {
  if (call.path.endsWith('/UpgradeVersionResult')) call.world.sent.push({ to: 'versions', body: bodyOf(call) })
  return json({ Code: 1, Data: call.path.endsWith('/GetUpgradeVersion') ? call.world.newerVersion : null })
}
