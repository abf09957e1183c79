/*
 * Runs one tower for each camp, which players climb floor by floor, sweep for more rewards and are
 * ranked in. The camp number doubles as the index into the lists here, so the tower table must
 * number its rows from 0 in order. A climb, sweep or claim is checked first, then changes the
 * saved progress, and the client is told the new state. Fights won and fights skipped both end in
 * `win`, which moves the tower on.
 */
import { MapActType } from '#features/map/MapActType';
import { DONE } from '#features/practice/PracticeTowerCmd';
import {
  RaceTowerCmd as Cmd,
  RaceChaCode,
  RaceGp,
  RaceTargetCode,
  RaceWipeCode,
  WipeOpt,
} from '#features/race/RaceTowerCmd';
import { RaceTowerOpenTpl, RaceTowerRwdTpl, RaceTowerTpl } from '#features/race/RaceTowerTpl';
import { RankID } from '#features/rank/RankID';
import { Mode, monsterSide, teamSide } from './combat/index.ts';
import { FmtType, teamOf } from './format/index.ts';
import {
  Coin,
  Counter,
  DAILY,
  did,
  FAILED,
  type Feature,
  FunID,
  facet,
  type Goods,
  give,
  kept,
  need,
  type Person,
  type Player,
  parameter,
  pay,
  reward,
  table,
  usedAfter,
} from './kit/index.ts';
import { figureOf, reachOf, skips } from './practice/climbing.ts';
import { rankingOf } from './rank/rankings.ts';
import { levelOf, vipOf } from './role.ts';

declare module './kit/deeds.ts' {
  interface Deeds {
    /** Beaten or swept, in the tower of the camp `of`. */
    clearedElementFloor: Plain;
  }
}

/** So many floors of one tower can be won in a day. */
const FLOORS_A_DAY = 10;
const WEEK = 7;
/** How strong the heroes of one camp are beside somebody's best. */
const CAMP_SHARE = 0.6;

const towers = table(RaceTowerOpenTpl);
const floors = table(RaceTowerTpl);
const targets = table(RaceTowerRwdTpl);
const camps = towers.all.map(({ race }) => race);
/**
 * Rows stay in table order, and position `n` has to hold floor `n + 1`: at stage 3, index 3 is the
 * next floor to climb and index 2 the highest cleared one.
 */
const floorsOf = camps.map((camp) => floors.all.filter(({ race }) => race === camp));
const asked = floorsOf.map((rows) => rows.map(({ recCP }) => recCP));

/**
 * `stages` holds the highest cleared floor of each camp, 0 before the first. `claimed` holds the
 * floors whose target reward was taken, not row ids.
 */
const towersOf = kept('race', () => ({ stages: camps.map(() => 0), claimed: camps.map((): number[] => []) }));
/**
 * Counted by camp, and only in `win`: sweeps and lost fights don't use up the day's floors.
 */
const won = new Counter('race.won', DAILY);
/** By camp. */
const sweepsOf = kept(
  'race.sweeps',
  () => ({ used: camps.map(() => 0), bought: camps.map(() => 0) }),
  DAILY,
  ({ used, bought }) => ({
    used: used.map((count, camp) => usedAfter(parameter(RaceGp.SWEEPS), bought[camp]!, count)),
  }),
);

/**
 * A player's floors are read from what was saved, while a resident's are worked out from the power
 * that each floor recommends. Rankings can thus treat both alike.
 */
const stagesOf = facet<readonly number[]>('race', {
  player: (player) => towersOf(player).stages,
  resident: (resident, chance) => asked.map((powers) => reachOf(resident, chance, powers, CAMP_SHARE)),
});

export const elementTowerPrizes = (): Goods => [
  floors.all.map(({ first4Com, rwd4MopUp }) => [first4Com, rwd4MopUp]),
  targets.all.map(({ rwd }) => rwd),
];

/** In seconds, through all of its days that follow each other; 0 on a day on which it is closed. */
function openFor({ zone, now }: Player, camp: number): number {
  const { time } = towers.row(camp);
  let days = 0;
  // Weekdays run from 1 to 7, so the remainder is taken from 0 and shifted back: on weekday 7 the
  // following day is (7 - 1 + 1) % 7 + 1 = 1. The bound ends the loop for a tower that is open all
  // week.
  while (days < WEEK && time.includes(((zone.weekday - 1 + days) % WEEK) + 1)) days++;
  return days && zone.startOf(zone.day + days) - now;
}

/**
 * A purchase raises the limit and leaves the use as it is: with an allowance of 2, 1 bought and 2
 * used, 2 + 1 - 2 = 1 is left.
 */
function sweepsLeft(player: Player, camp: number): number {
  const { used, bought } = sweepsOf(player);
  return parameter(RaceGp.SWEEPS) + bought[camp]! - used[camp]!;
}

function tell(player: Player): void {
  const { stages, claimed } = towersOf(player);
  player.send(Cmd.MSG_TOWER_INFO, {
    stages,
    info: claimed.map((info) => ({ info })),
    rest_time: camps.map((camp) => openFor(player, camp)),
    remain_time: camps.map((camp) => sweepsLeft(player, camp)),
    buy_time: sweepsOf(player).bought,
  });
}

/**
 * Hands the first-clear prize back without giving it, because `challenge` gives it at once and
 * `climbing` passes it on as the prize of the fight. The stage is set before `tell`, so that the
 * client hears of the new floor.
 */
function win(player: Player, { race, floor, first4Com }: RaceTowerTpl): Goods {
  towersOf(player).stages[race] = floor;
  won.add(player, 1, race);
  did(player, 'clearedElementFloor', { of: race });
  tell(player);
  return first4Com;
}

const climbing = new Mode<{ index: number }>('race', {
  busy: RaceChaCode.OTHER,
  // The row index travels in the ticket from `challenge`, so the floor credited is the one that
  // was fought. A loss yields no prize and leaves the stage alone.
  settle: (player, ending) => (ending.win ? { prize: win(player, floors.row(ending.ticket.index)) } : undefined),
});

function challenge(player: Player, type: number): void {
  need(towers.get(type));
  need(openFor(player, type), RaceChaCode.CLOSED);
  // Beyond the last floor the index finds nothing, which is how the top is recognised.
  const floor = need(floorsOf[type]![stagesOf(player)[type]!], RaceChaCode.AT_TOP);
  need(won.of(player, type) < FLOORS_A_DAY, RaceChaCode.USED_UP);
  const team = teamOf(player, FmtType.ELEMENT_WATER + type);
  need(team.members.length, RaceChaCode.NO_TEAM);
  climbing.needIdle(player);
  const { index, insID: ins, recCP } = floor;
  const result = skips(floor, team.power, recCP) ? RaceChaCode.SKIPPED : RaceChaCode.FOUGHT;
  if (result === RaceChaCode.SKIPPED) {
    give(player, win(player, floor));
    // No battle takes place on this path, so the deed is recorded here.
    did(player, 'fought', { of: MapActType.ELEMENT, win: true });
  }
  // `floor` was picked before `win` raised the stage, so the reply names the floor that was
  // challenged.
  player.send(Cmd.RET_BATTLE_TOWER, { type, stage: floor.floor, result, insid: ins });
  if (result === RaceChaCode.FOUGHT)
    climbing.fight(player, { ins, left: teamSide(team), right: monsterSide(ins) }, { index });
}

/** A sweep is of the highest cleared floor, and is only sold when there is a use for it. */
function wipe(player: Player, opt: number, type: number): void {
  need(towers.get(type), RaceWipeCode.NO_TOWER);
  need(openFor(player, type), RaceWipeCode.CLOSED);
  // Stage 0 looks up index -1 and finds nothing, so a tower without a cleared floor is refused for
  // buying as well as for sweeping.
  const floor = need(floorsOf[type]![stagesOf(player)[type]! - 1], RaceWipeCode.NOT_CLEARED);
  if (opt === WipeOpt.BUY) {
    need(sweepsOf(player).bought[type]! < parameter(RaceGp.PURCHASES), RaceWipeCode.NO_PURCHASES);
    // With an allowance of 2 and none used, 2 are left and the sale is refused. After one sweep 1
    // is left, and a purchase brings it back to 2.
    need(sweepsLeft(player, type) < parameter(RaceGp.SWEEPS), RaceWipeCode.FULL);
    pay(player, [Coin.YB, parameter(RaceGp.PRICE)], RaceWipeCode.NO_DIAMONDS);
    sweepsOf(player).bought[type]!++;
  } else {
    need(opt === WipeOpt.SWEEP);
    need(sweepsLeft(player, type), RaceWipeCode.NO_SWEEPS);
    sweepsOf(player).used[type]!++;
    reward(player, floor.rwd4MopUp);
    did(player, 'clearedElementFloor', { of: type });
  }
  tell(player);
  player.send(Cmd.RET_TOWER_WIPE, { opt, type, result: DONE });
}

function claim(player: Player, type: number, stage: number): void {
  // `stage` must be exactly a floor that has a target; a floor between two targets is refused even
  // if it was cleared.
  const target = targets.all.find(({ race, recommandFloor }) => race === type && recommandFloor === stage);
  const { rwd } = need(target, RaceTargetCode.NO_TARGET);
  const { stages, claimed } = towersOf(player);
  need(stage <= stages[type]!, RaceTargetCode.NOT_REACHED);
  need(!claimed[type]!.includes(stage), RaceTargetCode.CLAIMED);
  claimed[type]!.push(stage);
  reward(player, rwd);
  tell(player);
  player.send(Cmd.RET_TOWER_REWARD, { type, stage, result: DONE });
}

function tellRanking(player: Player, type: number): void {
  need(towers.get(type));
  const floorOf = (person: Person) => stagesOf(person)[type]!;
  const entryOf = (person: Person) => {
    const { headId: head_id, bodyId: body_id, headframe: head_fream, titleId: title_id } = figureOf(person);
    const who = { onlyid: person.id, name: person.name, level: levelOf(person), vip_level: vipOf(person) };
    return { ...who, head_id, body_id, head_fream, title_id, special: floorOf(person) };
  };
  // The rule given here ranks by this one tower. It is a function, so each row has a person, and
  // whoever is at floor 0 drops out. The player's own entry is sent even if he isn't listed.
  const rank = rankingOf(player.zone, RankID.RACETOWER, floorOf).map(({ person }) => entryOf(person!));
  player.send(Cmd.RET_TOWER_RANK, { type, info: { rank, self: entryOf(player) } });
}

/** The six element towers. */
export const race: Feature = {
  funcId: FunID.ELEMENT,
  enter: tell,
  newDay: tell,
  lineUps: Object.fromEntries(camps.map((camp) => [FmtType.ELEMENT_WATER + camp, { camp }])),
  requests: {
    [Cmd.REQ_BTALLE_TOWER]: (player, { type }) => challenge(player, type),
    [Cmd.REQ_TOWER_WIPE]: (player, { opt, type }) => wipe(player, opt, type),
    [Cmd.REQ_TOWER_REWARD]: (player, { type, stage }) => claim(player, type, stage),
    [Cmd.REQ_TOWER_RANK]: (player, { type }) => tellRanking(player, type),
  },
  refused(player, code, cmd) {
    // A general failure becomes the `OTHER` of the command, while a specific code such as
    // `RaceChaCode.CLOSED` goes out unchanged.
    const or = (other: number) => ({ result: code === FAILED ? other : code });
    if (cmd === Cmd.REQ_BTALLE_TOWER) player.send(cmd, or(RaceChaCode.OTHER));
    else if (cmd === Cmd.REQ_TOWER_WIPE) player.send(cmd, or(RaceWipeCode.OTHER));
    else if (cmd === Cmd.REQ_TOWER_REWARD) player.send(cmd, or(RaceTargetCode.OTHER));
    else player.result(cmd, code);
  },
  veteran(player) {
    // Camp 0 starts at floor 10, camp 1 at 14, camp 2 at 18.
    Object.assign(towersOf(player), { stages: camps.map((camp) => 10 + camp * 4), claimed: camps.map(() => [5]) });
  },
  wishes: {
    '爬塔/元素之塔层数': {
      hint: '各塔已通关的层数',
      grant(player, floor = 0) {
        need(!floor || floorsOf[0]![floor - 1]);
        towersOf(player).stages.fill(floor);
        tell(player);
      },
    },
  },
};
