import type { Label } from '#engine';
import { shengxiaozhuangtaiUI } from '#ui/shengxiaozhuangtaiUI';
import { TipsBase } from '../../../Others/TipsBase.ts';
import { type Buff, statusOf } from './buffs.ts';

const HEIGHT = 240;
const LIST = { x: 32, y: 76, width: 556, height: 124 };

/** Explains one of a guild's buffs, in the window that a battle uses for all those of a fighter. */
export class CBCityBuffClickPanel extends TipsBase<shengxiaozhuangtaiUI, Buff> {
  constructor() {
    super(shengxiaozhuangtaiUI, { single: false });
  }

  override initPanel(): void {
    const { view } = this;
    for (const ofFighter of [view.boxCard, view.labCardName, view.nPanel]) ofFighter.visible = false;
    // it may be one that the guild hasn't earned yet, so not what is in force
    view.getChild<Label>('title')!.text = '公会增益';
    view.height = HEIGHT;
    view.backGround.top = LIST.y - 8;
    Object.assign(view.listBuffs, LIST);
  }

  override renderInfo(): void {
    const { listBuffs } = this.view;
    const tpl = statusOf(this._info);
    listBuffs.visible = tpl !== undefined;
    if (tpl) listBuffs.array = [{ type: 'longmai', tpl, lev: tpl.level }];
  }
}
