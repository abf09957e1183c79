/*
 * Shows the rewards of the cross-server arena in the arena's own reward panel. It keeps no copy:
 * the data are read from csArenaManager, undefined until the first info, and redrawn with each
 * RET_ARENA_INFO.
 */
import type { stQueryRaceInfoRet } from '#game/kyr/netconnection/command';
import { SysRef } from '../../SysRef.ts';
import { ArenaType } from '../arena/ArenaCmd.ts';
import { ArenaRwdPanel } from '../arena/ArenaRwdPanel.ts';
import { CsArenaCmd } from './CsArenaCmd.ts';

export class CsArenaRwdPanel extends ArenaRwdPanel {
  override initManager(): void {
    this.listen(CsArenaCmd.RET_ARENA_INFO, this.redraw);
  }

  protected override get data(): stQueryRaceInfoRet | undefined {
    return SysRef.csArenaManager.arenaInfo;
  }

  protected override get type(): number {
    return ArenaType.CROSS_ARENA;
  }
}
