import { BERSERK_MOST, ticketsFor } from '#features/activity/berserk';
import { WorldBossCmd } from '#features/activity/worldBoss/WorldBossCmd';
import {
  WorldBossCode as Code,
  monsterIn,
  multiplierOf,
  WorldBossOper,
  WorldBossRows,
} from '#features/activity/worldBoss/worldBossRules';
import type { Run } from './activity/calendar.ts';
import { controls, details } from './activity/calendar.ts';
import { runningFor, tellEvent } from './activity/index.ts';
import { Mode, monsterSide, pooled, teamSide } from './combat/index.ts';
import type { Levelled } from './combat/setup.ts';
import type { Feature } from './Feature.ts';
import { teamOf } from './format/index.ts';
import { Counter, countOf, DAILY, FunID, need, parameter, pay, times } from './kit/index.ts';
import type { Player } from './Player.ts';

const ID = FunID.WORLD_BOSS;
const BATTLE = 2033;
const FREE_A_DAY = 1;
/** More than any team takes off it. */
const POOL = 1e10;
/** Each day it has one status of each list. */
const BUFFS = { camp: [784401, 784402], work: [784403, 784404, 784405] };

const freeFights = new Counter('worldBoss.free', DAILY);

const buffsOn = ({ nDay }: Run) => ({
  campbuff: BUFFS.camp[nDay % BUFFS.camp.length]!,
  workbuff: BUFFS.work[nDay % BUFFS.work.length]!,
});

const fighting = new Mode<{ challenges: number }>('worldBoss', {
  busy: Code.FIGHTING,
  // it can't be beaten, so every battle counts as won
  settle(_, { damage, ticket: { challenges } }) {
    const multiplier = Math.max(1, multiplierOf(details.rows(ID), damage));
    return { win: true, parm1: damage, prize: times(controls.row(ID).orther, multiplier * challenges) };
  },
});

function challenge(player: Player, isBerserk: boolean): void {
  const run = need(runningFor(player, ID), Code.FAILED);
  const { key2: ticket } = need(
    run.rows.find(({ subType }) => subType === WorldBossRows.BOSS),
    Code.FAILED,
  );
  const left = teamSide(teamOf(player));
  need(left.fighters.length, Code.NO_TEAM);
  fighting.needIdle(player);
  // the button says that it is free, so no ticket goes with it
  const isFree = freeFights.of(player) < FREE_A_DAY;
  const challenges = isFree ? 1 : ticketsFor(isBerserk, countOf(player, ticket), parameter(BERSERK_MOST));
  if (isFree) freeFights.add(player, 1);
  else pay(player, [ticket, challenges], Code.NO_TICKET);
  const buffs = Object.values(buffsOn(run)).map((status): Levelled => [status, 1]);
  const boss = pooled(monsterSide(`${monsterIn(details.rows(ID))}_4`), POOL);
  fighting.fight(player, { ins: BATTLE, left, right: { ...boss, buffs } }, { challenges });
  tellEvent(player, run);
}

/** The boss whose prize grows with the damage. Its eggs are a kind of draw, and need only rows. */
export const worldBoss: Feature = {
  events: {
    [ID]: {
      record: (player, run) => ({ worldboss: { ...buffsOn(run), freefight: FREE_A_DAY - freeFights.of(player) } }),
    },
  },
  requests: {
    [WorldBossCmd.REQ_OPER]: (player, { operate }) => challenge(player, operate === WorldBossOper.CRAZY_FIGHT),
  },
};
