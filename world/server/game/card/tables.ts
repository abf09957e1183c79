import '#features/card/heroTables';
import { CardLevTpl } from '#features/card/tpl/CardLevTpl';
import { BaseStarTpl } from '#game/resource/pattern/BaseStarTpl';
import { CardTpl } from '#game/resource/pattern/CardTpl';
import { table } from '../kit/index.ts';

export const heroKinds = table(CardTpl);
export const heroStars = table(BaseStarTpl);
export const heroLevels = table(CardLevTpl);

let playable: readonly CardTpl[] | undefined;

/** The heroes that a player can have: the others lend their looks to monsters. */
export function roster(): readonly CardTpl[] {
  playable ??= [...new Set(heroStars.all.map(({ sign }) => sign))].map((sign) => heroKinds.row(sign));
  return playable;
}
