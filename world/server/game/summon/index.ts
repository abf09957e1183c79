// Every draw of the game. A new kind needs only rows: its own, its rates and perhaps loop prizes.
import { AdvType } from '#features/Others/AdvCmd';
import {
  LoopCode,
  PrizeState,
  SummonCmd,
  SummonCode,
  SummonParam,
  WISH_PLACES,
  WishListCode,
} from '#features/summon/SummonCmd';
import { isCampWish, isStarWish, SummonType } from '#features/summon/SummonType';
import { heroKinds } from '../card/index.ts';
import { Coin, type Feature, FunID, give, isOpen, need, type Player, parameter, reward } from '../kit/index.ts';
import { levelOf } from '../role.ts';
import { draw } from './draw.ts';
import { turnOf } from './events.ts';
import { summons } from './pools.ts';
import { drawsOf, loops, prizeState, recordOf, tellDraws } from './records.ts';
import { mailMilestones } from './unclaimed.ts';

export { draw } from './draw.ts';
export { drawFrom, heroOf, poolOf, summons } from './pools.ts';
export { recordOf, tellDraws } from './records.ts';

const Ticket = { ADVANCED: 320001, FRIENDSHIP: 320003 } as const;
/** Of each kind that belongs to an event. */
const VETERANS_TICKETS = 24;

/** The wish house shows when its milestones begin anew. */
function nextTurnOfWishes({ zone }: Player) {
  // The first kind of the event speaks for its others. With turns of 7 days and nDay 9, the turn
  // began 2 days ago and its end is 5 days ahead, or sooner if the run stops before that. While
  // the event doesn't run there is no turn, and 0 is told.
  const turn = turnOf(zone, summons.all.find(({ event }) => event === FunID.WISH_HOUSE)!);
  return { value: turn ? zone.startOf(turn.end) : 0 };
}

/**
 * The mail goes first because it needs the stored record of the past turn. A recordOf for that
 * count type puts a fresh record in its place, after which mailMilestones sees no difference and
 * sends nothing.
 */
function beginDay(player: Player): void {
  mailMilestones(player);
  tellDraws(player);
}

export const summon: Feature = {
  enter: beginDay,
  newDay: beginDay,
  standing: { advancedDraws: (player) => recordOf(player, SummonType.ADVANCECOUNT).totalins },
  events: { [FunID.WISH_HOUSE]: { record: nextTurnOfWishes }, [FunID.HEROPOINT]: { packsLast: true } },

  requests: {
    [SummonCmd.REQ_SUMMON](player, order) {
      const { choukatype: type, counttype, herocardid, autosacrifice } = order;
      // The && chain passes on the row itself, so kind is the row. Camp and star wishes are turned
      // away here even if they have a row.
      const kind = need(!isCampWish(type) && !isStarWish(type) && summons.get(type), SummonCode.NO_SUCH_KIND);
      const hasPoints = levelOf(player) >= parameter(SummonParam.POINTS_LEVEL) || isOpen(player, FunID.INTEGRAL_SUMMON);
      need(type !== SummonType.INTEGRAL || hasPoints, SummonCode.CLOSED);
      // The setting is kept between draws and told by tellDraws. An order of another kind leaves
      // it as it was.
      if (type === SummonType.ADVANCE) drawsOf(player).autosacrifice = autosacrifice;
      const drawn = draw(player, kind, order);
      player.result(SummonCmd.RET_SUMMON, SummonCode.DRAWN, {
        parm1: type,
        parm3: counttype,
        parm4: herocardid,
        ...drawn,
      });
    },

    /** It is asked for by count type, or by a summon type that counts under it. */
    [SummonCmd.REQ_GETLOOPRIZE](player, { type, lev }) {
      const loopOf = (countType?: number) => loops.all.find((row) => row.type === countType);
      // The number is tried as a count type first, so that reading wins if it could be either.
      const loop = need(loopOf(type) ?? loopOf(summons.get(type)?.countType), LoopCode.NO_SUCH_PRIZE);
      const [, item = 0, count = 0] = need(
        loop.loopRwd.find(([level]) => level === lev),
        LoopCode.NO_SUCH_PRIZE,
      );
      // For an event whose turn is over this gives an empty record, so old milestones can't be
      // claimed here; they go by mail.
      const record = recordOf(player, loop.type);
      need(prizeState(record, lev) === PrizeState.CAN, LoopCode.NOT_CLAIMABLE);
      record.claimed.push(lev);
      // Once every milestone is claimed the loop restarts: splice(0) empties the list and hands
      // over its levels, and the highest is taken off the count. With 325 draws and a top level of
      // 300, 25 stay for the next loop. The count can't fall below zero, as a level is claimable
      // only once instime has reached it.
      if (loop.resetting && record.claimed.length === loop.loopRwd.length) {
        record.instime -= Math.max(...record.claimed.splice(0));
        record.loops++;
      }
      reward(player, [item, count]);
      tellDraws(player);
      player.result(SummonCmd.REQ_GETLOOPRIZE, LoopCode.CLAIMED);
    },

    [SummonCmd.REQ_SETWISHCARD](player, { type, wishcards }) {
      need(type === SummonType.ADVANCE, WishListCode.WRONG_KIND);
      const { totalins } = recordOf(player, SummonType.ADVANCECOUNT);
      need(totalins >= parameter(SummonParam.DRAWS_FOR_WISHES), WishListCode.FAILED);
      need(wishcards.length <= WISH_PLACES, WishListCode.TOO_MANY);
      const kinds = wishcards.map(({ cardid }) => need(heroKinds.get(cardid), WishListCode.WRONG_HERO));
      // Two heroes of one camp make the set smaller than the list, which refuses it. An empty list
      // passes both checks and so clears the wishes.
      const camps = new Set(kinds.map(({ camp }) => camp));
      need(kinds.every(({ wish }) => wish) && camps.size === kinds.length, WishListCode.WRONG_HERO);
      drawsOf(player).wishes[type] = kinds.map(({ sign }) => sign);
      tellDraws(player);
      player.result(SummonCmd.REQ_SETWISHCARD, WishListCode.SET);
    },
  },
  // A refused draw is answered under the same command as a successful one, other requests under
  // their own.
  refused: (player, code, cmd) => player.result(cmd === SummonCmd.REQ_SUMMON ? SummonCmd.RET_SUMMON : cmd, code),

  deeds: {
    watchedVideo(player, { of }) {
      if (of === AdvType.SUMMON) reward(player, [Ticket.ADVANCED, 1]);
    },
    // The message of draws carries the recruit points too, so it has to be sent again when they
    // grow.
    gained(player, { of }) {
      if (of === Coin.RECRUIT_POINT) tellDraws(player);
    },
  },

  veteran(player) {
    // The numbers fit together: four loops of 300 draws and 60 in the running one make 1260.
    Object.assign(recordOf(player, SummonType.ADVANCECOUNT), {
      totalins: 1260,
      instime: 60,
      loops: 4,
      inevtime: 22,
      inevgottime: 70,
    });
    drawsOf(player).wishes[SummonType.ADVANCE] = [2601, 2501];
    give(player, [
      [Ticket.ADVANCED, 37],
      [Ticket.FRIENDSHIP, 25],
      [Coin.RECRUIT_POINT, 2600],
    ]);
    // Several kinds may cost the same ticket; the set gives it once. Kinds without an event add
    // nothing.
    const tickets = new Set(summons.all.flatMap(({ event, itemCost: [ticket] }) => (event ? ticket! : [])));
    for (const ticket of tickets) give(player, [ticket, VETERANS_TICKETS]);
  },
  wishes: {
    '召唤/累计次数': {
      hint: '计次类型 次数，例如 2 50',
      // Overwrites both counts but leaves loops and claimed milestones alone, so a milestone
      // already claimed in this loop stays claimed.
      grant(player, countType = 0, count = 0) {
        need(count >= 0);
        Object.assign(recordOf(player, countType), { totalins: count, instime: count });
        tellDraws(player);
      },
    },
  },
};
