/*
 * Shows the result of an arena series in the ladder's panel, with its own words and csArenaManager
 * as its home.
 */
import { SysRef } from '../../SysRef.ts';
import { LadderRetPanel } from '../ladder/LadderRetPanel.ts';
import type { ManagerBase } from '../ManagerBase.ts';

/** Where the ladder shows places, this shows points. */
export class CsArenaRetPanel extends LadderRetPanel {
  protected override get words() {
    return { title: '跨服竞技场', value: '积分：', back: '返回' };
  }

  protected override get home(): ManagerBase {
    return SysRef.csArenaManager;
  }
}
