/*
 * Runs a climb through floors of stages, in which heroes who have won one stage can't fight the
 * next. The floor and its passed stages last, while challenges, sweeps and used heroes are kept by
 * the day. `fight` checks, counts and starts a battle; `settle` notes a win and opens the next
 * floor once all stages are passed. Whatever a request did, `tell` then sends the whole state
 * again.
 */
import { FmtType } from '#features/card/format/FmtType';
import { CHALLENGES_PARAM, GodCastCmd, PillarCode, PillarOpt } from '#features/godCast/GodCastCmd';
import { GodCastTpl, stagesOf } from '#features/godCast/GodCastTpl';
import { Mode, monsterSide, teamSide } from './combat/index.ts';
import type { Side } from './combat/setup.ts';
import { clearLineUp, teamOf } from './format/index.ts';
import {
  DAILY,
  FAILED,
  type Feature,
  FunID,
  type Goods,
  kept,
  need,
  type Player,
  parameter,
  refuse,
  reward,
  table,
} from './kit/index.ts';
import { chartPagesOf } from './xingpan.ts';

const stages = table(GodCastTpl);

const SWEEPS_A_DAY = 3;
const VETERANS_FLOOR = 3;

/** `passed` has the stages of this floor. */
const pillarOf = kept('godCast', () => ({ floor: 1, passed: [] as number[] }));
/** Heroes who have won a stage are `used` until the floor is done or reset, or the day is over. */
const todayOf = kept('godCast.today', () => ({ challenges: 0, sweeps: 0, used: [] as number[] }), DAILY);

export const pillarPrizes = (): Goods => stages.all.map(({ rwd, wipeRwd }) => [rwd, wipeRwd]);

function tell(player: Player): void {
  const { floor, passed } = pillarOf(player);
  const { challenges, sweeps, used } = todayOf(player);
  // Challenges and sweeps both go out as what is left. After one sweep, `swept` is 3 - 1 = 2.
  const challenge = parameter(CHALLENGES_PARAM) - challenges;
  player.send(GodCastCmd.MSG_INFO, { floor, ins: passed, challenge, swept: SWEEPS_A_DAY - sweeps, cards: used });
}

function beginFloor(player: Player, floor: number): void {
  // Passed stages and used heroes are cleared together. The day's challenges and sweeps stay as
  // they are, so a reset brings no new tries.
  Object.assign(pillarOf(player), { floor, passed: [] });
  todayOf(player).used = [];
}

const isFloorDone = (player: Player) =>
  stagesOf(pillarOf(player).floor).every(({ insId }) => pillarOf(player).passed.includes(insId));

const climbing = new Mode<{ insId: number; heroes: number[] }>('godCast', {
  busy: PillarCode.FIGHTING,
  settle(player, { win, ticket: { insId, heroes } }) {
    if (!win) return;
    // `floor` is held on to here because `beginFloor` may raise the stored one, and the prize
    // belongs to the floor just fought on.
    const { floor, passed } = pillarOf(player);
    passed.push(insId);
    todayOf(player).used.push(...heroes);
    // The heroes in this line-up are now used, and `fight` would refuse them.
    clearLineUp(player, FmtType.GODCAST);
    // Has to be known before `beginFloor` empties `passed`; afterwards the answer would be about
    // the new floor.
    const isDone = isFloorDone(player);
    // Where no floor follows, the finished one stays as it is, with all its stages passed.
    if (isDone && stagesOf(floor + 1).length) beginFloor(player, floor + 1);
    tell(player);
    const ofFloor = stagesOf(floor);
    // Each win pays the stage's own `wipeRwd`. The win that completes the floor adds `rwd`, which
    // is read from the floor's first stage.
    return { prize: [ofFloor.find((stage) => stage.insId === insId)!.wipeRwd, isDone ? ofFloor[0]!.rwd : []] };
  },
});

function needStage(player: Player, floor: number, insid: number): GodCastTpl {
  need(floor === pillarOf(player).floor, PillarCode.WRONG_FLOOR);
  const stage = need(
    stagesOf(floor).find(({ insId }) => insId === insid),
    PillarCode.NO_SUCH_STAGE,
  );
  need(stage.reqPage <= chartPagesOf(player), PillarCode.FLOOR_LOCKED);
  return stage;
}

/**
 * A status or level of 0 means no buff, and the side is passed on untouched. Otherwise the copy
 * has this one buff in place of any others.
 */
const buffed = (side: Side, [status, level]: readonly number[]): Side =>
  status && level ? { ...side, buffs: [[status, level]] } : side;

function fight(player: Player, { floor, insId }: GodCastTpl): void {
  const today = todayOf(player);
  const team = teamOf(player, FmtType.GODCAST);
  const heroes = team.members.map(({ held }) => held.cardonlyid);
  need(!pillarOf(player).passed.includes(insId), PillarCode.PASSED);
  need(today.challenges < parameter(CHALLENGES_PARAM), PillarCode.NO_CHALLENGES);
  need(heroes.length, PillarCode.NO_TEAM);
  need(!heroes.some((id) => today.used.includes(id)), PillarCode.HERO_USED);
  // Comes before the count, or being refused for a battle still under way would cost a challenge.
  // A lost battle does cost one, since `settle` gives nothing back.
  climbing.needIdle(player);
  today.challenges++;
  // The first stage's row holds the buffs for both sides on every stage of the floor.
  const { buff, rivalBuff } = stagesOf(floor)[0]!;
  const sides = { left: buffed(teamSide(team), buff), right: buffed(monsterSide(insId), rivalBuff) };
  climbing.fight(player, { ins: insId, ...sides }, { insId, heroes });
}

function sweep(player: Player, { wipeRwd }: GodCastTpl): void {
  need(todayOf(player).sweeps < SWEEPS_A_DAY, PillarCode.NO_SWEEPS);
  todayOf(player).sweeps++;
  reward(player, wipeRwd);
  player.send(GodCastCmd.REQ_OPER, { opt: PillarOpt.SWEEP, code: PillarCode.SWEPT });
}

function reset(player: Player): void {
  // A finished floor is still the current one only if no other follows it, so this refusal belongs
  // to the top.
  need(!isFloorDone(player), PillarCode.ALL_PASSED);
  // The win of a battle still under way would otherwise be noted on the floor that has just been
  // emptied.
  climbing.needIdle(player);
  beginFloor(player, pillarOf(player).floor);
  player.send(GodCastCmd.REQ_OPER, { opt: PillarOpt.RESET, code: PillarCode.RESET });
}

/** The divine pillar, where astrals are won. */
export const godCast: Feature = {
  funcId: FunID.GODCAST,
  enter: tell,
  newDay: tell,
  lineUps: { [FmtType.GODCAST]: { isApart: true } },

  requests: {
    [GodCastCmd.REQ_OPER](player, { opt, floor, insid }) {
      if (opt === PillarOpt.RESET) reset(player);
      else if (opt === PillarOpt.SWEEP) sweep(player, needStage(player, floor, insid));
      else if (opt === PillarOpt.FIGHT) fight(player, needStage(player, floor, insid));
      else refuse(PillarCode.UNKNOWN);
      tell(player);
    },
  },
  refused: (player, code) => player.send(GodCastCmd.REQ_OPER, { code: code === FAILED ? PillarCode.UNKNOWN : code }),

  veteran: (player) => beginFloor(player, VETERANS_FLOOR),
  wishes: {
    '神铸之地/层数': {
      hint: '层数',
      grant(player, floor = 1) {
        need(stagesOf(floor).length);
        beginFloor(player, floor);
        tell(player);
      },
    },
  },
};
