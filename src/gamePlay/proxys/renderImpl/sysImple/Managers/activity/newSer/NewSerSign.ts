/*
 * Adds a button that claims everything at once to the list of goals drawn by the base class. The
 * button's look and its tap both go by `checkTip`, so they agree on whether something waits.
 */
import { SendMsgTools } from '#game/kyr/render/sysTools/SendMsgTools';
import { StrTools } from '#game/kyr/render/sysTools/StrTools';
import { kaifuhuodongzi4UI } from '#ui/kaifuhuodongzi4UI';
import type { ActFrameManager } from '../base/ActFrameManager.ts';
import { GoalsActivity } from '../base/GoalsActivity.ts';
import { sendActOperate } from '../sendActOperate.ts';

const Text = { CLAIMED: 20, NOTHING_TO_CLAIM: 1261 };

/** A reward for each of the first days on which the player comes in. */
export class NewSerSign extends GoalsActivity<kaifuhuodongzi4UI> {
  constructor(id: number, frame: ActFrameManager) {
    super(id, frame, kaifuhuodongzi4UI);
  }

  override initPanel(): void {
    this.view.btnAuto.on('tap', this, () => {
      // Checked at the tap because the button is only gray, not disabled, while unclaimed days
      // remain but none is ready.
      if (this.checkTip()) sendActOperate(this.actType);
      else SendMsgTools.msgByID(Text.NOTHING_TO_CLAIM);
    });
  }

  override renderPanel(): void {
    super.renderPanel();
    const { btnAuto, imgAuto } = this.view;
    // `every` is also true for an empty list, so without goals the button is disabled and reads as
    // claimed.
    btnAuto.disabled = this.goals().every(({ hasGet }) => hasGet);
    btnAuto.label = btnAuto.disabled ? StrTools.toStr(Text.CLAIMED) : '一键领取';
    imgAuto.visible = this.checkTip();
    btnAuto.gray = !imgAuto.visible;
  }
}
