/** What a server says when it will not do something; the answer carries it with code 0. */
export class Refusal extends Error {}

export function refuse(msg: string): never {
  throw new Refusal(msg)
}
