// What the harness, and whoever plays without the test runner, knows of a client: `game.client.UIStage`.
// A page loads these two in this order.
export { Corvane } from '#start/Corvane';

import { ClosingReminder } from '#features/activity/base/ClosingReminder';
import { AfkShopManager } from '#features/welfare/afkShop/AfkShopManager';
import '#gamePlay/gamePlay';
import { FirstCharge } from '#features/activity/firstCharge/FirstCharge';
import { HitRwdManager } from '#features/activity/hitRwd/HitRwdManager';

export { ItemOper } from '#features/bag/ItemOper';
export { ManagerBase } from '#features/ManagerBase';
export { RDBinder } from '#features/redDot/RDBinder';
export { KYRRender } from '#game/kyr/render/KYRRender';
export { GridBase } from '#game/kyr/render/sysTools/comp/GridBase';
export { FloatingTexts } from '#game/kyr/render/sysTools/FloatingTexts';
export { UIStage } from '#game/kyr/render/UIStage';
export { MyLogicData } from '#gamePlay/proxys/renderImpl/MyLogicData';
export { RenderProxy } from '#gamePlay/proxys/renderImpl/sysImple/RenderProxy';
export { SysRef } from '#gamePlay/proxys/renderImpl/sysImple/SysRef';
export { noteQuestion } from '#gamePlay/proxys/renderImpl/sysImple/whereabouts';
export { TotemManager } from '#vesk/framework/TotemManager';
export { Logger } from '#vesk/tools/log/Logger';

/** Keeps offers from popping up over whatever a test is about. */
export function holdBackOffers(): void {
  Object.defineProperties(FirstCharge.prototype, { popUp: { value() {} } });
  Object.defineProperties(HitRwdManager.prototype, { popUp: { value() {} } });
  Object.defineProperties(AfkShopManager.prototype, { warnOfClosing: { value() {} } });
  Object.defineProperties(ClosingReminder.prototype, { check: { value() {} } });
}
