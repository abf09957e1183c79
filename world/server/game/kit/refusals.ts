/** The code for what has no code of its own. The client has a text for it, whatever the command. */
export const FAILED = 0xffffffff;

/** Ends a request with a code. It is no error: the game server catches it and answers. */
export class Refusal extends Error {
  /** `lacks` is the name of what the player has too little of, or of his bag that has no room, for the text of the code. */
  constructor(
    readonly code: number,
    readonly lacks?: string,
  ) {
    super(`refused with code ${code}`);
  }
}

export function refuse(code = FAILED, lacks?: string): never {
  throw new Refusal(code, lacks);
}

/**
 * Refuses unless something is so, or is there. What is there comes back:
 *
 *     const offer = need(offers.get(id), Code.NO_SUCH_OFFER);
 */
export function need<Thing>(thing: Thing, code = FAILED): Exclude<NonNullable<Thing>, false> {
  return (thing || refuse(code)) as Exclude<NonNullable<Thing>, false>;
}

/** Refuses a count that a client names unless it is a whole number from 1 to `most`. */
export function needCount(count: number, most: number, code = FAILED): void {
  need(Number.isInteger(count) && count > 0 && count <= most, code);
}
