import { FragmentTpl } from '#features/bag/tpl/FragmentTpl';
import { BadgeTpl } from '#features/card/badge/tpl/BadgeTpl';
import { GodHoodTpl } from '#features/card/godHood/tpl/GodHoodTpl';
import { BaseStarTpl } from '#features/card/tpl/BaseStarTpl';
import { CardStarItemTpl } from '#features/card/tpl/CardStarItemTpl';
import { CardStarTpl } from '#features/card/tpl/CardStarTpl';
import { CardTpl } from '#features/card/tpl/CardTpl';
import { AutoHuntingTpl } from '#features/combat/AutoHuntingTpl';
import { EquipSuitTpl } from '#features/equip/tpl/EquipSuitTpl';
import { FateTpl } from '#features/fate/tpl/FateTpl';
import { FateUpStarTpl } from '#features/fate/tpl/FateUpStarTpl';
import { FeatureTpl } from '#features/feature/FeatureTpl';
import { GemTpl } from '#features/gem/tpl/GemTpl';
import { GetItemTpl } from '#features/item/tpl/GetItemTpl';
import { RuneTpl } from '#features/rune/tpl/RuneTpl';
import { StatusTpl } from '#features/skill/StatusTpl';
import { GrimoiresTpl } from '#features/talent/tpl/GrimoiresTpl';
import { VIPTpl } from '#features/vip/VIPTpl';
import { XingguangtiTpl } from '#features/xingpan/tpl/XingguangtiTpl';
import { readSkillTemplate } from '#game/resource/pattern/itemLists';
import type { MonsterTpl } from '#game/resource/pattern/MonsterTpl';
import { readItemTemplate } from '#game/resource/pattern/readItemTemplate';
import { TplBase } from '#game/resource/pattern/TplBase';
import { TplTable } from '#game/resource/pattern/TplTable';
import type { TplType } from '#game/resource/pattern/TplType';

// Items, heroes and players are shown before the features that they belong to have been set up.
TplBase.registerTpl('mydb_suipian_tbl', FragmentTpl);
TplBase.registerTpl('mydb_item_equiptz_tbl', EquipSuitTpl);
TplBase.registerTpl('mydb_baoshi_tbl', GemTpl);
TplBase.registerTpl('mydb_fuwenshuxing_tbl', RuneTpl);
TplBase.registerTpl('mydb_yunshi_tbl', FateTpl);
TplBase.registerTpl('mydb_yunshishengxing_tbl', FateUpStarTpl);
TplBase.registerTpl('mydb_shenge_tbl', GodHoodTpl);
TplBase.registerTpl('mydb_modian_tbl', GrimoiresTpl);
TplBase.registerTpl('mydb_wenzhang_tbl', BadgeTpl);
TplBase.registerTpl('mydb_xingguangti_tbl', XingguangtiTpl);
TplBase.registerTpl('mydb_huoqutujing_tbl', GetItemTpl);
TplBase.registerTpl('mydb_cardobj_tbl', CardTpl);
TplBase.registerTpl('mydb_cardshengxing_tbl', BaseStarTpl);
TplBase.registerTpl('mydb_yingxiongshengxing_tbl', CardStarTpl);
TplBase.registerTpl('mydb_yingxiongka_tbl', CardStarItemTpl);
TplBase.registerTpl('mydb_changeappearance_tbl', FeatureTpl);
TplBase.registerTpl('mydb_status_tbl', StatusTpl);
TplBase.registerTpl('mydb_vipconfig_tbl', VIPTpl);
TplBase.registerTpl('mydb_zhengzhan_tbl', AutoHuntingTpl);

/** A hero at one of its stars has a longer number. */
const LAST_HERO = 9999;

/** Looks up what the data tables know of items, skills and heroes. */
export const QueryTools = {
  readItemTemplate,
  readSkillTemplate,

  getTpl<T>(id: number | string, table: TplType): T | null {
    return TplTable.getTbl<T>(table).getTplInfo(id);
  },

  /** The hero behind an id: that of a monster, of a hero at one of its stars, or of the hero itself. */
  getCretTpl(id: number, isMonster = false): CardTpl | null {
    const sign = isMonster
      ? QueryTools.getTpl<MonsterTpl>(id, 'mydb_monster_tbl')?.sign
      : id > LAST_HERO
        ? QueryTools.getTpl<BaseStarTpl>(id, 'mydb_cardshengxing_tbl')?.sign
        : id;
    return sign === undefined ? null : QueryTools.getTpl<CardTpl>(sign, 'mydb_cardobj_tbl');
  },
};
