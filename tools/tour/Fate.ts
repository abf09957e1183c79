import { isDeepStrictEqual } from 'node:util';
import { type Chance, give, lotsOf, pay } from '../../world/server/game/kit/index.ts';
import type { Player } from '../../world/server/game/Player.ts';
import { Aftermath, isLeftover } from './Aftermath.ts';
import type { Loss } from './Findings.ts';
import { Income, isThereAt, nameOf, show, without } from './Income.ts';
import type { Repertoire } from './Repertoire.ts';
import { changesFrom, ownOf, PASSING } from './records.ts';
import { type Letter, nothing, type Request, Twin } from './Twin.ts';
import { TURNS } from './turns.ts';

/** At most so many other things he begins before it. */
const BEGUN = 24;
/** As many nights as events mostly last. */
const WEEK = 7;

/**
 * Holds the world to what its players have earned. Of two twins who do the same, one claims all that is his due before a turn
 * of fate, and the other after it: in the end he may have no less, in his bag or in a letter. A third, whom nothing befalls but
 * the days, may get no letter that stays away from him. Where no time passes, the world has to remember the same as without it;
 * where it does, whatever he has for good or has paid for.
 */
export class Fate {
  constructor(
    private readonly repertoire: Repertoire,
    private readonly chance: Chance,
  ) {}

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
      // who comes back finds his battles fought
      for (const twin of [first, struck]) twin.endBattles();
      const post = first.game.roles.flatMap(({ id }) => lackingTo(struck, first.lettersTo(id), id));
      return [...changesFrom(first.records, struck.records, struck.player.zone.day), ...post];
    }
    const [early, late, unharmed] = [0, 1, 2].map(() => new Twin(first.player)) as [Twin, Twin, Twin];
    const { claims } = this.repertoire;
    const due = claimDue(early, late, claims);
    const gone = befall(early, turn);
    befall(late, turn);
    // what he claims may cost him a place
    const letters = missingLetters(unharmed, late);
    const aftermath = new Aftermath(early, late, claims);
    aftermath.begin(player.now);
    const wasted = begun.flatMap((deed) => wasteOf(first, turn, deed));
    return [...gone, ...wasted, ...letters, ...aftermath.lossesOf(due)];
  }
}

/** Gives what it takes of all that he has for good, and that he hasn't paid with. */
function befall(twin: Twin, turn: string): Loss[] {
  const [before, letters] = [ownOf(twin), structuredClone(twin.letters)];
  twin.news = nothing();
  TURNS[turn]!.befall(twin);
  const after = new Twin(twin.player);
  give(after.player, twin.news.costs);
  return [...changesFrom(before, after.records, twin.player.zone.day, PASSING), ...lackingTo(twin, letters)];
}

/** What he, or whoever else they were sent to, no longer has of these letters, but for those whose days are over. */
const lackingTo = (twin: Twin, letters: readonly Letter[], id = twin.player.id): Loss[] =>
  letters.filter(isThereAt(twin.player.now)).flatMap(({ title, attached, ...letter }) => {
    const lost = without(attached, twin.lettersTo(id).find((one) => one.id === letter.id)?.attached);
    return lost.length ? [{ about: title, says: `${show(lost)} out of the letter` }] : [];
  });

/** One claims all that is their due. Gives that. */
function claimDue(early: Twin, late: Twin, requests: readonly Request[]): Income {
  const due = new Income(early.endBattles().map(([request, lots]) => [nameOf(request), lots]));
  early.quietly(() => {
    for (const request of requests) {
      const gains = late.sound(request)?.gains;
      // of some things there is only one to choose
      if (gains?.length) due.set(nameOf(request), without(gains, without(gains, early.ask(request))));
    }
  });
  return due;
}

/**
 * Who has paid for something has more of it afterwards than who has thrown the same away. A call to others, such as a guild
 * makes, has been heard by then.
 */
function wasteOf(twin: Twin, turn: string, deed: Request): Loss[] {
  const isHis = (key: string) => key.endsWith(`.${twin.player.id}`);
  const { changes = [] } = twin.sound(deed) ?? {};
  const { costs, gains } = twin.news;
  if (!costs.length || gains.length || !changes.every(isHis)) return [];
  const [buyer, spender] = [new Twin(twin.player), new Twin(twin.player)];
  buyer.ask(deed);
  pay(spender.player, costs);
  for (const one of [buyer, spender]) {
    TURNS[turn]!.befall(one);
    // some things begin anew only when somebody asks
    one.ask(deed);
  }
  if (!isDeepStrictEqual(buyer.records, spender.records)) return [];
  return [{ about: nameOf(deed), says: `what he has paid ${show(lotsOf(costs))} for` }];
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
