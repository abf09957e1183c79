import { SysRef } from '../../../SysRef.ts';
import type { ManagerBase } from '../../ManagerBase.ts';
import { CardCmd } from '../CardCmd.ts';
import type { GodHood } from './GodHood.ts';
import { GodHoodCmd } from './GodHoodCmd.ts';

/** Lets a window hear of its godhood whenever the server has changed that: of its new record, or of none if it is gone. */
export function followGodHood(panel: ManagerBase, shown: () => GodHood, changed: (now?: GodHood) => void): void {
  const { GODHOOD_BAG_INIT, GODHOOD_UPDATE, GODHOOD_BAG_DEL } = GodHoodCmd;
  const tell = () => changed(SysRef.godhoodManager.find(shown()));
  panel.listen(
    [GODHOOD_BAG_INIT, GODHOOD_UPDATE],
    ({ arr }) => panel.isOpenOrComing && arr.includes(shown().onlyId) && tell(),
  );
  // also what it could devour may have gone
  panel.listen(GODHOOD_BAG_DEL, () => panel.isOpenOrComing && tell());
  panel.listen(CardCmd.CARD_REFRESH, ({ onlyid }) => panel.isOpenOrComing && onlyid === shown().curCard && tell());
}
