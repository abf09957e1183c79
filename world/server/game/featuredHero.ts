// The events around one hero: the blessing that its stars bring, and the points that its power is.

import { BlessingCode, BlessingOperate, BlessingRow, blessingOf, stepAt } from '#features/activity/taqing/heroBlessing';
import { SpringAttrCmd } from '#features/activity/taqing/SpringAttrCmd';
import { signOf } from '#features/card/heroTables';
import type { pbHeroBlessingOperate } from '#game/kyr/netconnection/command';
import { details } from './activity/calendar.ts';
import { countedOf, during, type EventRules, type Run, runningFor, tellEvent } from './activity/index.ts';
import { idleEarnings } from './campaign.ts';
import { heroesOf, heroStars, ownedBy, strengthOf } from './card/index.ts';
import {
  asItems,
  did,
  type Feature,
  type Goods,
  HOUR,
  kept,
  lotsOf,
  MINUTE,
  type Person,
  type Player,
  Resident,
  reward,
  times,
} from './kit/index.ts';

/**
 * Merged into the shared Deeds interface, so that did() accepts 'heroPower' with its count and its
 * sign.
 */
declare module './kit/deeds.ts' {
  interface Deeds {
    /** The best power of a hero that an event features has risen by so much; `of` is its sign. */
    heroPower: Plain;
  }
}

/** What the blessing collects, it collects for this long. */
const LONGEST_IDLE = 12 * HOUR;
/**
 * The factor in key1 is written in ten-thousandths: 15 000 pays 1.5 times the income.
 */
const ONE = 10_000;

/**
 * One hero can be held several times under different cardids; the sign is what those copies have
 * in common.
 */
const copiesOf = (player: Player, sign: number) => heroesOf(player).filter(({ cardid }) => signOf(cardid) === sign);

/**
 * The highest star among his copies of the event's hero, whose sign stands in key4 of the run's
 * first row. The leading 0 is the answer when he holds no copy; without it Math.max of nothing
 * would give -Infinity.
 */
const starIn = (player: Player, { rows }: Run): number =>
  Math.max(0, ...copiesOf(player, rows[0]?.key4 ?? 0).map(({ cardid }) => heroStars.row(cardid).star));

// ---- the blessing ----

const blessings = Object.entries(SpringAttrCmd)
  .map(([event, cmd]) => ({ event: Number(event), cmd }))
  .filter(({ event }) => details.rows(event).length > 0)
  .map((one) => ({ ...one, idleOf: kept(`featuredHero.${one.event}`, () => ({ claimedAt: 0 }), during(one.event)) }));
type Blessing = (typeof blessings)[number];

/** By event: the star that he was last told of. */
const toldOf = kept('featuredHero', (): Record<number, number> => ({}));

/**
 * What has gathered since the last claim. A claimedAt of 0 means that he has not claimed in this
 * run, so counting starts at the later of the run's start and his role's creation. Time beyond
 * LONGEST_IDLE is dropped, and goods are worked out for whole minutes: 150 seconds earn two
 * minutes of income.
 */
function collected(player: Player, run: Run, { idleOf }: Blessing, until = player.now) {
  // who comes in the middle of the event begins then
  const since = idleOf(player).claimedAt || Math.max(player.zone.startOf(run.start), player.role.created);
  const seconds = Math.min(LONGEST_IDLE, until - since);
  return { seconds, goods: idleEarnings(player, Math.floor(seconds / MINUTE)) };
}

const idleStep = (player: Player, run: Run) => stepAt(run.rows, BlessingRow.IDLE, starIn(player, run));

/** The income, as many times over as the hero has earned it. */
function multiplied(player: Player, run: Run, blessing: Blessing, until?: number): Goods {
  // A star too low for any idle step yields no goods at all, rather than the plain income.
  const step = idleStep(player, run);
  return step ? times(collected(player, run, blessing, until).goods, step.key1 / ONE) : [];
}

/**
 * What the activity feature asks of each blessing event. The debt is counted up to the run's end
 * instead of the present moment, but LONGEST_IDLE still caps it from the last claim. The record
 * shows the plain income, before the star's factor.
 */
const blessingRules = (blessing: Blessing): EventRules => ({
  // it goes on collecting after he has last looked
  owes: (player, run) => [multiplied(player, run, blessing, player.zone.startOf(run.end))],
  record(player, run) {
    const { seconds, goods } = collected(player, run, blessing);
    return { heroblessing: { starlv: starIn(player, run), guajiTime: seconds, seeReward: asItems(goods) } };
  },
});

function claim(player: Player, run: Run, blessing: Blessing): number {
  if (!idleStep(player, run)) return BlessingCode.ER_StarLv;
  const goods = multiplied(player, run, blessing);
  // Less than a full minute gives empty goods, and the claim is turned down before claimedAt
  // moves, so the seconds go on adding up.
  if (!lotsOf(goods).length) return BlessingCode.ER_NoTime;
  // The unfinished minute is carried over: after 150 seconds claimedAt becomes 30 seconds ago. At
  // the cap the remainder is 0, so surplus time is lost. The goods must be worked out before this
  // line, since multiplied reads the same claimedAt.
  blessing.idleOf(player).claimedAt = player.now - (collected(player, run, blessing).seconds % MINUTE);
  reward(player, goods);
  return BlessingCode.ER_SUCC;
}

/**
 * Makes the handler of one blessing's command. The event is told again before the result goes out,
 * also when a claim fails or another operation is asked for; without a run he gets just the code.
 */
const answer =
  (blessing: Blessing) =>
  (player: Player, { operate }: pbHeroBlessingOperate): void => {
    const run = runningFor(player, blessing.event);
    let ret: number = run ? BlessingCode.ER_SUCC : BlessingCode.ER_Unknow;
    if (run && operate === BlessingOperate.CLAIM) ret = claim(player, run, blessing);
    if (run) tellEvent(player, run);
    player.send(blessing.cmd, { operate, ret });
  };

/**
 * The attributes that running blessings give to a player at his present star. Residents get none,
 * and a blessing without a run or a matching step adds nothing to the list.
 */
function blessedOf(person: Person) {
  if (person instanceof Resident) return [];
  return blessings.flatMap(({ event }) => {
    const run = runningFor(person, event);
    return (run && blessingOf(run.rows, starIn(person, run))) ?? [];
  });
}

/**
 * Tells him of the event again when his star differs from the one last told. With no run the star
 * counts as 0, so the end of an event is noticed as well and his strength is worked out without
 * the blessing.
 */
function noteStars(player: Player): void {
  const told = toldOf(player);
  for (const { event } of blessings) {
    const run = runningFor(player, event);
    const star = run ? starIn(player, run) : 0;
    if (star === (told[event] ?? 0)) continue;
    told[event] = star;
    if (run) tellEvent(player, run);
    did(player, 'strengthChanged');
  }
}

// ---- the points ----

const isPoints = ({ actionID }: Run['rows'][number]) => actionID === 'heroPower';
/**
 * An event may have several heroPower rows; the set keeps its id once, so that its points are not
 * looked at twice.
 */
const contests = [...new Set(details.all.filter(isPoints).map(({ actID }) => actID))];

const pointsRules: EventRules = {
  record: (player, run) => ({ value: countedOf(player, run, run.rows.find(isPoints)!) }),
};

/** Power is slow to work out, so it is looked at only after something may have raised it. */
const stale = new WeakSet<Player>();
const markStale = (player: Player) => void stale.add(player);

/**
 * Delete both asks and clears the mark, so the slow part runs once for any number of changes since
 * the last look.
 */
function notePower(player: Player): void {
  if (!stale.delete(player)) return;
  for (const run of contests.flatMap((event) => runningFor(player, event) ?? [])) {
    const row = run.rows.find(isPoints)!;
    const owner = ownedBy(player);
    const best = Math.max(0, ...copiesOf(player, row.actionSub).map((held) => strengthOf(held, owner).power));
    // What is reported is the rise over the points already counted: a best of 5000 with 4200
    // counted reports 800. If the power has fallen the difference is negative and nothing is told,
    // so points are not taken back.
    const count = best - countedOf(player, run, row);
    if (count > 0) did(player, 'heroPower', { count, of: row.actionSub });
  }
}

/**
 * Stars go first, because a changed star is told as strengthChanged, which marks the power as
 * stale for notePower.
 */
function note(player: Player): void {
  noteStars(player);
  notePower(player);
}

export const featuredHero: Feature = {
  after: ['activity', 'card'],
  events: Object.fromEntries([
    ...blessings.map((blessing) => [blessing.event, blessingRules(blessing)]),
    ...contests.map((event) => [event, pointsRules]),
  ]),
  requests: Object.fromEntries(blessings.map((blessing) => [blessing.cmd, answer(blessing)])),
  owns: (person) => ({ blessed: blessedOf(person) }),
  deeds: { strengthChanged: markStale, gotHero: markStale, reachedLevel: markStale },
  enter: markStale,
  // A run may begin with the new day, so the power is looked at even if nothing has raised it.
  newDay(player) {
    markStale(player);
    note(player);
  },
  afterwards: note,
};
