/*
 * Lets a player climb the floors of each element by fighting and sweep the floors he has already
 * beaten. A request is checked for operation, floor and weekday, then goes to sweep if the floor
 * is cleared and to fight if not. A sweep pays at once, while a fight pays its first prize only
 * when the battle is settled as won. The highest cleared floor is kept for good, whereas used and
 * bought attempts are counted by the day. Both ways end by sending the player his whole state
 * again.
 */
import { BitVal, EleInsCmd, EleInsCode, EleInsOper } from '#features/eleIns/EleInsCmd';
import { EleInsOpenTpl } from '#features/eleIns/EleInsOpenTpl';
import { EleInsTpl } from '#features/eleIns/EleInsTpl';
import { ATTEMPT_PRICE, attemptsOf, lineUpOf } from '#features/eleIns/eleInsRules';
import { Mode, packSide, teamSide } from './combat/index.ts';
import { powerOf, teamOf } from './format/index.ts';
import {
  Coin,
  DAILY,
  did,
  type Feature,
  FunID,
  kept,
  need,
  type Player,
  parameter,
  pay,
  reward,
  table,
  times,
} from './kit/index.ts';
import { privilegeOf } from './vip/index.ts';

declare module './kit/deeds.ts' {
  interface Deeds {
    /** Beaten or swept, by the element `of`. */
    clearedRealmFloor: Plain;
  }
}

const elements = table(EleInsOpenTpl, { foes: '#怪物|s' });
export const realmFloors = table(EleInsTpl);
/** The highest floor of each element. */
const clearedOf = kept('eleIns', (): Record<number, number> => ({}));
const todayOf = kept('eleIns.today', () => ({ used: 0, buy: 0 }), DAILY);

const floorsOf = (element: number) => realmFloors.all.filter(({ type }) => type === element);
/**
 * One number per element is enough because ids rise with the floors: everything up to the stored
 * id counts as cleared. An element without a record counts as 0.
 */
const isCleared = (player: Player, { id, type }: EleInsTpl) => id <= (clearedOf(player)[type] ?? 0);

function tell(player: Player): void {
  const details = elements.all.map(({ type }) => ({
    instype: type,
    details: floorsOf(type)
      .filter((floor) => isCleared(player, floor))
      .map(({ id }) => ({ itemid: id, itemcount: 1 << BitVal.BV_FIGHT })),
  }));
  player.send(EleInsCmd.MSG_INFO, { ...todayOf(player), buyUsed: todayOf(player).buy, details });
}

const climbing = new Mode<{ floor: number }>('eleIns', {
  busy: EleInsCode.FIGHTING,
  settle(player, { win, ticket }) {
    const { id, type, firstRwd } = realmFloors.row(ticket.floor);
    // Can overwrite without comparing, since fight admits no floor but the first uncleared one.
    if (win) clearedOf(player)[type] = id;
    if (win) did(player, 'clearedRealmFloor', { of: type });
    tell(player);
    return win ? { prize: firstRwd } : undefined;
  },
});

/** A first clear takes no attempt. */
function fight(player: Player, { id, type, insID: ins, recCp }: EleInsTpl): void {
  // Floors cannot be skipped: with three cleared, only the fourth is accepted.
  need(floorsOf(type).find((floor) => !isCleared(player, floor))?.id === id);
  need(powerOf(player) >= recCp, EleInsCode.TOO_WEAK);
  const left = teamSide(teamOf(player, lineUpOf(type)));
  need(left.fighters.length);
  climbing.fight(player, { ins, left, right: packSide(ins, elements.row(type).foes, recCp) }, { floor: id });
}

function sweep(player: Player, floor: EleInsTpl, oper: number): void {
  const today = todayOf(player);
  const { left, buyable } = attemptsOf(today, parameter, (type) => privilegeOf(player, type));
  // who was asked for a price before midnight has free ones by now
  const buys = oper !== EleInsOper.EV_FIGHT && !left;
  const most = need(buys ? buyable : left, EleInsCode.NO_ATTEMPTS);
  // With no attempts left and 3 to buy, EV_QUICK pays for 3 and adds 3 to both buy and used. The
  // other operations take one.
  const count = oper === EleInsOper.EV_QUICK ? most : 1;
  if (buys) {
    // Payment comes before the counters, so that a refused one leaves them untouched.
    pay(player, [Coin.YB, count * ATTEMPT_PRICE], EleInsCode.NO_DIAMONDS);
    today.buy += count;
  }
  today.used += count;
  reward(player, times(floor.wipeRwd, count));
  did(player, 'clearedRealmFloor', { of: floor.type, count });
  tell(player);
}

/** The elemental realm. */
export const eleIns: Feature = {
  funcId: FunID.ELEINS,
  enter: tell,
  newDay: tell,
  requests: {
    [EleInsCmd.REQUEST](player, { emVal, parm1 }) {
      const floor = need(emVal >= EleInsOper.EV_FIGHT && emVal <= EleInsOper.EV_QUICK && realmFloors.get(parm1));
      // A weekday of 7 becomes 0, while 1 to 6 stay as they are.
      need(elements.row(floor.type).open.includes(player.zone.weekday % 7), EleInsCode.CLOSED_TODAY);
      if (isCleared(player, floor)) return sweep(player, floor, emVal);
      // A floor that is not cleared can only be fought, not swept.
      need(emVal === EleInsOper.EV_FIGHT);
      fight(player, floor);
    },
  },
  veteran(player) {
    // The element of type 1 gets index 3, its fourth floor, and each further type one floor more.
    for (const { type } of elements.all) clearedOf(player)[type] = floorsOf(type)[2 + type]!.id;
  },
  wishes: {
    '副本/元素秘境层数': {
      hint: '各系已通关的层数',
      grant(player, passed = 0) {
        // 0 wipes the progress; 3 stores the id at index 2. A number beyond the last floor is
        // refused.
        for (const { type } of elements.all) clearedOf(player)[type] = passed && need(floorsOf(type)[passed - 1]).id;
        tell(player);
      },
    },
  },
};
