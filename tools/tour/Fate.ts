import { type Chance, type Lot, lotsOf } from '../../world/server/game/kit/index.ts';
import { nameOfGood } from '../../world/server/game/kit/lots.ts';
import type { Player } from '../../world/server/game/Player.ts';
import type { Repertoire } from './Repertoire.ts';
import { type Request, Twin } from './Twin.ts';
import { TURNS } from './turns.ts';

/** At most so many other things he begins before it. */
const BEGUN = 24;
/** One thing that he claims may make another his due: so often he looks again. */
const ROUNDS = 4;

interface Claimed {
  request: Request;
  lots: Lot[];
}

interface Loss extends Claimed {
  /** So much of it comes to him all the same. */
  left: Lot[];
}

/**
 * Holds the world to what its players have earned. Of two twins who do the same, one claims all that is his due before a turn
 * of fate, and the other after it: in the end he may have no less, in his bag or in a letter.
 */
export class Fate {
  private readonly repertoire: Repertoire;
  private readonly chance: Chance;

  constructor(repertoire: Repertoire, chance: Chance) {
    this.repertoire = repertoire;
    this.chance = chance;
  }

  pick(): string {
    return this.chance.pick(Object.keys(TURNS));
  }

  /** What he would lose, with no more than it takes. */
  complaints(player: Player, turn: string): { about: string; says: string }[] {
    const { chance, repertoire } = this;
    if (!repertoire.deeds.length) repertoire.learn(new Twin(player));
    const lossesAfter = (begun: Request[]) => this.lossesOf(player, turn, begun);
    let begun = chance.some(repertoire.deeds, chance.between(0, BEGUN));
    let losses = lossesAfter(begun);
    while (losses.length && begun.length) {
      const middle = begun.length >> 1;
      const halves = [begun.slice(0, middle), begun.slice(middle)];
      const half = halves.find((some) => some.length < begun.length && lossesAfter(some).length);
      if (!half) break;
      begun = half;
      losses = lossesAfter(begun);
    }
    const show = (lots: Lot[]) => lots.map(({ itemid, itemcount }) => `${nameOfGood(itemid)}×${itemcount}`).join(' ');
    const name = ({ cmd, body }: Request) => `${cmd} ${JSON.stringify(body)}`;
    const after = begun.length ? `, after ${begun.map(name).join(', ')}` : '';
    return losses.map(({ request, lots, left }) => ({
      about: name(request),
      says: `it gives ${show(lots)} before ${turn}, and ${show(left)} after it${after}`,
    }));
  }

  private lossesOf(player: Player, turn: string, begun: Request[]): Loss[] {
    const [early, late] = [new Twin(player), new Twin(player)];
    for (const twin of [early, late]) {
      twin.openEvents();
      for (const deed of begun) twin.ask(deed);
      twin.takeGains();
    }
    const { claims, offers } = this.repertoire;
    const all = TURNS[turn]!.passesTime ? claims : [...claims, ...offers];
    const before = this.claimDue(early, all);
    for (const twin of [early, late]) TURNS[turn]!.befall(twin);
    const came = late.takeGains();
    const after = this.claimAll(late, all);
    this.claimAll(early, all);
    // what a day leaves behind comes when it is over
    for (const twin of [early, late]) twin.skipNights(1);
    // and what both get by mail has nothing to do with it
    const usual = early.letters.map((letter) => JSON.stringify(letter));
    const letters = late.letters.filter((letter) => !usual.includes(JSON.stringify(letter)));
    const rest = amounts(lotsOf([came, letters.map(({ attached }) => attached)]));
    return before.flatMap((claimed) => {
      const again = amounts(after.get(JSON.stringify(claimed.request)));
      const left = claimed.lots.map(({ itemid, itemcount }) => {
        const lacking = Math.max(0, itemcount - (again.get(itemid) ?? 0));
        const found = Math.min(lacking, rest.get(itemid) ?? 0);
        rest.set(itemid, (rest.get(itemid) ?? 0) - found);
        return { itemid, itemcount: itemcount - lacking + found };
      });
      const isWhole = left.every(({ itemcount }, i) => itemcount === claimed.lots[i]!.itemcount);
      return isWhole ? [] : [{ ...claimed, left }];
    });
  }

  /** Claims everything, and gives what was his due before: that he claims much may be worth something by itself. */
  private claimDue(twin: Twin, requests: readonly Request[]): Claimed[] {
    const battles = twin.endBattles().map(([request, lots]) => ({ request, lots }));
    const due = requests.map((request) => ({ request, lots: twin.sound(request)?.gains ?? [] }));
    const all = this.claimAll(twin, requests);
    const claimed = due.map(({ request, lots }) => {
      const got = amounts(all.get(JSON.stringify(request)));
      const least = lots.map(({ itemid, itemcount }) => [itemid, Math.min(itemcount, got.get(itemid) ?? 0)] as const);
      return { request, lots: lotsOf(least) };
    });
    return [...battles, ...claimed].filter(({ lots }) => lots.length);
  }

  /** What each request has given. */
  private claimAll(twin: Twin, requests: readonly Request[]): Map<string, Lot[]> {
    const all = new Map<string, Lot[]>();
    const note = (request: Request, lots: Lot[] = []) => {
      const key = JSON.stringify(request);
      all.set(key, lotsOf([lots, all.get(key) ?? []]));
      return lots.length > 0;
    };
    for (const [request, lots] of twin.endBattles()) note(request, lots);
    for (let round = 0; round < ROUNDS; round++) {
      if (!requests.filter((request) => note(request, twin.ask(request))).length) break;
    }
    return all;
  }
}

const amounts = (lots: readonly Lot[] = []) => new Map(lots.map(({ itemid, itemcount }) => [itemid, itemcount]));
