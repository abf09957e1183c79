import { SysRef } from '../../SysRef.ts';
import { CardCmd } from '../card/CardCmd.ts';
import type { ManagerBase } from '../ManagerBase.ts';
import type { Gem } from './Gem.ts';

/** Closes a window once its gem is another one or gone, however late that is heard. `shown` gives none that is only looked at. */
export function closeWithGem(panel: ManagerBase, shown: () => Gem | undefined): void {
  panel.listen(['gemsChanged', CardCmd.CARD_REFRESH], () => {
    const gem = panel.isOpenOrComing && shown();
    if (gem && !SysRef.gemManager.holds(gem)) panel.closeMe();
  });
}
