// Training belongs to a kind of hero: all of a sign share it. Lists of values follow the order of `trainedTypes`.
import type { AttrEntry } from '#game/resource/pattern/attrLists';
import { TplBase } from '#game/resource/pattern/TplBase';
import { TplTable } from '#game/resource/pattern/TplTable';
import { AttrDisType } from '#gamePlay/proxys/logicImpl/AttrType';
import type { Way } from './strength/Way.ts';
import { TrainBreakTpl } from './tpl/TrainBreakTpl.ts';
import { TrainMaxTpl } from './tpl/TrainMaxTpl.ts';
import { TrainTpl } from './tpl/TrainTpl.ts';

// The strength of heroes asks for these, whether or not anybody has opened the window.
TplBase.registerTpl('mydb_xunlian_tbl', TrainTpl);
TplBase.registerTpl('mydb_xunliantupo_tbl', TrainBreakTpl);
TplBase.registerTpl('mydb_xunlianshangxian_tbl', TrainMaxTpl);

const sections = TplTable.getTbl<readonly TrainTpl[]>('mydb_xunlian_tbl');
const breaks = TplTable.getTbl<TrainBreakTpl>('mydb_xunliantupo_tbl');
const caps = TplTable.getTbl<Record<number, TrainMaxTpl | undefined>>('mydb_xunlianshangxian_tbl');

export const capsOf = (stage: number, rarity: number): readonly AttrEntry[] => caps.peek(stage)?.[rarity]?.attr ?? [];

export const trainedTypes = (): number[] => capsOf(0, 0).map(({ type }) => type);

/** What it takes to reach a stage. */
export const breakRow = (stage: number): TrainBreakTpl | undefined => breaks.peek(stage);

export const sectionsOf = (itemId: number): readonly TrainTpl[] => sections.peek(itemId) ?? [];

/** For each section the row of the item to use in it, the lowest section first. */
export const recommendedRows = (): TrainTpl[] =>
  sections.all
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
