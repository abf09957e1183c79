/*
 * Shows a square that is settled with one button: a reward to claim or a free throw. The board's
 * manager decides through `isDone` whether the button works, and sends the request.
 */
import { StrTools } from '#game/kyr/render/sysTools/StrTools';
import { maoxianzi1UI } from '#ui/maoxianzi1UI';
import { SysRef } from '../../../SysRef.ts';
import { EventWindow } from '../base/EventWindow.ts';
import { DiceOpt, Square } from './AdventureCmd.ts';
import type { AdventureTpl } from './AdventureTpl.ts';
import { ATLAS, getEventRes } from './squares.ts';

const Text = { PREVIEW: 1390, REWARD: 1391, THROW_AGAIN: 1392, CLAIM: 1393 } as const;
const HEIGHT = 580;

/** A square that gives something, or another throw. */
export class AdventureEventPanel extends EventWindow<maoxianzi1UI, { row: AdventureTpl; isDone: boolean }> {
  constructor() {
    super(maoxianzi1UI, ATLAS);
  }

  showMe(row: AdventureTpl, isDone: boolean): void {
    this.show({ row, isDone });
  }

  override initPanel(): void {
    this.view.btnOpen.on('tap', this, () => {
      const { adventure } = SysRef.adventureMain;
      const { eventType } = this.shown.row;
      // A die isn't claimed with an event request: using it is a common throw, which the board
      // makes without a price check here.
      if (eventType === Square.DICE) adventure.reqThrow(false);
      else adventure.reqEvent(eventType, false, DiceOpt.END);
      this.closeMe();
    });
  }

  override draw(): void {
    const { view } = this;
    const { row, isDone } = this.shown;
    const isFixed = row.eventType === Square.FIXED_REWARD;
    const isDice = row.eventType === Square.DICE;
    // A die has no rewards to preview, so the window shrinks by the height of the hidden box.
    view.height = HEIGHT - (isDice ? view.boxPreview.height : 0);
    view.boxPreview.visible = !isDice;
    view.imgEvent.skin = getEventRes(row.eventType);
    view.labPreview.text = StrTools.toStr(isFixed ? Text.REWARD : Text.PREVIEW);
    // A fixed reward shows exactly what it gives; other kinds show what they may give.
    view.listReward.array = isFixed ? row.rwd : row.rwdPreview;
    view.btnOpen.label = StrTools.toStr(isDice ? Text.THROW_AGAIN : Text.CLAIM);
    view.btnOpen.disabled = isDone;
  }
}
