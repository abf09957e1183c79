import type { Spot } from '#features/heroExpd/expdRules';
import { HExpdStageType, isFoe, StageState } from '#features/heroExpd/HExpdStageType';
import { ExpdCode } from '#features/heroExpd/HeroExpdCmd';
import { HExpdBuffTpl } from '#features/heroExpd/tpl/HExpdBuffTpl';
import { HExpdTpl } from '#features/heroExpd/tpl/HExpdTpl';
import type { Id } from '#game/kyr/netconnection/Id';

// What is kept of a player's expedition, and how its floors are laid.
import { type HeldHero, heroKinds } from '../card/index.ts';
import type { Levelled } from '../combat/index.ts';
import { powerOf } from '../format/index.ts';
import { DAILY, did, kept, need, type Player, type Resident, table } from '../kit/index.ts';
import { waresOf } from '../shop/shelves.ts';

export const levels = table(HExpdTpl, { strength: ['#强度|s', Number] });
export const buffs = table(HExpdBuffTpl, { status: ['#状态|s', Number] });

/** Whom a buff helps: everybody, or a job or a camp. */
const Target = { ALL: 0, JOBS: 1, CAMPS: 6 } as const;

/** Those of the buffs that help this hero. The others aren't shown on him. */
export function statusesFor(sign: number, ids: readonly number[]): Levelled[] {
  const { job, camp } = heroKinds.row(sign);
  const targets: readonly number[] = [Target.ALL, Target.JOBS + job, Target.CAMPS + camp];
  const found = ids.map((id) => buffs.row(id)).filter(({ targetType }) => targets.includes(targetType));
  return found.map(({ status }) => [status, 1]);
}

export interface Stage {
  nType: number;
  nState: number;
  /** Whose team waits here, or whose heroes sit in the tavern. */
  resident: Id;
  /** The share of their hit points that those heroes have left. */
  hp: Record<number, number>;
  /** What the shop has, and whether it is sold. */
  goods: { id: number; isSold: boolean }[];
}

const fresh = () => ({
  difficulty: 0,
  /** The power that he set out with, to which all foes are measured. */
  power: 0,
  floor: 0,
  level: 0,
  stages: [] as Stage[][],
  /** Of the heroes that have fought, by their ids. */
  hp: {} as Record<number, number>,
  hired: [] as { lender: Id; held: HeldHero }[],
  buffs: [] as number[],
  offered: [] as number[],
});

export const runOf = kept('heroExpd.run', fresh, DAILY);
/** By difficulty, from the first. */
export const historyOf = kept('heroExpd', () => ({ chosen: [0, 0, 0, 0], cleared: [0, 0, 0, 0] }));

export const WAYSIDE_SHOP = 40;
const GOODS_A_SHOP = 4;
/** Among so many residents of about the right strength one is drawn. */
const LIKE_HIM = 5;

export const rowsOf = (player: Player) => levels.all.filter(({ dif }) => dif === runOf(player).difficulty);

export const rowAt = (player: Player, level: number) =>
  rowsOf(player).find(({ floor, lev }) => floor === runOf(player).floor && lev === level);

export const isOver = (player: Player): boolean =>
  runOf(player).difficulty > 0 && rowAt(player, runOf(player).level) === rowsOf(player).at(-1);

export const needStage = (player: Player, { lev, pos }: Spot): Stage =>
  need(runOf(player).stages[lev - 1]?.[pos], ExpdCode.NO_SUCH_STAGE);

export const residentOf = (player: Player, id: Id) => player.zone.game.personOf(id)!;

export function forgetRun(player: Player): void {
  Object.assign(runOf(player), fresh());
}

function residentNear(player: Player, power: number): Resident {
  const apart = (one: Resident) => Math.abs(powerOf(one) - power);
  return player.chance.pick(player.zone.residents.toSorted((a, b) => apart(a) - apart(b)).slice(0, LIKE_HIM));
}

function layStage(player: Player, nType: number, strength: number): Stage {
  const { power } = runOf(player);
  const share = nType === HExpdStageType.TAVERN ? 1 : (strength / 100) * (nType === HExpdStageType.MOB ? 1 : 1.2);
  const isManned = isFoe(nType) || nType === HExpdStageType.TAVERN;
  const wares = nType === HExpdStageType.SHOP ? player.chance.some(waresOf(WAYSIDE_SHOP), GOODS_A_SHOP) : [];
  return {
    nType,
    nState: nType === HExpdStageType.START ? StageState.DONE : StageState.UNTOUCHED,
    resident: isManned ? residentNear(player, power * share).id : 0,
    hp: {},
    goods: wares.map(({ id }) => ({ id, isSold: false })),
  };
}

/** The table says which stages a level has; chance says where. */
export function layFloor(player: Player, floor: number): void {
  const rows = rowsOf(player).filter((row) => row.floor === floor);
  const stages = rows.map(({ infoStr, strength }) =>
    player.chance.some(infoStr.split('|')).map((kind) => layStage(player, Number(kind), strength)),
  );
  Object.assign(runOf(player), { floor, level: 1, stages });
}

/** There is no other way on that level any more. */
export function beginStage(player: Player, lev: number, stage: Stage): void {
  for (const other of runOf(player).stages[lev - 1]!) if (other !== stage) other.nType = HExpdStageType.ABANDONED;
  stage.nState = StageState.BEGUN;
}

/** The stage that he has begun, and must finish before he goes on. */
export function begunStage(player: Player): (Spot & { stage: Stage }) | undefined {
  const { stages, level } = runOf(player);
  const pos = stages[level]?.findIndex(({ nState }) => nState === StageState.BEGUN) ?? -1;
  return pos < 0 ? undefined : { lev: level + 1, pos, stage: stages[level]![pos]! };
}

export function finishStage(player: Player, stage: Stage): void {
  const run = runOf(player);
  beginStage(player, ++run.level, stage);
  stage.nState = StageState.DONE;
  if (!isOver(player)) return;
  historyOf(player).cleared[run.difficulty - 1]!++;
  did(player, 'finishedExpedition', { of: run.difficulty });
}
