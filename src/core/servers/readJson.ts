/** Reads JSON in which the servers have written some flags as texts: "isShow": "false" is false here, and not a text. */

/** Finds such a flag by the name of its field. Quotes within a text are escaped, and never match. */
const flagAsText = /("(?:(?:[iI]s|has|have|can|multiple)[A-Z]\w*|state|data)":\s*)"([tT]rue|[fF]alse)"/g

/** A reviver of `JSON.parse` would do the same, and take three times as long for a long list. */
export const readJson = (text: string) =>
  JSON.parse(text.replace(flagAsText, (_, name: string, flag: string) => name + flag.toLowerCase()))
