/*
 * Keeps a player's climb through the floors for one season and fights its stages. A request passes
 * through `fight`, which checks it against the run and sends a ticket along with the battle; when
 * that is settled, `clear` books a win and `tell` sends the whole state back. Progress is reached
 * through `runOf`, which first begins a new run if the month has changed. Buffs aren't saved but
 * drawn again whenever they are needed, so what the player was shown and what he fights come from
 * the same draw.
 */
import { AbysmCmd, AbysmCode, DO_FIGHT } from '#features/abysm/AbysmCmd';
import { AbysmDifTpl, AbysmTpl } from '#features/abysm/AbysmTpl';
import {
  FLOORS,
  isBoss,
  isReached,
  letsIn,
  lineUpFor,
  Path,
  starReward,
  TOP_BOSS_LEVEL,
} from '#features/abysm/abysmRules';
import { RewardType } from '#features/reward/RewardType';
import type { pbAbyssCorridorOperate } from '#game/kyr/netconnection/command';
import { type Levelled, Mode, monsterSide, scaled, teamSide } from './combat/index.ts';
import { FmtType, teamOf } from './format/index.ts';
import {
  did,
  type Feature,
  FunID,
  type Goods,
  kept,
  MONTHLY,
  need,
  type Player,
  table,
  type Zone,
} from './kit/index.ts';
import { earnPoints } from './reward/index.ts';
import { seasonOf } from './reward/seasons.ts';

declare module './kit/deeds.ts' {
  interface Deeds {
    /** For the first time in a season. */
    clearedAbyssStage: Plain;
  }
}

/** How many buffs the enemies of a floor have, and how many more its boss can be granted. */
const Buffs = { GIVEN: 2, OFFERED: 3 };
/** How much stronger a boss and his pack get with each level. */
const BOSS_STEP = 0.15;
/** Of the reward track, at the first difficulty. The second brings twice as many, and the third three times. */
const Points = { STAGE: 12, BOSS: 30 };

const stages = table(AbysmTpl);
const difficulties = table(AbysmDifTpl);

interface FloorState {
  bossstar: number;
  lastfightstage: number;
  bossdifficulty: number;
  buffindex: number[];
}

/**
 * A function, so that each run gets arrays and records of its own, which are changed in place
 * later. The difficulty isn't among them, because it outlives the season.
 */
const anew = () => ({ cleared: [] as number[], floors: {} as Record<number, FloorState>, lastFloor: 1 });
const runs = kept('abysm', () => ({ season: 0 as number | string, difficulty: 1, ...anew() }));
type Run = ReturnType<typeof runs>;

const stagesOf = ({ difficulty }: Run) => stages.all.filter(({ dif }) => dif === difficulty);
const bossesBeaten = (run: Run) =>
  stagesOf(run).filter((stage) => isBoss(stage) && run.cleared.includes(stage.id)).length;
/**
 * One floor beyond the bosses beaten at this difficulty: with two beaten, floor 3 is open, unless
 * `FLOORS` is lower.
 */
const topFloor = (run: Run) => Math.min(FLOORS, bossesBeaten(run) + 1);

/**
 * Makes the record at first use and returns the one held in the run, so callers can write to it
 * directly.
 */
function floorOf({ floors }: Run, floor: number): FloorState {
  floors[floor] ??= { bossstar: 0, lastfightstage: 0, bossdifficulty: 0, buffindex: [] };
  return floors[floor];
}

/** With a new month all begins anew: one difficulty higher for who has earned that. */
function runOf(player: Player): Run {
  const [run, season] = [runs(player), MONTHLY(player.zone)];
  if (run.season === season) return run;
  const next = difficulties.get(run.difficulty + 1);
  const stars = Object.values(run.floors).reduce((sum, { bossstar }) => sum + bossstar, 0);
  // Has to come before the reset below, which empties the stages and stars that it judges by. The
  // difficulty rises by one at most, however many months have passed, and stays where no next row
  // exists.
  if (next && bossesBeaten(run) >= next.con1 && stars >= next.con2) run.difficulty++;
  return Object.assign(run, { season }, anew());
}

/** Its track ends with it. */
const seasonEnd = (zone: Zone) => zone.startOf(seasonOf(zone, RewardType.ABYSM)!.end);

/** The same for all of a zone, through a season. */
function buffsOf(zone: Zone, { season, difficulty }: Run, floor: number) {
  const pool = difficulties.row(difficulty).buff.map(([id, level]): Levelled => [id!, level!]);
  // Seeded by season and floor, so each call gives the same draw. The difficulty only picks the
  // pool. `fight` relies on this: the client sends positions in `offered`, not buffs.
  const drawn = zone.chance('abysm', season, floor).some(pool, Buffs.GIVEN + Buffs.OFFERED);
  return { given: drawn.slice(0, Buffs.GIVEN), offered: drawn.slice(Buffs.GIVEN) };
}

export const abyssPrizes = (): Goods => stages.all.map(({ rwdArr, rwdArr2, rwdArr3 }) => [rwdArr, rwdArr2, rwdArr3]);

function tell(player: Player): void {
  const run = runOf(player);
  const levelinfo = Array.from({ length: topFloor(run) }, (_, i) => {
    const { given, offered } = buffsOf(player.zone, run, i + 1);
    return {
      level: i + 1,
      ...floorOf(run, i + 1),
      monsterbuff: given.map(([val1, val2]) => ({ val1, val2 })),
      buff: offered.map(([val2, val3], val1) => ({ val1, val2, val3 })),
    };
  });
  player.send(AbysmCmd.MSG_DATA, {
    difficulty: run.difficulty,
    endtime: seasonEnd(player.zone),
    clearstage: run.cleared,
    levelinfo,
    lastfightlevel: run.lastFloor,
    maxfightlevel: levelinfo.length,
  });
}

function clear(player: Player, stage: AbysmTpl, stars: number): Goods {
  const run = runOf(player);
  const floor = floorOf(run, stage.floor);
  const isFirst = !run.cleared.includes(stage.id);
  // Worked out before `bossstar` is raised below, since the star reward depends on the earlier
  // best.
  const prize = [isFirst ? stage.rwdArr : [], starReward(stage, stars, floor.bossstar)];
  run.lastFloor = stage.floor;
  // A later win with fewer stars doesn't lower the best.
  floor.bossstar = Math.max(floor.bossstar, stars);
  if (!isBoss(stage)) floor.lastfightstage = stage.id;
  if (isFirst) {
    run.cleared.push(stage.id);
    // Only a first win earns points: a boss at difficulty 2 brings 30 * 2 = 60.
    earnPoints(player, RewardType.ABYSM, (isBoss(stage) ? Points.BOSS : Points.STAGE) * run.difficulty);
    did(player, 'clearedAbyssStage');
  }
  return prize;
}

const fighting = new Mode<{ id: number; stars: number }>('abysm', {
  busy: AbysmCode.BUSY,
  settle(player, { win, ticket: { id, stars } }) {
    // A defeat brings no prize, but the state is still sent, after `clear` has changed it in case
    // of a win.
    const prize = win ? clear(player, stages.row(id), stars) : [];
    tell(player);
    return { prize };
  },
});

/** A stage on a path is won once; a boss can be fought again for more stars. */
function fight(player: Player, { stageid, bossdifficulty, buffindex }: pbAbyssCorridorOperate): void {
  const run = runOf(player);
  const stage = need(
    stagesOf(run).find(({ id }) => id === stageid),
    AbysmCode.NO_STAGE,
  );
  need(stage.floor <= topFloor(run) && isReached(stage, run.cleared), AbysmCode.NOT_OPEN);
  need(isBoss(stage) || !run.cleared.includes(stageid), AbysmCode.CLEARED);
  const { given, offered } = buffsOf(player.zone, run, stage.floor);
  // Repeated positions count once, so they can't add stars: [1, 1, 2] grants two buffs, which with
  // boss level 2 makes 4 stars. A position that isn't offered is refused.
  const granted = [...new Set(buffindex)].map((index) => need(offered[index], AbysmCode.NO_DATA));
  const stars = bossdifficulty + granted.length;
  // On a path neither a boss level nor extra buffs may be chosen, so its stars must be 0.
  need(bossdifficulty >= 0 && bossdifficulty <= TOP_BOSS_LEVEL && (isBoss(stage) || !stars), AbysmCode.NO_DATA);
  const team = teamOf(player, lineUpFor(stage));
  const jobs = team.members.map(({ hero }) => hero.job);
  need(letsIn(stage, jobs), AbysmCode.LINE_UP);
  // Stands before the choice is saved below, so that a refusal leaves the floor's record as it
  // was.
  fighting.needIdle(player);

  if (isBoss(stage)) Object.assign(floorOf(run, stage.floor), { bossdifficulty, buffindex: [...new Set(buffindex)] });
  const pack = monsterSide(stage.insid);
  // Level 2 makes the factor 1 + 2 * 0.15 = 1.3; on a path the level is 0 and the pack stays as it
  // is.
  const fighters = pack.fighters.map((one) => scaled(one, 1 + bossdifficulty * BOSS_STEP));
  const right = { ...pack, fighters, buffs: [...given, ...granted] };
  fighting.fight(player, { ins: stage.insid, left: teamSide(team), right }, { id: stageid, stars });
}

/** He has beaten the bosses of so many floors, by the left path and with two stars each. */
function advance(player: Player, floors: number): void {
  const run = Object.assign(runOf(player), anew());
  for (const stage of stagesOf(run).filter(({ floor, type }) => floor <= floors && type !== Path.RIGHT)) {
    // Written directly instead of through `clear`, so skipped stages give no prizes, points or
    // deeds.
    run.cleared.push(stage.id);
    Object.assign(
      floorOf(run, stage.floor),
      isBoss(stage) ? { bossstar: 2, bossdifficulty: 2 } : { lastfightstage: stage.id },
    );
  }
  run.lastFloor = Math.max(1, floors);
}

/** The abyss corridor. */
export const abysm: Feature = {
  funcId: FunID.ABYSM,
  enter: tell,
  newDay: tell,
  lineUps: { [FmtType.ABYSM_ASS]: { isApart: true }, [FmtType.ABYSM_ATT]: { isApart: true } },
  requests: {
    [AbysmCmd.REQ_OPER](player, request) {
      need(request.operate === DO_FIGHT, AbysmCode.NO_DATA);
      fight(player, request);
    },
  },
  veteran: (player) => advance(player, 3),
  wishes: {
    '爬塔/深渊回廊': {
      hint: '已通关的层数 难度',
      grant(player, floors = 0, difficulty = 1) {
        need(floors <= FLOORS && difficulties.get(difficulty));
        // `runOf` settles a change of month first; the call in `advance` then finds the same
        // season and leaves this difficulty alone. It must be set before `advance`, which picks
        // its stages by it.
        runOf(player).difficulty = difficulty;
        advance(player, floors);
        tell(player);
      },
    },
  },
};
