/**
 * A member named as a flag, a state or a bare answer, whose value is "true" or "false" in quotes. Quotes within a text are
 * escaped, and never match.
 */
const flagAsText = /("(?:(?:[iI]s|has|have|can|multiple)[A-Z]\w*|state|data)":\s*)"([tT]rue|[fF]alse)"/g

/**
 * Reads what a server or a store holds. Flags come as texts too, and "false" would count as set: here
 * they become what they say. A reviver would do the same at thrice the time of a long list.
 */
export const readJson = (text: string) =>
  JSON.parse(text.replace(flagAsText, (_, name: string, flag: string) => name + flag.toLowerCase()))
