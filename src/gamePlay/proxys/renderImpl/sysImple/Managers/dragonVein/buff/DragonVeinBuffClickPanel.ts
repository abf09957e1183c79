import type { stDragonVeinBuff } from '#game/kyr/netconnection/command';
import { shengxiaozhuangtaiUI } from '#ui/shengxiaozhuangtaiUI';
import { TipsBase } from '../../Others/TipsBase.ts';
import { asStatus } from './buffLooks.ts';

/** The window has room for all statuses of a fighter; this much is enough for one. */
const Place = { HEIGHT: 260, GROUND: 60, LIST: { x: 32, y: 72, width: 556, height: 148 } };

/** What a buff of a mine does. */
export class DragonVeinBuffClickPanel extends TipsBase<shengxiaozhuangtaiUI, stDragonVeinBuff> {
  constructor() {
    super(shengxiaozhuangtaiUI, { single: false });
  }

  override initPanel(): void {
    const { view } = this;
    view.boxCard.visible = view.nPanel.visible = false;
    view.height = Place.HEIGHT;
    view.backGround.top = Place.GROUND;
    Object.assign(view.listBuffs, Place.LIST, { visible: true });
  }

  override renderInfo(): void {
    this.view.listBuffs.array = [asStatus(this._info)];
  }
}
