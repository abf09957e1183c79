import type { TplType } from '#game/resource/generated/TplType';
import { BaseStarTpl } from '#game/resource/pattern/BaseStarTpl';
import { CardTpl } from '#game/resource/pattern/CardTpl';
import { readSkillTemplate } from '#game/resource/pattern/itemLists';
import { MonsterTpl } from '#game/resource/pattern/MonsterTpl';
import { readItemTemplate } from '#game/resource/pattern/readItemTemplate';
import { TplTable } from '#game/resource/pattern/TplTable';

/** A hero at one of its stars has a longer number. */
const LAST_HERO = 9999;

/** Looks up what the data tables know of items, skills and heroes. */
export const QueryTools = {
  readItemTemplate,
  readSkillTemplate,

  /** A row of a table that is only known by its name; whoever knows the table asks it: `ItemTpl.get(id)`. */
  getTpl: (id: number | string, table: TplType) => TplTable.getTbl(table).get(id),

  /** The hero behind an id: that of a monster, of a hero at one of its stars, or of the hero itself. */
  getCretTpl(id: number, isMonster = false): CardTpl | null {
    const sign = isMonster ? MonsterTpl.get(id)?.sign : id > LAST_HERO ? BaseStarTpl.get(id)?.sign : id;
    return sign === undefined ? null : CardTpl.get(sign);
  },
};
