// Training belongs to a kind of hero: all of a sign share it. Lists of values follow the order of `trainedTypes`.
import type { AttrEntry } from '#game/resource/pattern/attrLists';
import { AttrDisType } from '#gamePlay/proxys/logicImpl/AttrType';
import type { Way } from './strength/Way.ts';
import { TrainBreakTpl } from './tpl/TrainBreakTpl.ts';
import { TrainMaxTpl } from './tpl/TrainMaxTpl.ts';
import { TrainTpl } from './tpl/TrainTpl.ts';

export const capsOf = (stage: number, rarity: number): readonly AttrEntry[] =>
  TrainMaxTpl.peek(stage)?.[rarity]?.attr ?? [];

export const trainedTypes = (): number[] => capsOf(0, 0).map(({ type }) => type);

/** What it takes to reach a stage. */
export const breakRow = (stage: number): TrainBreakTpl | undefined => TrainBreakTpl.peek(stage);

export const sectionsOf = (itemId: number): readonly TrainTpl[] => TrainTpl.peek(itemId) ?? [];

/** For each section the row of the item to use in it, the lowest section first. */
export const recommendedRows = (): TrainTpl[] =>
  TrainTpl.all
    .flat()
    .filter(({ rec }) => rec)
    .sort((a, b) => a.section - b.section);

/** The row that holds an attribute which has reached this share of its cap. */
export const sectionAt = (rows: readonly TrainTpl[], ratio: number): TrainTpl | undefined =>
  rows.findLast(({ section }) => section / 100 <= ratio);

export const training: Way = {
  name: '训练',
  kind: AttrDisType.CARD_BASE,
  attrs({ sign }, { trains = [] }) {
    const values = trains.find(({ cardbelongid }) => cardbelongid === sign)?.val;
    return values ? trainedTypes().map((type, i) => ({ type, value: values[i] ?? 0 })) : [];
  },
};
