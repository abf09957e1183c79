import { DAY, type Lot, lotsOf } from '../../world/server/game/kit/index.ts';
import { nameOfGood } from '../../world/server/game/kit/lots.ts';
import type { Letter, Request, Twin } from './Twin.ts';

/** One thing that he claims may make another his due: so often he looks again. */
const ROUNDS = 4;

/** What comes to a twin, by the request or the title of the letter that brings it. */
export class Income extends Map<string, readonly Lot[]> {
  add(source: string, lots: readonly Lot[] = []): boolean {
    this.set(source, lotsOf([lots, this.get(source) ?? []]));
    return lots.length > 0;
  }

  /** Claims everything. That counts for nothing else, or he would earn more by it. */
  claim(twin: Twin, requests: readonly Request[]): this {
    for (const [request, lots] of twin.endBattles()) this.add(nameOf(request), lots);
    twin.quietly(() => {
      for (let round = 0; round < ROUNDS; round++) {
        if (!requests.filter((request) => this.add(nameOf(request), twin.ask(request))).length) break;
      }
    });
    return this;
  }

  open(letters: readonly Letter[]): this {
    for (const { title, attached } of letters) this.add(title, attached);
    return this;
  }

  /** What has come only to him. */
  beyond(other: Income): Income {
    return new Income([...this].map(([source, lots]) => [source, without(lots, other.get(source))]));
  }
}

export const isThereAt =
  (time: number) =>
  ({ sent, keepDays }: Letter): boolean =>
    sent + keepDays * DAY > time;

/** What one has more of than the other. */
export function without(lots: readonly Lot[] = [], others: readonly Lot[] = []): Lot[] {
  const counts = new Map(others.map(({ itemid, itemcount }) => [itemid, itemcount]));
  return lotsOf(lots.map(({ itemid, itemcount }) => [itemid, Math.max(0, itemcount - (counts.get(itemid) ?? 0))]));
}

export const nameOf = ({ cmd, body }: Request) => `${cmd} ${JSON.stringify(body)}`;
export const show = (lots: readonly Lot[]) =>
  lots.map(({ itemid, itemcount }) => `${nameOfGood(itemid)}×${itemcount}`).join(' ');
