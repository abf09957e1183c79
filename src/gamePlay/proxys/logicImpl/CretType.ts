import { BaseStarTpl } from '#game/resource/pattern/BaseStarTpl';
import { MonsterTpl } from '#game/resource/pattern/MonsterTpl';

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
    return isMonster ? MonsterTpl.get(id) : BaseStarTpl.get(id);
  }

  /** Whichever of the two it is. */
  static getCardMonTpl(id: number): BaseStarTpl | MonsterTpl | null {
    return BaseStarTpl.peek(id) ?? CretType.getTpl(id, true);
  }
}
