import type { pbCardObjOnMap } from '#game/kyr/netconnection/command';
import type { Fashiontpl } from '#game/resource/pattern/Fashiontpl';

/** An object of a report, with what the tables say of its look. */
export interface CombatUnit extends pbCardObjOnMap {
  readonly fashionTpl?: Fashiontpl;
  readonly isBoss: boolean;
  /** 0 where the report names none. */
  readonly model: number;
}
