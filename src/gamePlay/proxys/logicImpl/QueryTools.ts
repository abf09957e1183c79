import { BaseStarTpl } from '#features/card/tpl/BaseStarTpl';
import { CardTpl } from '#features/card/tpl/CardTpl';
import { readSkillTemplate } from '#game/resource/pattern/itemLists';
import { MonsterTpl } from '#game/resource/pattern/MonsterTpl';
import { readItemTemplate } from '#game/resource/pattern/readItemTemplate';
import { TplTable } from '#game/resource/pattern/TplTable';
import type { TplType } from '#game/resource/pattern/TplType';

// An item's row and a skill's are found by the names of their tables, so these have to be declared.
import '#features/bag/tpl/FragmentTpl';
import '#features/card/badge/tpl/BadgeTpl';
import '#features/card/godHood/tpl/GodHoodTpl';
import '#features/equip/tpl/EquipSuitTpl';
import '#features/fate/tpl/FateTpl';
import '#features/gem/tpl/GemTpl';
import '#features/rune/tpl/RuneTpl';
import '#features/skill/SkillTpl';
import '#features/talent/tpl/GrimoiresTpl';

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
