import type { pbSaintMonsterCellInfo } from '#game/kyr/netconnection/command';
import type { AttrEntry } from '#game/resource/pattern/attrLists';
import type { TplTable } from '#game/resource/pattern/TplTable';
import { AttrDisType, AttrType } from '#gamePlay/proxys/logicImpl/AttrType';
import type { Costs } from '../star/starRules.ts';
import type { Way } from '../strength/Way.ts';
import { SAGradeTpl } from './SAGradeTpl.ts';
import { SALevTpl } from './SALevTpl.ts';

export type Beast = pbSaintMonsterCellInfo;

/** A camp's rows by their level or grade. The table is read when somebody first asks. */
function byCamp<Row extends { camp: number }>(table: TplTable<Row>, stepOf: (row: Row) => number) {
  let camps: Row[][] | undefined;
  return (camp: number): readonly Row[] => {
    if (!camps) {
      camps = [];
      for (const row of table.all) {
        const rows = camps[row.camp] ?? [];
        rows[stepOf(row)] = row;
        camps[row.camp] = rows;
      }
    }
    return camps[camp] ?? [];
  };
}

export const levelRows = byCamp(SALevTpl, ({ lev }) => lev);
export const gradeRows = byCamp(SAGradeTpl, ({ grade }) => grade);

export const levelRowOf = ({ camptype, curlevel }: Beast): SALevTpl | undefined => levelRows(camptype)[curlevel];
export const gradeRowOf = ({ camptype, currank }: Beast): SAGradeTpl | undefined => gradeRows(camptype)[currank];
export const nextGradeOf = ({ camptype, currank }: Beast): SAGradeTpl | undefined => gradeRows(camptype)[currank + 1];

export const beastName = (camp: number): string => levelRows(camp)[0]?.name ?? '';

/** The heroes that a grade takes, as the picker and the world want them. */
export const heroCostOf = ({ reqCard: [camp = 0, star = 0, count = 0] }: SAGradeTpl): Costs => ({
  same: [],
  camp: [{ camp, star, count }],
  items: [],
});

/** What worships bring to a beast of this grade. Fractions are kept. */
export function boosted(attrs: readonly AttrEntry[], grade?: SAGradeTpl): AttrEntry[] {
  const boosts = AttrType.addAttrs({}, grade?.perAttr ?? []);
  return attrs.map(({ type, value }) => ({
    type,
    value: (value * (10_000 + (boosts[type]?.value ?? 0))) / 10_000,
  }));
}

/** What the worships have brought, and then what the grade gives by itself. */
function attrsOfRows(level: SALevTpl, progress: number, grade?: SAGradeTpl): AttrEntry[] {
  const begun = level.unitAttr.map(({ type, value }) => ({ type, value: value * progress }));
  return [...boosted(AttrType.combineAttrs(begun, level.totalAttr), grade), ...(grade?.fixAttr ?? [])];
}

export function getDisAttr(beast: Beast | undefined): AttrEntry[] {
  const level = beast && levelRowOf(beast);
  return level ? attrsOfRows(level, beast.curexp, gradeRowOf(beast)) : [];
}

export const beastBonus: Way = {
  name: '世界树',
  kind: AttrDisType.CAMP,
  attrs: ({ camp }, { saintmonsterinfo = [] }) =>
    getDisAttr(saintmonsterinfo.find(({ camptype }) => camptype === camp)),
};
