// What the harness, and whoever plays without the test runner, knows of a client: `game.client.UIStage`.
// A page loads these two in this order.
export { Corvane } from '#start/Corvane';

import { ClosingReminder } from '#gamePlay/proxys/renderImpl/sysImple/Managers/activity/base/ClosingReminder';
import { AfkShopManager } from '#gamePlay/proxys/renderImpl/sysImple/Managers/welfare/afkShop/AfkShopManager';
import '#gamePlay/gamePlay';
import { FirstCharge } from '#gamePlay/proxys/renderImpl/sysImple/Managers/activity/firstCharge/FirstCharge';
import { HitRwdManager } from '#gamePlay/proxys/renderImpl/sysImple/Managers/activity/hitRwd/HitRwdManager';

export { KYRRender } from '#game/kyr/render/KYRRender';
export { FloatingTexts } from '#game/kyr/render/sysTools/FloatingTexts';
export { UIStage } from '#game/kyr/render/UIStage';
export { ItemOper } from '#gamePlay/proxys/logicImpl/ItemOper';
export { MyLogicData } from '#gamePlay/proxys/renderImpl/MyLogicData';
export { ManagerBase } from '#gamePlay/proxys/renderImpl/sysImple/Managers/ManagerBase';
export { RDBinder } from '#gamePlay/proxys/renderImpl/sysImple/Managers/redDot/RDBinder';
export { RenderProxy } from '#gamePlay/proxys/renderImpl/sysImple/RenderProxy';
export { SysRef } from '#gamePlay/proxys/renderImpl/sysImple/SysRef';
export { TotemManager } from '#vesk/framework/TotemManager';
export { Logger } from '#vesk/tools/log/Logger';

/** Keeps offers from popping up over whatever a test is about. */
export function holdBackOffers(): void {
  Object.defineProperties(FirstCharge.prototype, { isNews: { value: false }, popUp: { value() {} } });
  Object.defineProperties(HitRwdManager.prototype, { popUp: { value() {} } });
  Object.defineProperties(AfkShopManager.prototype, { warnOfClosing: { value() {} } });
  Object.defineProperties(ClosingReminder.prototype, { check: { value() {} } });
}
