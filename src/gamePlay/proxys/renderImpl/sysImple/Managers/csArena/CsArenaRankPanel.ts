import { kuafuPK4UI } from '#ui/kuafuPK4UI';
import { SysRef } from '../../SysRef.ts';
import { ArenaRankPanel } from '../arena/ArenaRankPanel.ts';
import type { ManagerBase } from '../ManagerBase.ts';
import { CsOpt } from './CsArenaCmd.ts';
import { CsArenaRwdPanel } from './CsArenaRwdPanel.ts';

/** The ranking, in a window of its own and without likes. */
export class CsArenaRankPanel extends ArenaRankPanel {
  constructor() {
    super(kuafuPK4UI, { free: true });
  }

  protected override get man(): ManagerBase {
    return CsArenaRwdPanel.getMe();
  }

  override askAnew(): void {
    SysRef.csArenaManager.ask(CsOpt.RANKLIST);
  }

  /** The likes that it could hear of are those of the server's own arena. */
  protected override liked(): void {}
}
