import { LoginInfo } from '#game/kyr/login/LoginInfo';

/** By a hero at one of its stars: the player has had it, and whether it was presented to him. */
export type SeenHeroes = Record<number, { cardid: number; show: boolean } | undefined>;

const KEY = 'CardData';

/** What isn't written yet. */
let changes: SeenHeroes = {};

const stored = () => (LoginInfo.storage.getStorage(KEY) ?? {}) as SeenHeroes;
const entryOf = (cardid: number) => changes[cardid] ?? stored()[cardid];

export const seenHeroes = (): SeenHeroes => ({ ...stored(), ...changes });

export function checkSaveData({ CardID }: { CardID: number }): void {
  if (!entryOf(CardID)) changes[CardID] = { cardid: CardID, show: false };
}

export function checkChangeData(cardid: number, show: boolean): void {
  if (show && !entryOf(cardid)?.show) changes[cardid] = { cardid, show };
}

export function summitData(): void {
  if (!Object.keys(changes).length) return;
  LoginInfo.storage.setStorage(KEY, seenHeroes());
  changes = {};
}
