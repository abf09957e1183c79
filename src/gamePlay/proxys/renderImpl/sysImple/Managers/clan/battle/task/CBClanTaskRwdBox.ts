import { SendMsgTools } from '#game/kyr/render/sysTools/SendMsgTools';
import { CBClanTaskRwdBoxUI } from '#ui/cells/CBClanTaskRwdBoxUI';
import { CBClanTaskPanel } from './CBClanTaskPanel.ts';

const CLAIMED_TEXT = 308;

/** A chest on the bar of the guild war's tasks. */
export class CBClanTaskRwdBox extends CBClanTaskRwdBoxUI {
  protected override get panel() {
    return CBClanTaskPanel.getMe();
  }

  protected override sayClaimed(): void {
    SendMsgTools.msgByID(CLAIMED_TEXT);
  }
}
