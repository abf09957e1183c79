import { LoginInfo } from '#game/kyr/login/LoginInfo';

/** By a hero at one of its stars: the player has had it, and whether it was presented to him. */
export type SeenHeroes = Record<number, { cardid: number; show: boolean } | undefined>;

const KEY = 'CardData';

/** What isn't written yet: it waits for the storage, so as not to take the place of what that holds. */
const changes = new Map<number, boolean>();

const stored = () => (LoginInfo.storage.getStorage(KEY) ?? {}) as SeenHeroes;

export function seenHeroes(): SeenHeroes {
  const all = { ...stored() };
  for (const [cardid, show] of changes) all[cardid] = { cardid, show: show || (all[cardid]?.show ?? false) };
  return all;
}

export function checkSaveData({ CardID }: { CardID: number }): void {
  if (!changes.has(CardID) && !stored()[CardID]) changes.set(CardID, false);
}

export function checkChangeData(cardid: number, show: boolean): void {
  if (show && !stored()[cardid]?.show) changes.set(cardid, true);
}

export function summitData(): void {
  if (!changes.size || !LoginInfo.storage.isRead) return;
  LoginInfo.storage.setStorage(KEY, seenHeroes());
  changes.clear();
}
