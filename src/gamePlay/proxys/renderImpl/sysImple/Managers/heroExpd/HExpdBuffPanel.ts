/*
 * Lists the buffs that the expedition manager holds, and draws them anew whenever `UPDATE_BUFF` is
 * heard.
 */
import { yuanzheng3UI } from '#ui/yuanzheng3UI';
import { SysRef } from '../../SysRef.ts';
import { ManagerBase } from '../ManagerBase.ts';
import { HeroExpdCmd } from './HeroExpdCmd.ts';

/** The buffs that the run has brought so far. */
export class HExpdBuffPanel extends ManagerBase<yuanzheng3UI> {
  constructor() {
    super(yuanzheng3UI, { atlas: 'yuanzheng.json', free: true, noShield: true, strict4Close: true });
  }

  override initManager(): void {
    this.listen(HeroExpdCmd.UPDATE_BUFF, this.redraw);
  }

  override initPanel(): void {
    this.view.btnclose.on('tap', this, () => this.closeMe());
  }

  override draw(): void {
    const { gotBuffs, buffInfo } = SysRef.heroExpdManager;
    this.view.listBuffs.array = gotBuffs;
    // Until `buffInfo` is there the comparison is with undefined and gives false, so the note
    // about having none shows only for a list known to be empty.
    this.view.boxEmpty.visible = buffInfo?.allItems.length === 0;
  }
}
