/** Made by `scripts/pageTables.ts`: the names of each area's pages, and what fetches its table of them. */
declare module 'virtual:pages' {
  type Fetch<Content> = () => Promise<{ default: Content }>
  const areas: Map<string[], Fetch<Map<string, Fetch<import('react').ComponentType>>>>
  export default areas
}
