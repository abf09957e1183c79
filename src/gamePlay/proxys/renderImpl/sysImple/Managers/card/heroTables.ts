import type { AttrEntry, AttrTotals } from '#game/resource/pattern/attrLists';
import { TplBase } from '#game/resource/pattern/TplBase';
import { TplTable } from '#game/resource/pattern/TplTable';
import type { TplType } from '#game/resource/pattern/TplType';
import { HExpdTavernTpl } from '../heroExpd/tpl/HExpdTavernTpl.ts';
import { SkillBaseTpl } from '../skill/SkillBaseTpl.ts';
import { SkillTpl } from '../skill/SkillTpl.ts';
import { BaseStarTpl } from './tpl/BaseStarTpl.ts';
import { BaseStarZSTpl } from './tpl/BaseStarZSTpl.ts';
import { CardAwakenTpl } from './tpl/CardAwakenTpl.ts';
import { CardBagTpl } from './tpl/CardBagTpl.ts';
import { CardLevTpl } from './tpl/CardLevTpl.ts';
import { CardQuaTpl } from './tpl/CardQuaTpl.ts';
import { CardStarItemTpl } from './tpl/CardStarItemTpl.ts';
import { CardStarTask } from './tpl/CardStarTask.ts';
import { CardStarTpl } from './tpl/CardStarTpl.ts';
import { CardTpl } from './tpl/CardTpl.ts';
import { PossessSpiritTpl } from './tpl/PossessSpiritTpl.ts';

/** Rows by their second key. */
type ByLevel<Row> = Readonly<Record<number, Row | undefined>>;

function bound<Row>(...[name, template]: Parameters<typeof TplBase.registerTpl>): TplTable<Row> {
  TplBase.registerTpl(name, template);
  return TplTable.getTbl<Row>(name);
}

bound('mydb_skillshow_tbl', SkillBaseTpl);

/** The tables of heroes, for the client and the world alike. `peek(key)` gives a row if there is one. */
export const heroTables = {
  heroes: bound<CardTpl>('mydb_cardobj_tbl', CardTpl),
  baseStars: bound<BaseStarTpl>('mydb_cardshengxing_tbl', BaseStarTpl),
  leaps: bound<BaseStarZSTpl>('mydb_cardzhisheng_tbl', BaseStarZSTpl),
  stars: bound<ByLevel<CardStarTpl>>('mydb_yingxiongshengxing_tbl', CardStarTpl),
  levels: bound<CardLevTpl>('mydb_yingxiongshengji_tbl', CardLevTpl),
  grades: bound<CardQuaTpl>('mydb_yingxiongjinjie_tbl', CardQuaTpl),
  starTasks: bound<CardStarTask>('mydb_shengxingrenwu_tbl', CardStarTask),
  spirits: bound<ByLevel<PossessSpiritTpl>>('mydb_fuling_tbl', PossessSpiritTpl),
  awakenings: bound<ByLevel<CardAwakenTpl>>('mydb_juexing_tbl', CardAwakenTpl),
  substitutes: bound<CardStarItemTpl>('mydb_yingxiongka_tbl', CardStarItemTpl),
  purchases: bound<CardBagTpl>('mydb_yingxiongbeibao_tbl', CardBagTpl),
  skills: bound<ByLevel<SkillTpl>>('mydb_skillinfo_tbl', SkillTpl),
  hiredGear: bound<HExpdTavernTpl>('mydb_Arsenal_tbl', HExpdTavernTpl),
};

/** The star at which a hero's card gives it. */
const CARD_STAR = 5;

/** A hero at one of its stars. */
export const cardIdOf = (sign: number, star: number): number => sign * 100 + star;

/** A hero as such, by its sign or by the id of any of its stars; with `base`, the row of that star. */
export function getTpl(id: number, base?: false): CardTpl | undefined;
export function getTpl(id: number, base: true): BaseStarTpl | undefined;
export function getTpl(id: number, base = false): CardTpl | BaseStarTpl | undefined {
  const { heroes, baseStars } = heroTables;
  if (base) return baseStars.peek(id);
  return heroes.peek(id) ?? heroes.peek(baseStars.peek(id)?.sign ?? 0);
}

export const getTpls = <Row>(table: TplType): readonly Row[] =>
  TplTable.getTbl<Row>(table).getTplInfo(0, null, true).list ?? [];

export const getStarTpl = (star: number, pSLevel = 0) => heroTables.stars.peek(star)?.[pSLevel];
export const getStarPer = (star: number, pSLevel = 0): AttrTotals => getStarTpl(star, pSLevel)?.perDic ?? {};
export const getStarAttr = (star: number, pSLevel = 0): readonly AttrEntry[] =>
  getStarTpl(star, pSLevel)?.attrArr ?? [];

export const getGradeTpl = (grade: number) => heroTables.grades.peek(grade);
export const getGradePer = (grade: number): AttrTotals => getGradeTpl(grade)?.perDic ?? {};
export const getGradeAttr = (grade: number): readonly AttrEntry[] => getGradeTpl(grade)?.attrArr ?? [];

export const getPossessSpiritTpl = (cardid: number, level = 1) =>
  level ? heroTables.spirits.peek(cardid)?.[level] : undefined;

/** How far a hero of this grade and star can be levelled. */
export function getMaxLev(grade: number, star: number): number {
  const { list } = heroTables.levels.getTplInfo(0, { insqua: grade }, true);
  return list?.findLast((row) => row.star <= star)?.id ?? 0;
}

/** The highest level that needs just this star. */
export const getStarMaxLev = (star: number): number =>
  heroTables.levels.getTplInfo(0, { star }, true).list?.at(-1)?.id ?? 0;

/** The item that gives this hero. */
export function getCardItem(cardid: number): number {
  const sign = getTpl(cardid, true)?.sign;
  return sign ? 10 * cardIdOf(sign, CARD_STAR) : 0;
}
