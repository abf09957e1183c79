/**
 * The id of a player, a hero, an item … : a number while that holds it exactly, else its decimal text. The same id
 * always comes in the same form, so it can be compared, used as a key, and written into JSON or an address; 0 is none.
 */
export type Id = number | string;

/** An id from its two halves, the upper one signed. */
export function idOf(high: number, low: number): Id {
  const value = (high | 0) * 2 ** 32 + (low >>> 0);
  return Number.isSafeInteger(value) ? value : ((BigInt(high | 0) << 32n) | BigInt(low >>> 0)).toString();
}

/** An id that travelled as text, in the form in which it can be compared. */
export function readId(text: string): Id {
  const value = Number(text);
  return Number.isSafeInteger(value) ? value : text;
}

/** The lower 32 bits, where players and guilds carry the platform and the zone of their server. */
export function lowBits(id: Id): number {
  return Number(BigInt.asUintN(32, BigInt(id)));
}
