import { later } from '#gamePlay/later';

/** The buttons over a battle, as far as a field has to do with them. */
interface CombatHud {
  hideWLoading: boolean;
  /** The player has given up. */
  disContinue: boolean;
  adjustPanel4Act(): void;
}

export const combatHud = () => later('combatInfoManager') as CombatHud | undefined;
