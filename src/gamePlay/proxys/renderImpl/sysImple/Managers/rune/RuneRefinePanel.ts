/*
 * Shows a rune beside the kind it would become, with what that brings and costs, and sends the
 * request to refine it. Each drawing starts from the rune's table row, and a rune whose row names
 * no next kind closes the window.
 */
import { SendMsgTools } from '#game/kyr/render/sysTools/SendMsgTools';
import { StrTools } from '#game/kyr/render/sysTools/StrTools';
import { fuwen6UI } from '#ui/fuwen6UI';
import { itemOf } from '../card/backItems.ts';
import { tellShortage } from '../shop/money.ts';
import { RuneCmd, RuneOperCode } from './RuneCmd.ts';
import { RuneWindow } from './RuneWindow.ts';

const EFFECTS = 454;
const Colour = { ON: '#6fce6c', OFF: '#8d93ab' } as const;

/** Makes a rune one of a higher kind. */
export class RuneRefinePanel extends RuneWindow<fuwen6UI> {
  constructor() {
    super(fuwen6UI, { atlas: 'combine.json' });
  }

  override initPanel(): void {
    this.view.btnConfirm.on('tap', this, this.refine);
  }

  override renderInfo(): void {
    const { view } = this;
    const { runeTpl, isUnsaved } = this._info;
    const { refineId, refineCost, attr3, skill1Up, skill2Up } = runeTpl;
    if (!refineId) {
      this.closeMe();
      return;
    }
    view.btnConfirm.gray = isUnsaved;
    // In the order of the texts that `EFFECTS` holds, split at the bars: the third attribute, then
    // the first and second skill. A text is lit if its entry here isn't 0 or empty.
    const brings = [attr3.length, skill1Up, skill2Up];
    view.boxNow.dataSource = this._info;
    view.boxNext.dataSource = itemOf(refineId, 1);
    view.listEffect.array = StrTools.toStr(EFFECTS)
      .split('|')
      .map((text, i) => ({
        imgOn: { visible: Boolean(brings[i]) },
        imgStar: `ui/combine/${brings[i] ? 'img_fwjlxz' : 'img_fwjlgz'}.png`,
        labEffect: { text, color: brings[i] ? Colour.ON : Colour.OFF },
      }));
    [view.boxCost1, view.boxCost2].forEach((box, i) => {
      // A box without a cost of its own is hidden, so a row may name fewer than two.
      box.visible = refineCost[i] !== undefined;
      if (refineCost[i]) box.setItem(refineCost[i]);
    });
  }

  private refine(): void {
    const { onlyid, cardOnlyId, runeTpl, isUnsaved } = this._info;
    // The grey button still answers: an unsaved recast gets the message that belongs to the
    // server's code for it. `tellShortage` comes next, and a shortage stops the request.
    if (isUnsaved) SendMsgTools.msgByOper(RuneCmd.RET_OPER, RuneOperCode.UNSAVED);
    else if (!tellShortage(runeTpl.refineCost))
      this.request(RuneCmd.REQ_REFINE, { onlyId: onlyid, cardonlyId: Number(cardOnlyId) }, RuneCmd.RET_OPER);
  }
}
