/*
 * Shows a gem beside the one it grows into, with the materials and the coins for that. `billFor`
 * is asked both when drawing and when the button is tapped, so the request rests on what the
 * player has at that moment.
 */
import { AttrType } from '#gamePlay/proxys/logicImpl/AttrType';
import { ItemCmd } from '#gamePlay/proxys/logicImpl/ItemCmd';
import { baoshi10UI } from '#ui/baoshi10UI';
import { SysRef } from '../../SysRef.ts';
import { WearableTip } from '../card/WearableTip.ts';
import { tellTooFew } from '../shop/money.ts';
import type { Gem } from './Gem.ts';
import { GemCmd } from './GemCmd.ts';
import { billFor, lackOf } from './gemChecks.ts';
import { bonusText, showPlain } from './gemLooks.ts';
import { gemRow } from './socketRules.ts';

const MATERIALS_A_ROW = 5;

/** Raises an ordinary gem by a level, out of whatever its line has at the levels below. */
export class GemAutoPanel extends WearableTip<baoshi10UI, Gem> {
  constructor() {
    super(baoshi10UI);
  }

  override initManager(): void {
    this.follow('gemsChanged', (gem) => SysRef.gemManager.latest(gem));
    // Renews with the same gem, so that the bill is worked out again for the new wealth.
    this.listen(ItemCmd.UPDATE_WEALTH, () => void this.renew(this._info));
  }

  showMe(gem: Gem): void {
    this.open(gem);
  }

  override initPanel(): void {
    this.view.btnCom.on('tap', this, this.upgrade);
  }

  override renderInfo(): void {
    const { view } = this;
    const { tpl } = this._info;
    const bill = billFor(tpl);
    // Side 1 is the gem, side 2 its next level, so `upId` has to name a row.
    for (const [side, { id, name, attrs }] of [[1, tpl] as const, [2, gemRow(tpl.upId)!] as const]) {
      showPlain(view[`ctn${side}`], { dwBaseId: id });
      // The gem itself decides for both sides, which keeps them alike.
      view[`name${side}`].visible = view[`desc${side}`].visible = tpl.attrs.length > 1;
      view[`name${side}`].text = name;
      view[`desc${side}`].text = attrs[0] ? AttrType.toName(attrs[0].type) + bonusText(attrs[0]) : '';
    }
    // Three materials make three columns, seven make five and a second row.
    view.listGems.repeatX = Math.min(MATERIALS_A_ROW, bill.gems.length);
    view.listGems.array = bill.gems.map(({ dwBaseId, dwCount, lacking }) => ({
      icon: { dwBaseId },
      count: { text: `×${dwCount}`, color: lacking ? '#ff0000' : '#ffffff' },
    }));
    view.boxCost.setItem(bill.coin, true);
    view.btnCom.gray = lackOf(bill) > 0;
  }

  private upgrade(): void {
    const lack = lackOf(billFor(this._info.tpl));
    if (lack) {
      tellTooFew(lack);
      return;
    }
    this.request(GemCmd.REQ_UP, SysRef.gemManager.addressOf(this._info), GemCmd.RESULT);
    // Closes at once, without waiting for the result.
    this.closeMe();
  }
}
