import { type Chance, DAY, type Lot, lotsOf } from '../../world/server/game/kit/index.ts';
import { nameOfGood } from '../../world/server/game/kit/lots.ts';
import type { Player } from '../../world/server/game/Player.ts';
import type { Repertoire } from './Repertoire.ts';
import { type Request, Twin } from './Twin.ts';
import { TURNS } from './turns.ts';

/** At most so many other things he begins before it. */
const BEGUN = 24;
/** One thing that he claims may make another his due: so often he looks again. */
const ROUNDS = 4;
/** As many nights as events mostly last. */
const WEEK = 7;

interface Claimed {
  request: Request;
  lots: Lot[];
}

interface Complaint {
  about: string;
  says: string;
}

/** What comes to a twin with the turn and after it. */
interface Life {
  /** Without a letter: battles that are seen to their end, and points for tasks that nobody has claimed. */
  came: Lot[];
  claimed: Map<string, Lot[]>;
  /** What is in each, by all that it says. */
  letters: Map<string, Lot[]>;
}

/**
 * Holds the world to what its players have earned. Of two twins who do the same, one claims all that is his due before a turn
 * of fate, and the other after it: in the end he may have no less, in his bag or in a letter. A third, whom nothing befalls,
 * may get no letter that stays away from him.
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
  complaints(player: Player, turn: string): Complaint[] {
    const { chance, repertoire } = this;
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
    const after = begun.length ? `, after ${begun.map(nameOf).join(', ')}` : '';
    return losses.map(({ about, says }) => ({ about, says: says + after }));
  }

  private lossesOf(player: Player, turn: string, begun: Request[]): Complaint[] {
    const twins = [new Twin(player), new Twin(player), new Twin(player)] as const;
    for (const twin of twins) {
      twin.openEvents();
      for (const deed of begun) twin.ask(deed);
      twin.takeGains();
    }
    const [early, late, unharmed] = twins;
    const { claims, offers } = this.repertoire;
    const all = TURNS[turn]!.passesTime ? claims : [...claims, ...offers];
    const before = this.claimDue(early, all);
    const [usual, mine] = [this.live(early, turn, all), this.live(late, turn, all)];
    // what both get by mail has nothing to do with the turn
    const letters = [...mine.letters].flatMap(([text, attached]) => (usual.letters.has(text) ? [] : attached));
    const rest = amounts(lotsOf([mine.came, letters]));
    const taken = before.flatMap(({ request, lots }) => {
      const key = JSON.stringify(request);
      const again = amounts(beyond(mine.claimed.get(key), usual.claimed.get(key)));
      const left = lots.map(({ itemid, itemcount }) => {
        const lacking = Math.max(0, itemcount - (again.get(itemid) ?? 0));
        const found = Math.min(lacking, rest.get(itemid) ?? 0);
        rest.set(itemid, (rest.get(itemid) ?? 0) - found);
        return { itemid, itemcount: itemcount - lacking + found };
      });
      const isWhole = left.every(({ itemcount }, i) => itemcount === lots[i]!.itemcount);
      const says = `it gives ${show(lots)} before ${turn}, and ${show(left)} after it`;
      return isWhole ? [] : [{ about: nameOf(request), says }];
    });
    // an event that begins later may be over for who wasn't there
    for (let night = 0; night < WEEK && unharmed.player.zone.day < late.player.zone.day; night++)
      unharmed.skipNights(1);
    const { now } = late.player;
    const come = titlesOf(late, now);
    const missing = [...new Set(titlesOf(unharmed, now))].filter((title) => !come.includes(title));
    return [...taken, ...missing.map((about) => ({ about, says: `this letter doesn't come after ${turn}` }))];
  }

  private live(twin: Twin, turn: string, requests: readonly Request[]): Life {
    TURNS[turn]!.befall(twin);
    const came = twin.takeGains();
    const claimed = this.claimAll(twin, requests);
    // what a day leaves behind comes when it is over
    twin.skipNights(1);
    const letters = new Map(twin.letters.map((letter) => [JSON.stringify({ ...letter, id: 0 }), letter.attached]));
    return { came, claimed, letters };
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

/** What one has more of than the other. */
function beyond(lots: readonly Lot[] = [], others: readonly Lot[] = []): Lot[] {
  const usual = amounts(others);
  return lots.map(({ itemid, itemcount }) => ({
    itemid,
    itemcount: Math.max(0, itemcount - (usual.get(itemid) ?? 0)),
  }));
}

/** The letters that last until `now`, but for what could have been claimed: who is there each day may have more of that. */
const titlesOf = ({ letters }: Twin, now: number): string[] =>
  letters
    .filter(
      ({ title, sent, keepDays, attached }) =>
        attached.length && sent + keepDays * DAY > now && !title.endsWith('补发'),
    )
    .map(({ title }) => title);

const nameOf = ({ cmd, body }: Request) => `${cmd} ${JSON.stringify(body)}`;
const show = (lots: Lot[]) => lots.map(({ itemid, itemcount }) => `${nameOfGood(itemid)}×${itemcount}`).join(' ');
const amounts = (lots: readonly Lot[] = []) => new Map(lots.map(({ itemid, itemcount }) => [itemid, itemcount]));
