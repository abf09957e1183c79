import { yuanzheng3UI } from '#ui/yuanzheng3UI';
import { SysRef } from '../../SysRef.ts';
import { ManagerBase } from '../ManagerBase.ts';

/** The buffs that the run has brought so far. */
export class HExpdBuffPanel extends ManagerBase<yuanzheng3UI> {
  constructor() {
    super(yuanzheng3UI, { atlas: 'yuanzheng.json', free: true, noShield: true, strict4Close: true });
  }

  override initPanel(): void {
    this.view.btnclose.on('tap', this, () => this.closeMe());
  }

  override draw(): void {
    const buffs = SysRef.heroExpdManager.gotBuffs;
    this.view.listBuffs.array = buffs;
    this.view.boxEmpty.visible = buffs.length === 0;
  }
}
