/*
 * Shows a rune's attributes and skills beside those of a recast that is still pending, and sends
 * what the player decides. `btnCast` has two parts: it discards a pending roll, and with none
 * pending it asks for a new one, lucky or plain as the check box says. Sending changes nothing
 * here; what is drawn comes from `_info` and from the number of casts that `RuneManager` keeps out
 * of the server's answers.
 */
import { SendMsgTools } from '#game/kyr/render/sysTools/SendMsgTools';
import { StrTools } from '#game/kyr/render/sysTools/StrTools';
import type { RuneTpl } from '#game/resource/pattern/RuneTpl';
import { fuwen1UI } from '#ui/fuwen1UI';
import { SysRef } from '../../SysRef.ts';
import { heldOf } from '../item/holdings.ts';
import { IntroPanel } from '../Others/IntroPanel.ts';
import { CoinType } from '../shop/CoinType.ts';
import { nameOf } from '../shop/money.ts';
import { CastOper, RuneCmd } from './RuneCmd.ts';
import { RuneWindow } from './RuneWindow.ts';

const Text = { HELP: 6301, TOO_POOR: 33, NO_LUCKY_ITEM: 512, DISCARD: 585, RECAST: 830 } as const;

/** Recasts a rune: the new roll stands beside the old one until it is saved or dropped. */
export class RuneChangePanel extends RuneWindow<fuwen1UI> {
  constructor() {
    super(fuwen1UI, { atlas: 'combine.json' });
  }

  override initPanel(): void {
    const { view } = this;
    view.btnIntro.on('tap', this, () => IntroPanel.getMe().showIntro(Text.HELP));
    view.checkItem.on('change', this, this.renderInfo);
    view.btnSave.on('tap', this, () => this.send(CastOper.SAVE));
    // `isUnsaved` is read at the tap, so the button does what its label said at the last drawing.
    view.btnCast.on('tap', this, () => (this._info.isUnsaved ? this.send(CastOper.DISCARD) : this.recast()));
  }

  /** What luck costs is decided for each rune anew. */
  override preOpen(): void {
    super.preOpen();
    this.view.checkItem.selected = false;
  }

  override renderInfo(): void {
    const { view } = this;
    const { attrs, skills, tmpattrs, tmpskills, isUnsaved, runeTpl } = this._info;
    view.boxItem.dataSource = this._info;
    view.labName.text = runeTpl.name;
    view.listAttr.array = attrs;
    // With no roll pending the new column gets one empty row for each old attribute, so both
    // columns stay equally long.
    view.listNewAttr.array = isUnsaved ? tmpattrs : attrs.map(() => ({}));
    view.boxSkill.visible = skills.length > 0;
    view.listSkill.array = skills;
    view.listNewSkill.array = isUnsaved ? tmpskills : skills.map(() => ({}));
    view.btnSave.visible = isUnsaved;
    view.btnCast.label = StrTools.toStr(isUnsaved ? Text.DISCARD : Text.RECAST);
    // This goes before the costs: it may untick the box that `drawCosts` reads.
    this.drawLuck(runeTpl);
    this.drawCosts(runeTpl);
  }

  private drawLuck({ superCnt, quality }: RuneTpl): void {
    const { view } = this;
    const count = SysRef.runeManager.getCastCnt(quality);
    view.boxLucky.visible = superCnt > 0;
    if (!superCnt) view.checkItem.selected = false;
    // With a `superCnt` of 10 and 7 casts so far, the countdown says 3 and the bar stands at 0.7.
    // At 10 casts, or once the box is ticked, the ready label takes the countdown's place.
    view.labReady.visible = view.checkItem.selected || count >= superCnt;
    view.boxCountdown.visible = !view.labReady.visible;
    view.labCountdown.text = Math.max(0, superCnt - count);
    view.progLucky.value = Math.min(1, count / (superCnt || 1));
  }

  private drawCosts({ castCostSrc: [coin], castCostItem: [item], superCost: [lucky] }: RuneTpl): void {
    const { boxCostSrc, boxCostItem, boxCostLucky, checkItem } = this.view;
    boxCostItem.visible = item !== undefined;
    boxCostLucky.visible = lucky !== undefined && checkItem.selected;
    if (coin) boxCostSrc.setItem(coin, true);
    if (item) boxCostItem.setItem(item);
    if (lucky) boxCostLucky.setItem({ type: lucky.type, value: 1 });
  }

  private recast(): void {
    const {
      castCostSrc: [coin],
      castCostItem: [item],
      superCost: [lucky],
    } = this._info.runeTpl;
    // The coin is looked at before the item, so it is the one named when both are short. A cost
    // that the row doesn't have is passed over.
    const short = [coin, item].find((cost) => cost && heldOf(cost.type) < cost.value);
    const withItem = this.view.checkItem.selected;
    // The lucky item is asked for first: a player who lacks it hears of that even if he is short
    // of coins too.
    if (withItem && !(lucky && CoinType.getItemNum(lucky.type))) SendMsgTools.msgByID(Text.NO_LUCKY_ITEM);
    else if (short) SendMsgTools.msgByID(Text.TOO_POOR, [nameOf(short.type)]);
    else this.send(withItem ? CastOper.LUCKY : CastOper.RECAST);
  }

  private send(optype: number): void {
    const { onlyid, cardOnlyId } = this._info;
    this.request(RuneCmd.REQ_CAST, { optype, cardonlyid: Number(cardOnlyId), amuletonlyid: onlyid }, RuneCmd.RET_OPER);
  }
}
