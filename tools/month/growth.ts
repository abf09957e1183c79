// How he makes his heroes stronger.

import { isOffered } from '#features/activity/optionSummon/optionRules';
import { OptionSummonTpl } from '#features/activity/tpl/OptionSummonTpl';
import { Camp } from '#features/card/Camp';
import { CardCmd } from '#features/card/CardCmd';
import { nextGradeOf, planLevels, priceOfGrade, stepOf } from '#features/card/cardMain/levelRules';
import { CardFormatCmd } from '#features/card/format/CardFormatCmd';
import { FmtType } from '#features/card/format/FmtType';
import { asSlots, pickTeam, relicSlotsAt } from '#features/card/format/formatRules';
import { costsOfStar, type Offering, standInsForCamp, standInsForCopy } from '#features/card/star/starRules';
import { toHero } from '#features/card/strength/Hero';
import { SummonCmd } from '#features/summon/SummonCmd';
import { SummonType } from '#features/summon/SummonType';
import { runningFor } from '../../world/server/game/activity/index.ts';
import { huntedStage } from '../../world/server/game/campaign.ts';
import {
  freePlaces,
  type HeldHero,
  heroesOf,
  heroKinds,
  heroStars,
  holdsOn,
  isInCrystal,
} from '../../world/server/game/card/index.ts';
import { campaignLineUps } from '../../world/server/game/format/teams.ts';
import { Coin, countOf, parameter, table } from '../../world/server/game/kit/index.ts';
import { relicsOf } from '../../world/server/game/relic/owned.ts';
import { levelOf } from '../../world/server/game/role.ts';
import { summons } from '../../world/server/game/summon/pools.ts';
import type { Regular } from './Regular.ts';
import { equip, shop, useThings } from './things.ts';
import { raiseOtherwise } from './ways.ts';

/**
 * Ten of these are enough for affords(), with no look at his diamonds.
 */
const TICKET = 320001;
/** For the summons of events. */
const GOLDEN_TICKET = 320002;
/** Ten summons for diamonds, and what he keeps for small things. */
const [TEN, RESERVE] = [2200, 300];

/** Those who will be given up are raised no higher. */
const FODDER_STAR = 6;

const optionsOf = (event: number) => table(OptionSummonTpl).rows(event);
/**
 * A held hero leads to its row by cardid, and that row's sign leads to its kind, so heroes of one
 * kind with different stars share what kindOf() gives.
 */
const rowOf = ({ cardid }: HeldHero) => heroStars.row(cardid);
const kindOf = (hero: HeldHero) => heroKinds.row(rowOf(hero).sign);
/** Stars tell most, then how rare it is, then what has been put into it. */
const worthOf = (hero: HeldHero) => rowOf(hero).star * 1000 + kindOf(hero).tx * 100 + hero.lev / 10;

function summon(me: Regular): void {
  const { player } = me;
  const draw = (choukatype: number) =>
    me.pays(SummonCmd.REQ_SUMMON, { choukatype, counttype: SummonType.TEN, autosacrifice: true });
  // Without ten tickets he needs 2200 + 300 = 2500 diamonds, so that 300 remain after a round.
  const affords = () => countOf(player, TICKET) >= 10 || countOf(player, Coin.YB) >= TEN + RESERVE;
  // Room comes first, because the rounds below start only with ten free places. It is bought only
  // while he could afford a round, and until a purchase fails.
  while (freePlaces(player) < 10 && affords() && me.pays(CardCmd.REQ_BUY_BAG));
  while (freePlaces(player) >= 10 && affords() && draw(SummonType.ADVANCE));
  // There is no check of his means here: the first round that is not paid for ends it.
  while (freePlaces(player) >= 10 && draw(SummonType.FRIENDSHIP));
  for (const { type, event } of summons.all) {
    // A summon that belongs to no event, or to one that is not running for him, is skipped.
    const run = event ? runningFor(player, event) : undefined;
    if (!run) continue;
    // whom he already has, a copy makes stronger
    const [wish] = optionsOf(event)
      .filter((row) => isOffered(row, run.round, player.zone.day))
      .sort((a, b) => worthOfKind(me, b.cardId) - worthOfKind(me, a.cardId));
    const drawWished = (herocardid: number) =>
      me.pays(SummonCmd.REQ_SUMMON, { choukatype: type, counttype: SummonType.TEN, herocardid });
    // Without an offered row there is no wish, and nothing is drawn. Tickets are counted before
    // every round, so diamonds are not weighed here.
    while (wish && freePlaces(player) >= 10 && countOf(player, GOLDEN_TICKET) >= 10 && drawWished(wish.cardId));
  }
}

/** How far he has come with a kind of hero. */
function worthOfKind(me: Regular, cardid: number): number {
  // Compared by sign, so a hero counts for his kind whatever star he has reached.
  const sign = heroStars.get(cardid)?.sign;
  // The 0 stands for a kind he does not own. Math.max of nothing is -Infinity, and subtracting two
  // of those in the sort would give NaN.
  return Math.max(
    0,
    ...heroesOf(me.player)
      .filter((held) => rowOf(held).sign === sign)
      .map(worthOf),
  );
}

/** Whom he puts his means into: the teams that the campaign asks for. */
function chosen(me: Regular): HeldHero[] {
  let left = heroesOf(me.player).map((held) => ({
    held,
    Sign: rowOf(held).sign,
    Job: kindOf(held).job,
    Cp: worthOf(held),
  }));
  // One team is picked for each entry in insID. They are joined in that order, so the first team's
  // heroes come first in the result, and later steps that go by order serve them first.
  return huntedStage(me.player).insID.flatMap(() => {
    const team = pickTeam(left, FmtType.MAX_NUM);
    // Every hero of a kind just picked drops out, not only the one chosen, so no kind stands in
    // two teams and spare copies remain for raiseStars() to give up.
    left = left.filter(({ Sign }) => team.every((one) => one.Sign !== Sign));
    return team.map(({ held }) => held);
  });
}

/** What he gives up for a hero's next star: the least of his heroes that will do, and stand-ins for what is missing. */
function offeringFor(me: Regular, riser: HeldHero, fodder: readonly HeldHero[]): Offering | undefined {
  const costs = costsOfStar(riser.cardid);
  if (!costs) return undefined;
  // The filter makes a copy, so the splices below take nothing from the caller's list, which
  // serves the next hero too. It also keeps the riser from being given up for himself.
  const left = fodder.filter((hero) => hero !== riser);
  const purse = new Map<number, number>();
  const offering: Required<Offering> = {
    Parm1OnlyId: [],
    Parm1Item: [],
    Parm2OnlyId: [],
    Parm2Item: [],
    Parm3Item: [],
  };
  const fill = (
    count: number,
    fits: (hero: HeldHero) => boolean,
    standIns: readonly number[],
    ids: number[],
    used: number[],
  ) => {
    for (let i = 0; i < count; i++) {
      // The fodder comes sorted by worth, least first, so the first that fits is also the least.
      const at = left.findIndex(fits);
      const item = standIns.find((id) => countOf(me.player, id) > (purse.get(id) ?? 0));
      if (at >= 0) ids.push(...left.splice(at, 1).map(({ cardonlyid }) => cardonlyid));
      else if (item) {
        purse.set(item, (purse.get(item) ?? 0) + 1);
        used.push(item);
      } else return false;
    }
    return true;
  };
  // Copies are filled first, since only one cardid will do for them; the camp costs are less
  // choosy and take from what is left.
  const copies = costs.same.every(({ id, count }) =>
    fill(
      count,
      ({ cardid }) => cardid === id,
      standInsForCopy(id, rowOf(riser).star),
      offering.Parm1OnlyId,
      offering.Parm1Item,
    ),
  );
  const camps = costs.camp.every(({ camp, star, count }) =>
    fill(
      count,
      (hero) => rowOf(hero).star === star && Camp.widen(kindOf(hero).camp).includes(camp),
      standInsForCamp(camp, star),
      offering.Parm2OnlyId,
      offering.Parm2Item,
    ),
  );
  // Plain items are checked against the bag only and are not listed in the offering.
  const pays = costs.items.every(({ dwBaseId, dwCount }) => countOf(me.player, dwBaseId) >= dwCount);
  return copies && camps && pays ? offering : undefined;
}

/** First those who fight; then others, who will be given up for them. */
function raiseStars(me: Regular): void {
  // Each round raises one hero at most and then starts afresh, because a rise uses up heroes and
  // can change who belongs in the teams.
  for (let risen = true; risen; ) {
    risen = false;
    const team = chosen(me);
    // Heroes on whom something still has a hold are not given up, and neither is anyone in a team.
    const fodder = heroesOf(me.player)
      .filter((hero) => !team.includes(hero) && !holdsOn(me.player, hero).length)
      .sort((a, b) => worthOf(a) - worthOf(b));
    // Here the worthiest come first. The filter has made a new array, so reversing it leaves the
    // fodder in its order of least first, on which offeringFor() relies.
    const others = fodder.filter((hero) => rowOf(hero).star < FODDER_STAR).reverse();
    for (const hero of [...team, ...others]) {
      const offering = offeringFor(me, hero, fodder);
      if (!offering) continue;
      // Kept before the request, because success shows only as a changed cardid on the same hero
      // object.
      const { cardid } = hero;
      me.ask(CardCmd.REQ_UPSTAR, { HeroOnlyId: hero.cardonlyid, ...offering });
      // If nothing has changed, the next hero is tried; a round without any rise ends the outer
      // loop.
      risen = hero.cardid !== cardid;
      if (risen) break;
    }
  }
}

/** What was put into those who no longer fight comes back. */
function bringBack(me: Regular): void {
  const team = chosen(me);
  // Level 1 has nothing to return, and those in the crystal are passed over. The highest levels go
  // first, so most has come back if the loop has to stop early.
  const idle = heroesOf(me.player)
    .filter((hero) => hero.lev > 1 && !team.includes(hero) && !isInCrystal(me.player, hero))
    .sort((a, b) => b.lev - a.lev);
  // The first message of the answer decides: anything but a card update ends the loop.
  for (const { cardonlyid } of idle)
    if (me.ask(CardCmd.REQ_CARD_REBORN, { cardonlyid })[0] !== CardCmd.MSG_CARD_UPDATE) break;
}

/** The last of the team first. */
function raiseLevels(me: Regular): void {
  const purse = (id: number) => countOf(me.player, id);
  const raise = (held: HeldHero): boolean => {
    const hero = toHero(held);
    // Settled before any request, so one call makes either a level step or an advance, not both in
    // a row.
    const step = stepOf(hero);
    // The sum grows with either kind of step: 40 + 2 = 42 becomes 43 after one level or after one
    // grade. If it stays the same, the hero could not be raised.
    const before = held.lev + held.insqua;
    if (step === 'level' && planLevels(hero, purse)) me.ask(CardCmd.REQ_UPGRADE, { heroOnlyId: held.cardonlyid });
    if (step === 'advance' && priceOfGrade(nextGradeOf(hero)!).every(({ type, value }) => purse(type) >= value))
      me.ask(CardCmd.REQ_UPGRADE, { heroOnlyId: held.cardonlyid, bQua: true });
    return held.lev + held.insqua > before;
  };
  // some() stops at the first hero who rose, then the teams are picked and sorted again, so the
  // lowest is tried first each time. It ends when a whole pass raises nobody.
  while (
    chosen(me)
      .toSorted((a, b) => a.lev - b.lev)
      .some(raise)
  );
}

/** As the button of the line-up editor does it. */
function lineUp(me: Regular): void {
  const lineUps = campaignLineUps(me.player, me.player.zone.chance('regular'));
  // Line-ups beyond the number of teams the stage asks for are cut off below.
  const teams = huntedStage(me.player).insID.length;
  // Best first, by star and then by level. Each formation splices its share off the front, so no
  // relic is used twice and the first team gets the best.
  const relics = relicsOf(me.player)
    .toSorted((a, b) => b.star - a.star || b.lev - a.lev)
    .map(({ index }) => index);
  const formations = Object.entries(lineUps)
    .slice(0, teams)
    .map(([type, { places, tactic }]) => ({
      ftype: Number(type),
      cardids: places.map(({ id, cell }) => ({ cardonlyid: id, postype: cell })),
      zhenfatype: tactic,
      godweaponindex: asSlots(relics.splice(0, relicSlotsAt(levelOf(me.player), parameter))),
    }));
  me.ask(CardFormatCmd.REQ_FORMAT_MULTI, { formations });
}

/** Whenever he has something new. */
export function grow(me: Regular): void {
  // The order matters: new things and heroes come first, stars use up spare heroes, and what idle
  // heroes give back can then pay for levels. The team is chosen again before the gear, since all
  // this may have changed it.
  useThings(me);
  summon(me);
  raiseStars(me);
  bringBack(me);
  raiseLevels(me);
  equip(me, chosen(me));
  lineUp(me);
}

/** Once a day. */
export function growOtherwise(me: Regular): void {
  // Shopping comes first, so that what he buys can be used at once.
  shop(me);
  raiseOtherwise(me, chosen(me));
}
