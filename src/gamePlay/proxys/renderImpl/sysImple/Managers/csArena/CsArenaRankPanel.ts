import { kuafuPK4UI } from '#ui/kuafuPK4UI';
import { ArenaRankPanel } from '../arena/ArenaRankPanel.ts';
import type { ManagerBase } from '../ManagerBase.ts';
import { CsArenaRwdPanel } from './CsArenaRwdPanel.ts';

/** The ranking, in a window of its own and without likes. */
export class CsArenaRankPanel extends ArenaRankPanel {
  constructor() {
    super(kuafuPK4UI, { free: true });
  }

  protected override get man(): ManagerBase {
    return CsArenaRwdPanel.getMe();
  }

  /** The likes that it could hear of are those of the server's own arena. */
  override initManager(): void {}
}
