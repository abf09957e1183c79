import { SendMsgTools } from '#game/kyr/render/sysTools/SendMsgTools';
import { AttrType } from '#gamePlay/proxys/logicImpl/AttrType';
import { ItemCmd } from '#gamePlay/proxys/logicImpl/ItemCmd';
import { baoshi10UI } from '#ui/baoshi10UI';
import { SysRef } from '../../SysRef.ts';
import { WearableTip } from '../card/WearableTip.ts';
import { nameOf } from '../shop/money.ts';
import type { Gem } from './Gem.ts';
import { GemCmd } from './GemCmd.ts';
import { canPayBill } from './gemChecks.ts';
import { bonusText, showPlain } from './gemLooks.ts';
import { type Bill, upgradeBill } from './growthRules.ts';
import { gemRow } from './socketRules.ts';

const TOO_LITTLE_TEXT = 81;
const MATERIALS_A_ROW = 5;

/** Raises an ordinary gem by a level, out of whatever its line has at the levels below. */
export class GemAutoPanel extends WearableTip<baoshi10UI, Gem> {
  constructor() {
    super(baoshi10UI);
  }

  override initManager(): void {
    this.follow('gemsChanged', (gem) => SysRef.gemManager.latest(gem));
    this.listen(ItemCmd.UPDATE_WEALTH, () => void this.renew(this._info));
  }

  showMe(gem: Gem): void {
    this.open(gem);
  }

  private get bill(): Bill | undefined {
    const bag = SysRef.gemManager;
    return upgradeBill(this._info.tpl, bag.stockFor(this._info.tpl, bag.wearer));
  }

  override initPanel(): void {
    this.view.btnCom.on('tap', this, this.upgrade);
  }

  override renderInfo(): void {
    const { view, bill } = this;
    const { tpl } = this._info;
    for (const [side, { id, name, attrs }] of [[1, tpl] as const, [2, gemRow(tpl.upId)!] as const]) {
      showPlain(view[`ctn${side}`], { dwBaseId: id });
      view[`name${side}`].visible = view[`desc${side}`].visible = tpl.attrs.length > 1;
      view[`name${side}`].text = name;
      view[`desc${side}`].text = attrs[0] ? AttrType.toName(attrs[0].type) + bonusText(attrs[0]) : '';
    }
    const materials = bill?.gems ?? [];
    view.listGems.repeatX = Math.min(MATERIALS_A_ROW, materials.length);
    view.listGems.array = materials.map(({ dwBaseId, dwCount, lacking }) => ({
      icon: { dwBaseId },
      count: { text: `×${dwCount}`, color: lacking ? '#ff0000' : '#ffffff' },
    }));
    view.boxCost.visible = bill !== undefined;
    if (bill) view.boxCost.setItem(bill.coin, true);
  }

  private upgrade(): void {
    const { bill } = this;
    if (!canPayBill(bill)) {
      const lacking = bill?.gems.find((material) => material.lacking)?.dwBaseId ?? bill?.coin.type ?? 0;
      SendMsgTools.msgByID(TOO_LITTLE_TEXT, [nameOf(lacking)]);
      return;
    }
    this.request(GemCmd.REQ_UP, SysRef.gemManager.addressOf(this._info), GemCmd.RESULT);
    this.closeMe();
  }
}
