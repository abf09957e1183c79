import type { BaseStarTpl } from '#features/card/tpl/BaseStarTpl';
import type { MonsterTpl } from '#game/resource/pattern/MonsterTpl';
import { TplTable } from '#game/resource/pattern/TplTable';
import { QueryTools } from './QueryTools.ts';

/** What kind of creature somebody is, and what the tables know of one by its id. */
export class CretType {
  static readonly ALL = 0;
  static readonly PLAYER = 1;
  static readonly NPC = 2;
  static readonly MONSTER = 3;

  /** A hero at one of its stars, or a monster. */
  static getTpl(id: number, isMonster?: false): BaseStarTpl | null;
  static getTpl(id: number, isMonster: true): MonsterTpl | null;
  static getTpl(id: number, isMonster = false): BaseStarTpl | MonsterTpl | null {
    return QueryTools.getTpl(id, isMonster ? 'mydb_monster_tbl' : 'mydb_cardshengxing_tbl');
  }

  /** Whichever of the two it is. */
  static getCardMonTpl(id: number): BaseStarTpl | MonsterTpl | null {
    return TplTable.getTbl<BaseStarTpl>('mydb_cardshengxing_tbl').peek(id) ?? CretType.getTpl(id, true);
  }
}
