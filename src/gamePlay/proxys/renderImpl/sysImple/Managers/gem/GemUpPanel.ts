/*
 * Supplies the level variant of the shared step window: the row that upId leads to, the price and
 * the request. The gem must have a next level, a material and a coin price, since the first entry
 * of each is read unchecked.
 */
import { FontColor } from '#game/kyr/render/sysTools/comp/script/FontColor';
import { StrTools } from '#game/kyr/render/sysTools/StrTools';
import { baoshi2UI } from '#ui/baoshi2UI';
import { SysRef } from '../../SysRef.ts';
import { GemCmd } from './GemCmd.ts';
import { GemStepPanel } from './GemStepPanel.ts';
import { billFor, lackOf } from './gemChecks.ts';
import { gemRow } from './socketRules.ts';

/** Raises a divine stone by a level. */
export class GemUpPanel extends GemStepPanel<baoshi2UI> {
  constructor() {
    super(baoshi2UI);
  }

  protected get step() {
    const { upId, lev } = this._info.tpl;
    const next = gemRow(upId)!;
    return { next, texts: next.skillText, from: lev, to: next.lev };
  }

  protected renderCost(): number {
    const { view } = this;
    const { tpl } = this._info;
    const { dwBaseId, dwCount } = tpl.upItemCost[0]!;
    const held = this.stock(dwBaseId);
    view.imgCost.dataSource = { dwBaseId };
    view.labCount.text = StrTools.heldOf(held, dwCount);
    FontColor.of(view.labCount).colorState = Number(held >= dwCount);
    view.boxCost2.setItem(tpl.upSrcCost[0]!, true);
    // The label counts only the material itself, but the bill also merges lower levels. With 3 of
    // 5 held, 6 of the level below can fill the gap if the coins suffice, and the button stays
    // active.
    return lackOf(billFor(tpl));
  }

  protected confirm(): void {
    this.request(GemCmd.REQ_UP, SysRef.gemManager.addressOf(this._info), GemCmd.RESULT);
  }
}
