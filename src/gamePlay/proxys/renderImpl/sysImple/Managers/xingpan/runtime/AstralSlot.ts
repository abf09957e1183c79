/*
 * Draws one slot of the chart from the row, record and dot flag that the manager's draw hands it.
 * It decides nothing about the dot and reports no taps; the manager does both.
 */
import type { stAstrolabeSlot } from '#game/kyr/netconnection/generated/messages';
import { AstralSlotUI } from '#ui/cells/AstralSlotUI';
import { astralRow } from '../chartRules.ts';
import { chartPicture } from '../shownAstrals.ts';
import type { XingpanyeTpl } from '../tpl/XingpanyeTpl.ts';

interface ShownSlot {
  row: XingpanyeTpl;
  slot?: stAstrolabeSlot;
  hasTip: boolean;
}

/** A slot of the star chart: locked, empty, or with its astral. */
export class AstralSlot extends AstralSlotUI<ShownSlot | null> {
  protected override showData(shown: ShownSlot | null): void {
    this.visible = Boolean(shown);
    if (!shown) return;
    const { row, slot, hasTip } = shown;
    const astral = astralRow(slot?.astralid ?? 0);
    // A filled slot takes icon2, an open but empty one icon1, and a locked one or one without a
    // record icon.
    this.imgSlot.skin = chartPicture(astral ? row.icon2 : slot?.unlock ? row.icon1 : row.icon);
    this.icon.visible = this.levBg.visible = this.lev.visible = Boolean(astral);
    this.tip.visible = hasTip;
    if (!astral) return;
    this.icon.skin = chartPicture(astral.icon);
    // This label holds the astral's name, not a bare level.
    this.lev.text = astral.name;
  }
}
