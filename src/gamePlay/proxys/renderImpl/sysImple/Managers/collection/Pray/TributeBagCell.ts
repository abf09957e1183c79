/*
 * Shows a tribute with the number held and the time its prayer would take at the current prayer
 * level.
 */
import { TimerServer } from '#game/kyr/render/sysTools/TimerServer';
import { TributeBagCellUI } from '#ui/cells/TributeBagCellUI';
import { SysRef } from '../../../SysRef.ts';
import { heldInBag } from '../museumPanels.ts';
import { PRAYER_TIME } from './PrayCell.ts';
import type { PrayTpl } from './PrayTpl.ts';
import { prayerSeconds } from './prayRules.ts';

export class TributeBagCell extends TributeBagCellUI<PrayTpl> {
  protected override showData(tribute: PrayTpl): void {
    const seconds = prayerSeconds(tribute, SysRef.collectionManager.prayLev);
    this.imgIcon.dataSource = { dwBaseId: tribute.itemId, dwCount: heldInBag(tribute.itemId) };
    this.labName.text = tribute.name;
    // Seconds become milliseconds here: a tribute of 3600 seconds, cut by 2000 ten-thousandths,
    // takes 2880 and is passed on as 2880000.
    this.labTime.text = TimerServer.formatByMiniSec(PRAYER_TIME, seconds * 1000, true);
  }
}
