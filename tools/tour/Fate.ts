import { isDeepStrictEqual } from 'node:util';
import { type Chance, Coin, lotsOf, tally } from '../../world/server/game/kit/index.ts';
import type { Player } from '../../world/server/game/Player.ts';
import { Aftermath, isLeftover, type Loss } from './Aftermath.ts';
import type { Book } from './books.ts';
import { Income, isThereAt, nameOf, show, without } from './Income.ts';
import type { Repertoire } from './Repertoire.ts';
import { nothing, type Request, Twin } from './Twin.ts';
import { TURNS } from './turns.ts';

/** At most so many other things he begins before it. */
const BEGUN = 24;
/** So many entries of a book are enough to tell what is wrong. */
const NAMED = 3;
/** As many nights as events mostly last. */
const WEEK = 7;

/**
 * Holds the world to what its players have earned. Of two twins who do the same, one claims all that is his due before a turn
 * of fate, and the other after it: in the end he may have no less, in his bag or in a letter. A third, whom nothing befalls but
 * the days, may get no letter that stays away from him. Where no time passes, the world has to remember the same as without it.
 */
export class Fate {
  private readonly repertoire: Repertoire;
  private readonly chance: Chance;
  private readonly books: readonly (readonly [name: string, book: Book])[];

  constructor(repertoire: Repertoire, chance: Chance, books: Record<string, Book>) {
    this.repertoire = repertoire;
    this.chance = chance;
    this.books = Object.entries(books);
  }

  pick(): string {
    return this.chance.pick(Object.keys(TURNS));
  }

  /** What he would lose, each with no more than it takes. */
  complaints(player: Player, turn: string): Loss[] {
    const { chance, repertoire } = this;
    const begun = chance.some(repertoire.deeds, chance.between(0, BEGUN));
    return this.lossesOf(player, turn, begun).map((loss) => {
      let [least, found] = [begun, loss];
      const isEnough = (deeds: Request[]) => {
        const same = this.lossesOf(player, turn, deeds).find(({ about }) => about === loss.about);
        if (same) [least, found] = [deeds, same];
        return same;
      };
      const halves = () => [least.slice(0, least.length >> 1), least.slice(least.length >> 1)];
      while (halves().some((half) => half.length < least.length && isEnough(half)));
      const after = least.length ? `, after ${least.map(nameOf).join(', ')}` : '';
      return { ...found, says: `${turn} takes ${found.says}${after}` };
    });
  }

  private lossesOf(player: Player, turn: string, begun: Request[]): Loss[] {
    const begin = () => {
      const twin = new Twin(player);
      twin.openEvents();
      for (const deed of begun) twin.ask(deed);
      return twin;
    };
    const first = begin();
    if (!TURNS[turn]!.passesTime) {
      const struck = begin();
      TURNS[turn]!.befall(struck);
      return changesFrom(first.records, struck.records);
    }
    const [early, late, unharmed] = [0, 1, 2].map(() => new Twin(first.player)) as [Twin, Twin, Twin];
    const { claims } = this.repertoire;
    const due = claimDue(early, late, claims);
    const gone = this.befall(early, turn);
    this.befall(late, turn);
    const aftermath = new Aftermath(early, late, claims);
    aftermath.begin(player.now);
    return [...gone, ...missingLetters(unharmed, late), ...aftermath.lossesOf(due)];
  }

  /** Gives what it takes of all that he owns, and that he hasn't paid with. */
  private befall(twin: Twin, turn: string): Loss[] {
    const owned = () => this.books.map(([, { server }]) => server(twin.player));
    const [before, letters] = structuredClone([owned(), twin.letters] as const);
    twin.news = nothing();
    TURNS[turn]!.befall(twin);
    const after = owned();
    const costs = new Map(lotsOf(twin.news.costs).map(({ itemid, itemcount }) => [`${itemid}`, itemcount]));
    // the client reads some counts as currencies, though nobody ever gains them
    const isHis = (key: string) => !Coin.isCoin(Number(key)) || tally(twin.player, 'gained', 'ever', Number(key)) > 0;
    const goods = this.books.flatMap(([about], i) => {
      const isLess = ([key, had]: [string, unknown]) => {
        const has = after[i]![key];
        return typeof had === 'number' ? Number(has ?? 0) < had - (costs.get(key) ?? 0) : had && !has;
      };
      const less = Object.entries(before[i]!).filter((entry) => isHis(entry[0]) && isLess(entry));
      return less.length ? [{ about, says: JSON.stringify(Object.fromEntries(less.slice(0, NAMED))) }] : [];
    });
    const post = letters.filter(isThereAt(twin.player.now)).flatMap(({ id, title, attached }) => {
      const lost = without(attached, twin.letters.find((letter) => letter.id === id)?.attached);
      return lost.length ? [{ about: title, says: `${show(lost)} out of the letter` }] : [];
    });
    return [...goods, ...post];
  }
}

/** One claims everything. Gives what was their due before: that he claims much may be worth something by itself. */
function claimDue(early: Twin, late: Twin, requests: readonly Request[]): Income {
  const due = new Income(early.endBattles().map(([request, lots]) => [nameOf(request), lots]));
  const all = new Income().claim(early, requests);
  for (const request of requests) {
    const lots = all.get(nameOf(request))!;
    if (lots.length) due.set(nameOf(request), without(lots, without(lots, late.sound(request)?.gains)));
  }
  return due;
}

/** Names the first thing in each record that is less, gone or another. */
function changesFrom(before: Twin['records'], after: Twin['records']): Loss[] {
  return [...before].flatMap(([key, record]) => {
    const change = changeFrom(record, after.get(key));
    return change ? [{ about: key.slice(0, key.lastIndexOf('.')), says: change }] : [];
  });
}

function changeFrom(before: unknown, after: unknown, path = ''): string | undefined {
  if (before && after && typeof before === 'object') {
    for (const [name, value] of Object.entries(before)) {
      const change = changeFrom(value, (after as Record<string, unknown>)[name], `${path}.${name}`);
      if (change) return change;
    }
    return undefined;
  }
  // what comes to him at a login is welcome
  const isKept =
    typeof before === 'number' ? Number(after ?? 0) >= before : !before || isDeepStrictEqual(before, after);
  return isKept ? undefined : `${path} ${JSON.stringify(before)}, and leaves ${JSON.stringify(after)}`;
}

/** What somebody is sent who is there each day. He may have left more unclaimed. */
function missingLetters(unharmed: Twin, late: Twin): Loss[] {
  const turned = unharmed.player.now;
  // an event that begins later may be over for who wasn't there
  for (let night = 0; night < WEEK && unharmed.player.zone.day < late.player.zone.day; night++) unharmed.skipNights(1);
  const mine = new Income().open(late.letters.filter(isThereAt(late.player.now)));
  const his = new Income().open(unharmed.letters.filter(({ sent }) => sent >= turned));
  return [...his].flatMap(([about, lots]) => {
    const lost = isLeftover(about) ? [] : without(lots, mine.get(about));
    return lost.length ? [{ about, says: `${show(lost)} out of the letter` }] : [];
  });
}
