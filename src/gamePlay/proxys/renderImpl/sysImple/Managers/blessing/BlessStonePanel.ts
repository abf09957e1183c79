/*
 * Shows what the blessing stones used so far give, what the next step costs and whether it can be
 * taken. State and the permission to use stones come from the blessing manager, so the button here
 * and the red dot there follow the same test. The button only sends a request; the numbers change
 * when a blessing or bag message triggers a redraw.
 */
import { StrTools } from '#game/kyr/render/sysTools/StrTools';
import { ItemCmd } from '#gamePlay/proxys/logicImpl/ItemCmd';
import { zhufu3UI } from '#ui/zhufu3UI';
import { SysRef } from '../../SysRef.ts';
import { ManagerBase } from '../ManagerBase.ts';
import { CoinType } from '../shop/CoinType.ts';
import { BlessingAction, BlessingCmd, BlessingItem } from './BlessingCmd.ts';
import { nextStoneStep } from './blessingRules.ts';
import { BlessingGradeTpl } from './tpl/BlessingGradeTpl.ts';
import { BlessingTpl } from './tpl/BlessingTpl.ts';

const Text = { ALL_USED: 855, WHAT_THEY_DO: 955 } as const;
const Colour = { ENOUGH: '#f4f4f4', SHORT: '#d93c3c' } as const;

/** Blessing stones, used in steps as far as the grade allows. */
export class BlessStonePanel extends ManagerBase<zhufu3UI> {
  constructor() {
    super(zhufu3UI, { free: true });
  }

  override initManager(): void {
    this.listen([BlessingCmd.MSG_BLESS, ItemCmd.UPDATE_BAG_ITEM], this.redraw);
  }

  override initPanel(): void {
    const { view } = this;
    view.imgIcon.resID = CoinType.getItemIcon(this.getGpV(BlessingItem.STONE));
    view.htmlDesc.html = StrTools.formatHTML(StrTools.toStr(Text.WHAT_THEY_DO));
    view.labFull.text = StrTools.toStr(Text.ALL_USED);
    view.btnUse.on('tap', this, () => this.request(BlessingCmd.REQ_OPER, { action: BlessingAction.STONES }));
  }

  override draw(): void {
    const { view } = this;
    const manager = SysRef.blessManager;
    const { stone, grade } = manager.state;
    const row = BlessingTpl.peek(stone);
    const step = nextStoneStep(manager.state);
    const held = CoinType.getItemNum(this.getGpV(BlessingItem.STONE));
    // Each boost is paired by its type with the entry of showAttrDic in the same row; without a
    // row for this number of stones the list is empty.
    view.listAttr.array = (row?.upAttr ?? []).map((boost) => ({
      ...boost,
      nextvalue: row?.showAttrDic[boost.type],
      spe: true,
      separator: '：',
      noPos: true,
    }));
    view.labUsed.text = `${stone}/${BlessingGradeTpl.peek(grade)?.stoneCnt ?? 0}`;
    view.labNum.text = held;
    // Without a further step the cost counts as 0, so the number held isn't shown as too small.
    view.labNum.color = held >= (step?.cost ?? 0) ? Colour.ENOUGH : Colour.SHORT;
    view.labCost.text = step ? `/${step.cost}` : '';
    view.labFull.visible = !step;
    view.btnUse.visible = step !== undefined;
    // Visible as long as a step is left, but gray until the grade allows it and enough stones are
    // held. With 30 held and a cost of 50, the player sees the button gray and the 30 in the
    // colour for too few.
    view.btnUse.gray = !manager.canUseStones();
  }
}
