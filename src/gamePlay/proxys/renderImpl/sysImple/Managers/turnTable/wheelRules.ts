import type { pbSingleZhuanPanInfo, pbZhuanPanItem, stBaseItemInfo } from '#game/kyr/netconnection/command';
import type { TplTable } from '#game/resource/pattern/TplTable';
import { TurnTableItemTpl } from './tpl/TurnTableItemTpl.ts';
import { TurnTablePreTpl } from './tpl/TurnTablePreTpl.ts';
import { TurnTableRwdTpl } from './tpl/TurnTableRwdTpl.ts';
import { TurnTableTpl } from './tpl/TurnTableTpl.ts';

export type WheelInfo = pbSingleZhuanPanInfo;
export type Slot = pbZhuanPanItem | undefined;

export const SLOT_COUNT = 8;

const ofWheel =
  <Row extends { type: number }>(table: TplTable<Row>) =>
  (type: number): Row[] =>
    table.all.filter((row) => row.type === type);

export const wheelRows = ofWheel(TurnTableTpl);
export const luckRows = ofWheel(TurnTableRwdTpl);
export const poolRows = ofWheel(TurnTableItemTpl);
export const oddsRows = ofWheel(TurnTablePreTpl);

/** All that a wheel may give, also for having been spun often. */
export const prizesOf = (type: number) => [
  ...poolRows(type).flatMap(({ items }) => items),
  ...luckRows(type).map(({ rwd }) => rwd),
];

/** What the player may choose from for the first slot. */
export const choicesOf = (type: number) => poolRows(type).find(({ isSelect }) => isSelect === 1)?.items ?? [];

/** How many tickets so many spins take. */
export const priceOf = ({ src1, src10 }: TurnTableTpl, spins: number): number =>
  spins === 1 ? src1.dwCount : spins === 10 ? src10.dwCount : spins;

/** The first slot is empty until a prize has been chosen for it. */
export const slotsOf = ({ setting, items }: WheelInfo): readonly Slot[] => (setting ? items : [undefined, ...items]);

export const luckRewardsOf = ({ zhanpantype, times, reward_state }: WheelInfo) =>
  luckRows(zhanpantype).map((row) => ({ ...row, hasGet: reward_state.includes(row.luck), canGet: times >= row.luck }));
export type LuckReward = ReturnType<typeof luckRewardsOf>[number];

/** Where the pointer stops: on the first slot that holds one of the first two prizes, or -1. */
export const stopSlot = (slots: readonly Slot[], won: readonly stBaseItemInfo[]): number =>
  slots.findIndex((slot) =>
    won.slice(0, 2).some(({ itemid, itemcount }) => slot?.itemid === itemid && slot.intemcount === itemcount),
  );

/** A stretch of the pointer's way, at one speed; in degrees. */
export interface Phase {
  from: number;
  to: number;
  ms: number;
}

/** Two quick turns, a slower stretch, and half a turn slower still, which ends on the slot. */
export function spinPhases(from: number, slot: number): Phase[] {
  const angle = (360 / SLOT_COUNT) * slot;
  let end = angle;
  while (end - 180 < from) end += 360;
  return [
    { from, to: from + 720, ms: 720 },
    { from, to: end - 180, ms: 1.5 * (end - 180 - from) },
    { from: end - 180, to: end, ms: 540 },
  ];
}
