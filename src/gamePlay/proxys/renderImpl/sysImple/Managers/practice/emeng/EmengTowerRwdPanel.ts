import { SysRef } from '../../../SysRef.ts';
import { TargetsPanel } from '../TargetsPanel.ts';
import type { EmengTowerRwdTpl } from './EmengTowerTpl.ts';

/** Any of its buttons claims all that is reached. */
export class EmengTowerRwdPanel extends TargetsPanel<EmengTowerRwdTpl> {
  protected get targets() {
    return SysRef.emengTowerMan.targets;
  }

  protected claim(): void {
    SysRef.emengTowerMan.reqAllRwd();
  }
}
