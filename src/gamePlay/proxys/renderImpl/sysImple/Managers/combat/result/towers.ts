import { TplParser } from '#game/resource/pattern/TplParser';
import { SysRef } from '../../../SysRef.ts';
import { MapActType } from '../../map/MapActType.ts';

/** A mode whose victories offer its next floor. */
export interface Tower {
  readonly isOpen: boolean;
  /** It isn't at its top; of the nightmare tower, that it fights on by itself. */
  readonly goesOn: boolean;
  /** The highest floor that is cleared. */
  readonly topFloor: number;
  reqChaNextStage(): void;
}

const GP_AUTO_FROM_FLOOR = 355;

const TOWERS: Readonly<Record<number, () => Tower | undefined>> = {
  [MapActType.PRACTICE_TOWER]: () => SysRef.practiceTower,
  [MapActType.ELEMENT]: () => SysRef.raceTower,
  [MapActType.EMENG_TOWER]: () => SysRef.emengTowerMan,
};

export const towerOf = (mapActType: number): Tower | undefined => TOWERS[mapActType]?.();

/** Whether the next floor is challenged unless the player says no. The trial tower's lower floors wait for his tap. */
export function climbsUnasked(mapActType: number): boolean {
  const tower = towerOf(mapActType);
  if (!tower?.goesOn) return false;
  return mapActType !== MapActType.PRACTICE_TOWER || tower.topFloor >= TplParser.getIns().getGpV(GP_AUTO_FROM_FLOOR);
}
