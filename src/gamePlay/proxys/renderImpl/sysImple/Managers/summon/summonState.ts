import type { pbChouKaDataSingle, pbChoukaData } from '#game/kyr/netconnection/command';
import { PrizeState } from './SummonCmd.ts';
import type { SummonLoopprizesTpl } from './tpl/SummonLoopprizesTpl.ts';
import type { SummonTpl } from './tpl/SummonTpl.ts';

type ById<Value> = Readonly<Record<number, Value | undefined>>;
export type DrawRecord = pbChouKaDataSingle;

/** What the server has last said of the player's draws. */
export interface SummonState {
  points: number;
  /** By count type. */
  info: ById<DrawRecord>;
  /** Today's draws, by the id of their limit. */
  count: ById<number>;
  /** Today's draws that were paid with currency, by count type. */
  dailyResCnt: ById<number>;
  /** By count type: the loop that runs, counted from 1, and the `PrizeState` of each milestone by its level. */
  prizeInfo: ById<{ resettime: number; prizes: ById<number> }>;
  /** The signs of the wished heroes, by summon type. */
  wishes: ById<readonly number[]>;
  autosacrifice: boolean;
}

export const NO_DRAWS: SummonState = {
  points: 0,
  info: {},
  count: {},
  dailyResCnt: {},
  prizeInfo: {},
  wishes: {},
  autosacrifice: false,
};

export function readState(data: pbChoukaData): SummonState {
  const loops = data.loopprizes.map(({ type, resettime, prizes }) => [
    type,
    { resettime: resettime + 1, prizes: Object.fromEntries(prizes.map(({ level, state }) => [level, state])) },
  ]);
  const wishes = data.wishcards.map(({ type, wishcards }) => [type, wishcards.map(({ cardid }) => cardid)]);
  return {
    points: Number(data.choukajifen),
    info: Object.fromEntries(data.infos.map((record) => [record.choukatype, record])),
    count: Object.fromEntries(data.limittimes.map(({ itemid, itemcount }) => [itemid, itemcount])),
    dailyResCnt: Object.fromEntries(data.dailyresuses.map(({ type, value }) => [type, value])),
    prizeInfo: Object.fromEntries(loops),
    wishes: Object.fromEntries(wishes),
    autosacrifice: data.AutoSacrifice,
  };
}

/** Free draws come back at their time, without a word of the server. */
export function hasFreeDraw({ freeCnt }: SummonTpl, record: DrawRecord | undefined, now: number): boolean {
  const isRenewed = !record || (record.nextresettime > 0 && record.nextresettime <= now);
  return freeCnt > (isRenewed ? 0 : record.freetimesused);
}

/** Within how many draws the guaranteed hero comes; 0 where none is guaranteed. */
export function drawsToGuarantee(
  { inevtime }: Pick<SummonTpl, 'inevtime'>,
  record?: Pick<DrawRecord, 'inevtime' | 'inevgottime'>,
): number {
  // whole numbers as keys come in rising order
  const steps = Object.entries(inevtime);
  const step = steps.find(([obtained]) => Number(obtained) >= (record?.inevgottime ?? 0)) ?? steps.at(-1);
  return step ? Math.max(1, step[1]! - (record?.inevtime ?? 0)) : 0;
}

export interface Milestone {
  /** What it is claimed under. */
  type: number;
  level: number;
  /** Its level, its item and how many. */
  rwd: readonly number[];
  state: number;
}

export interface LoopInfo {
  loopprize: readonly Milestone[];
  /** The loop that runs, counted from 1, and its draws. */
  resettime: number;
  time: number;
}

/** The server's milestones, or the table's where it has named none. */
export function loopInfoOf(
  { info, prizeInfo }: SummonState,
  row: SummonTpl,
  { loopRwd }: SummonLoopprizesTpl,
): LoopInfo {
  const { resettime = 1, prizes = {} } = prizeInfo[row.countType] ?? {};
  const named = Object.keys(prizes).map(Number);
  const levels = named.length ? named : loopRwd.map(([level]) => level!).sort((a, b) => a - b);
  const loopprize = levels
    .slice(0, loopRwd.length)
    .map((level, i) => ({ type: row.type, level, rwd: loopRwd[i]!, state: prizes[level] ?? PrizeState.CANNOT }));
  return { loopprize, resettime, time: info[row.countType]?.instime ?? 0 };
}

/** How far a bar reaches that begins at the first of some cells and has each milestone in the middle of its own. */
export function loopProgress(levels: readonly number[], draws: number, cell: number, gap: number): number {
  let reached = 0;
  let before = 0;
  for (const [i, level] of levels.entries()) {
    reached += ((i ? cell + gap : cell / 2) * (Math.min(draws, level) - before)) / (level - before);
    if (draws <= level) break;
    before = level;
  }
  return reached;
}
