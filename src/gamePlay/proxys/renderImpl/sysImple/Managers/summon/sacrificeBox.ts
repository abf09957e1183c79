import type { CheckBox } from '#engine';
import { LoginInfo } from '#game/kyr/login/LoginInfo';
import { StrTools } from '#game/kyr/render/sysTools/StrTools';
import { MessageBox } from '../Others/MessageBox.ts';

const REALLY_SACRIFICE = 96;

/**
 * Ticked, it gives up weak heroes as they come. It is only ticked once the player has said yes: a question that he merely
 * closes costs him none.
 */
export function bindSacrificeBox(box: CheckBox, slot: number): void {
  const keep = (data: boolean) => {
    box.selected = data;
    LoginInfo.savedData.changeData([{ type: slot, data }]);
  };
  box.selected = Boolean(LoginInfo.savedData.getSaveData(slot));
  box.on('change', box, () => {
    if (!box.selected) keep(false);
    else {
      box.selected = false;
      MessageBox.showMsg(StrTools.formatHTMLById(REALLY_SACRIFICE), () => keep(true));
    }
  });
}
