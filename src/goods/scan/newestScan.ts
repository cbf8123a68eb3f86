let newest = new AbortController()

/**
 * A form may be scanned into again before the servers have answered for the code before. `whileHere` with this
 * signal then hands on nothing of the older scan, which would be laid over the newer one's goods.
 */
export function beginScan(): AbortSignal {
  newest.abort()
  newest = new AbortController()
  return newest.signal
}
