// What the harness, and whoever plays without the test runner, knows of a client: `game.client.UIStage`.
// A page loads these two in this order.
export { Corvane } from '#start/Corvane';

import '#gamePlay/gamePlay';
import { Unasked } from '#features/Unasked';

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
  const { check } = Unasked.prototype;
  Unasked.prototype.check = function () {
    if (this.news.isCall) check.call(this);
  };
}
