/*
 * Raises a player's blessing by level, grade and stones, measured by all the heroes he has ever
 * had. Heroes are first noted in a list that only grows; experience and the sum of stars are
 * worked out from that list, so losing a hero takes nothing away. A request makes one step, sends
 * the new state, then the answer, and last reports the changed strength. Deeds that may bring new
 * heroes only mark the player, and the list is brought up to date afterwards.
 */
import { BlessingAction, BlessingCmd, BlessingItem, BlessingCode as Code } from '#features/blessing/BlessingCmd';
import { nextStoneStep } from '#features/blessing/blessingRules';
import { BlessingGradeTpl } from '#features/blessing/tpl/BlessingGradeTpl';
import { BlessingLevTpl } from '#features/blessing/tpl/BlessingLevTpl';
import { heroesOf, heroStars } from './card/index.ts';
import {
  Coin,
  countOf,
  did,
  FAILED,
  type Feature,
  FunID,
  give,
  isOpen,
  kept,
  need,
  type Player,
  parameter,
  pay,
  Resident,
  refuse,
} from './kit/index.ts';

/** From this star on a hero counts for the grade. */
const COUNTS_FROM = 5;

const blessingOf = kept('blessing', () => ({ lev: 0, grade: 0, stone: 0 }));
/** Every hero at every star that a player has had. Each has brought experience, once. */
const seenOf = kept('blessing.seen', () => ({ cardids: [] as number[] }));

/**
 * Several deeds in a row leave a single mark, so the heroes are gone through once in `afterwards`
 * and not at each deed.
 */
const stale = new WeakSet<Player>();
const markStale = (player: Player) => void stale.add(player);

/** Gives whether any of his heroes was new. */
function noteHeroes(player: Player): boolean {
  const seen = seenOf(player);
  const known = seen.cardids.length;
  // This also runs while the blessing is closed, so that `tell` can make up for those heroes once
  // it opens.
  seen.cardids = [...new Set([...seen.cardids, ...heroesOf(player).map(({ cardid }) => cardid)])];
  return seen.cardids.length > known;
}

/** Whether a hero brings experience as he reaches his star. */
export const bringsExp = (player: Player, cardid: number) =>
  isOpen(player, FunID.BLESSING) && !seenOf(player).cardids.includes(cardid);

const rowsSeen = (player: Player) => seenOf(player).cardids.map((cardid) => heroStars.row(cardid));

/** Each kind at the highest star that it has had. */
function starsOf(player: Player): number {
  // A kind seen at stars 5 and 6 adds 6, not 11; one that never got beyond 4 adds nothing.
  const best = new Map<number, number>();
  for (const { sign, star } of rowsSeen(player))
    if (star >= COUNTS_FROM) best.set(sign, Math.max(star, best.get(sign) ?? 0));
  return [...best.values()].reduce((sum, star) => sum + star, 0);
}

/** Experience is a measure, and never spent. What was earned before the blessing opened comes then. */
function tell(player: Player): void {
  if (!isOpen(player, FunID.BLESSING)) return;
  // Pays the difference to what he holds, so calling it again pays nothing twice: heroes worth 150
  // in all and 100 in hand give 50. This works only as long as nothing takes the experience away.
  const owed = rowsSeen(player).reduce((sum, { blessExp }) => sum + (blessExp || 0), -countOf(player, Coin.BLESS_EXP));
  if (owed > 0) give(player, [Coin.BLESS_EXP, owed]);
  const { lev, grade, stone } = blessingOf(player);
  player.send(BlessingCmd.MSG_BLESS, {
    blessingLv: lev,
    blessingRank: grade,
    useStoneNum: stone,
    heroMaxStar: starsOf(player),
  });
}

function rise(player: Player, action: number): number {
  const blessing = blessingOf(player);
  if (action === BlessingAction.LEVEL) {
    const { reqExp } = need(BlessingLevTpl.peek(blessing.lev + 1), Code.NO_LEVEL);
    // Compared but not paid: `reqExp` is a total to be reached, as `reqStar` is for the grade.
    need(countOf(player, Coin.BLESS_EXP) >= reqExp, Code.EXP_SHORT);
    blessing.lev++;
    return Code.LEVELLED;
  }
  if (action === BlessingAction.GRADE) {
    const { reqStar } = need(BlessingGradeTpl.peek(blessing.grade + 1), Code.NO_GRADE);
    need(starsOf(player) >= reqStar, Code.STARS_SHORT);
    blessing.grade++;
    return Code.GRADED_UP;
  }
  if (action !== BlessingAction.STONES) refuse(FAILED);
  // `stone` is the sum of stones used so far, and the next step follows from it. It grows only
  // after the payment has gone through.
  const { cost, allowed } = need(nextStoneStep(blessing), Code.NO_STEP);
  need(allowed, Code.OVER_THE_LIMIT);
  pay(player, [parameter(BlessingItem.STONE), cost], Code.STONES_SHORT);
  blessing.stone += cost;
  return Code.STONES_USED;
}

/** All heroes grow by the many that a player has had. */
export const blessing: Feature = {
  after: ['card'],
  funcId: FunID.BLESSING,
  closed: Code.NO_LEVEL,
  enter(player) {
    noteHeroes(player);
    tell(player);
  },
  afterwards(player) {
    // The mark is removed whether or not a new hero turns up, and the client hears only of a real
    // change.
    if (stale.delete(player) && noteHeroes(player)) tell(player);
  },
  deeds: { gotHero: markStale, strengthChanged: markStale, reachedLevel: tell },

  requests: {
    [BlessingCmd.REQ_OPER](player, { action }) {
      const ret = rise(player, action);
      tell(player);
      player.send(BlessingCmd.REQ_OPER, { action, ret });
      did(player, 'strengthChanged');
    },
  },
  refused: (player, ret, cmd) =>
    ret === FAILED ? player.result(cmd, ret) : player.send(BlessingCmd.REQ_OPER, { ret }),

  owns: (person) => (person instanceof Resident ? {} : { blessing: blessingOf(person) }),
  look(person) {
    if (person instanceof Resident) return {};
    const { lev, grade, stone } = blessingOf(person);
    return { blessinglv: lev, blessingrank: grade, blessingstone: stone };
  },

  veteran(player) {
    Object.assign(blessingOf(player), { lev: 18, grade: 4, stone: 40 });
    give(player, [parameter(BlessingItem.STONE), 80]);
  },
};
