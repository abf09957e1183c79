import '#features/card/heroTables';
import { BaseStarTpl } from '#features/card/tpl/BaseStarTpl';
import { CardLevTpl } from '#features/card/tpl/CardLevTpl';
import { CardTpl } from '#features/card/tpl/CardTpl';
import { table } from '../kit/index.ts';

export const heroKinds = table('mydb_cardobj_tbl', CardTpl);
export const heroStars = table('mydb_cardshengxing_tbl', BaseStarTpl);
export const heroLevels = table('mydb_yingxiongshengji_tbl', CardLevTpl);

let playable: readonly CardTpl[] | undefined;

/** The heroes that a player can have: the others lend their looks to monsters. */
export function roster(): readonly CardTpl[] {
  playable ??= [...new Set(heroStars.all.map(({ sign }) => sign))].map((sign) => heroKinds.row(sign));
  return playable;
}
