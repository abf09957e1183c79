/*
 * Lets players lend heroes to friends and borrow theirs for two trials. Loans are held per player
 * in a daily store, one record for what is lent and one for what is hired, both keyed by trial. A
 * request first checks that the trial is open, then validates, writes the store and sends the new
 * entry. Offers are looked up in the friends' own records, or worked out on the spot for
 * residents, so listing and hiring share the same lookup.
 */
import { Camp } from '#features/card/Camp';
import { toHero } from '#features/card/strength/Hero';
import { hireLimit, SupportCmd, SupportCode, SupportFuncType, SupportType } from '#features/EndlessPractice/SupportCmd';
import type { Id } from '#game/kyr/netconnection/Id';
import { type HeldHero, heroesOf, ownedBy, strengthOf } from '../card/index.ts';
import { friendsOf } from '../friend/relations.ts';
import {
  DAILY,
  type Feature,
  FunID,
  kept,
  need,
  needOpen,
  type Person,
  type Player,
  parameter,
  Resident,
  type Zone,
} from '../kit/index.ts';

/** A hero as it was when it was lent. */
interface Loan {
  lender: Id;
  held: HeldHero;
  power: number;
  /**
   * For a player's loan the moment of lending, for a resident's the start of the zone's day.
   */
  time: number;
}

const TRIALS: Readonly<Record<number, number>> = {
  [SupportFuncType.ENDLESS_PRACTICE]: FunID.ENDLESS_PRACTICE,
  [SupportFuncType.CAMP_PRAC]: FunID.CAMP_PRAC,
};
/** Among so many of his best heroes a resident picks the one that he lends. */
const GENEROSITY = 4;

/** By trial. */
const loansOf = kept('support', () => ({ lent: {} as Record<number, Loan>, hired: {} as Record<number, Loan> }), DAILY);

/** The camps take turns, a day each. */
export const campOn = (day: number): number => (day - 1) % Camp.campArr.length;

/**
 * Only the camp trial restricts heroes: on day 1 `campOn` gives 0, so just heroes of camp 0 pass.
 */
const fits = ({ day }: Zone, trial: number, held: HeldHero) =>
  trial !== SupportFuncType.CAMP_PRAC || toHero(held).camp === campOn(day);

function ratedHeroes(person: Person, zone: Zone, trial: number) {
  const owned = ownedBy(person);
  return heroesOf(person)
    .filter((held) => fits(zone, trial, held))
    .map((held) => ({ held, level: held.lev, power: strengthOf(held, owned).power }));
}

/** What a friend lends for a trial in a zone, if anything. */
function loanOf(friend: Person, zone: Zone, trial: number): Loan | undefined {
  if (!(friend instanceof Resident)) {
    const loan = loansOf(friend).lent[trial];
    return loan && fits(zone, trial, loan.held) ? loan : undefined;
  }
  // `ratedHeroes` builds a new array, so sorting in place leaves the friend's own list as it was.
  const best = ratedHeroes(friend, zone, trial).sort((a, b) => b.power - a.power);
  if (!best.length) return undefined;
  // Hiring calls this again after the page has been shown, so the draw is keyed by resident, trial
  // and day and by nothing that differs between the two calls. With fewer than four fitting
  // heroes, the slice is simply shorter.
  const { held, power } = zone.chance('lends', friend.id, trial, zone.day).pick(best.slice(0, GENEROSITY));
  return { lender: friend.id, held, power, time: zone.startOf(zone.day) };
}

/**
 * Gives nothing if no hero was hired or the lender can't be found. The spread is shallow: `held`
 * is still the stored object.
 */
export function hiredFor(player: Player, trial: number): (Loan & { owner: Person }) | undefined {
  const loan = loansOf(player).hired[trial];
  const owner = loan && player.game.personOf(loan.lender);
  return owner ? { ...loan, owner } : undefined;
}

const entryOf = ({ game }: Player, { lender, held, power, time }: Loan) => ({
  cardid: held.cardid,
  cardonlyid: held.cardonlyid,
  cardLev: held.lev,
  scoreVal: power,
  szName: game.personOf(lender)?.name,
  onlyId: lender,
  time,
});

function tellPage(player: Player, fromType: number, pageId: number): void {
  const { lent, hired } = loansOf(player);
  const entries = (...loans: (Loan | undefined)[]) => loans.flatMap((loan) => (loan ? entryOf(player, loan) : []));
  // A function, so that the friends' heroes aren't rated when only the player's own loan is asked
  // for.
  const offered = () => friendsOf(player).map((friend) => loanOf(friend, player.zone, fromType));
  const infos = pageId === SupportType.MYSUPPORT ? entries(lent[fromType]) : entries(...offered());
  player.send(SupportCmd.PAGE, { fromType, pageId, infos, hireLog: entries(hired[fromType]) });
}

function tellLent(player: Player): void {
  for (const trial of Object.values(SupportFuncType)) tellPage(player, trial, SupportType.MYSUPPORT);
}

/**
 * The trial comes from the client. One that isn't in the table yields undefined, which `need` has
 * to stop before the number is used as a key in the store.
 */
const needTrial = (player: Player, trial: number) => needOpen(player, need(TRIALS[trial]));

/** For each of the two trials, a player lends one hero a day to his friends, and hires one of theirs. */
export const support: Feature = {
  enter: tellLent,
  newDay: tellLent,
  refused: (player, code) => player.result(SupportCmd.RESULT, code),
  requests: {
    [SupportCmd.PAGE](player, { fromType, pageId }) {
      needTrial(player, fromType);
      tellPage(player, fromType, pageId);
    },
    [SupportCmd.REQ_DISPATCH](player, { cardonlyId, fromType }) {
      needTrial(player, fromType);
      const { lent } = loansOf(player);
      const held = need(
        heroesOf(player).find(({ cardonlyid }) => cardonlyid === cardonlyId),
        SupportCode.NO_SUCH_HERO,
      );
      // The entry stays until the daily store begins anew, so a loan can't be swapped or withdrawn
      // here.
      need(!lent[fromType], SupportCode.LENT_TODAY);
      need(fits(player.zone, fromType, held), SupportCode.WRONG_CAMP);
      const { power } = strengthOf(held, ownedBy(player));
      // The copy freezes the hero and its power, so later changes to the hero don't reach those
      // who hire it.
      const loan = { lender: player.id, held: copyOf(held), power, time: player.now };
      lent[fromType] = loan;
      player.send(SupportCmd.MSG_ENTRY, { fromType, pageId: SupportType.MYSUPPORT, info: entryOf(player, loan) });
      for (const friend of friendsOf(player)) {
        if (!(friend instanceof Resident) && friend.entered) tellPage(friend, fromType, SupportType.SUPPORT_ME);
      }
    },
    [SupportCmd.REQ_HIRE](player, { onlyId, cardonlyId, fromType }) {
      needTrial(player, fromType);
      const { hired } = loansOf(player);
      need(!hired[fromType], SupportCode.HIRED_TODAY);
      const friend = need(
        friendsOf(player).find(({ id }) => id === onlyId),
        SupportCode.NO_FRIEND,
      );
      const offer = loanOf(friend, player.zone, fromType);
      // The client names the hero it saw. If the friend now offers another or none, the expression
      // is falsy and the hire is refused.
      const loan = need(offer?.held.cardonlyid === cardonlyId && offer, SupportCode.NOT_LENT);
      // The limit is worked out from the player's own heroes that fit this trial today; a power
      // equal to it still passes.
      need(loan.power <= hireLimit(ratedHeroes(player, player.zone, fromType), parameter), SupportCode.TOO_WEAK);
      hired[fromType] = copyOf(loan);
      player.send(SupportCmd.MSG_ENTRY, { fromType, pageId: SupportType.SUPPORT_ME, info: entryOf(player, loan) });
    },
  },
};

/**
 * Goes through JSON, so it suits plain data only: undefined fields vanish and class instances lose
 * their methods.
 */
const copyOf = <Kept>(kept: Kept): Kept => JSON.parse(JSON.stringify(kept));
