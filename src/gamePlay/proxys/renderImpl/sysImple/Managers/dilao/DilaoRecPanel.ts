/*
 * Lists the targets that a server answer names, with the highest `offlineTime` first. `showPanel`
 * joins each info with its player's role and its lord's, keeps the result and opens the window;
 * `draw` puts it into the view.
 */
import type { pbReturnLordAndSlaveTargets } from '#game/kyr/netconnection/command';
import type { Id } from '#game/kyr/netconnection/Id';
import { dilao3UI } from '#ui/dilao3UI';
import { Logger } from '#vesk/tools/log/Logger';
import { SysRef } from '../../SysRef.ts';
import { ManagerBase } from '../ManagerBase.ts';
import type { Candidate } from './DilaoRecCell.ts';

/** The players whom the server proposes as vassals. */
export class DilaoRecPanel extends ManagerBase<dilao3UI> {
  private candidates: readonly Candidate[] = [];

  constructor() {
    super(dilao3UI, { free: true });
  }

  /**
   * An info without a role keeps the former candidates, yet the window opens.
   */
  showPanel({ infos, crets }: pbReturnLordAndSlaveTargets): void {
    const roleOf = (id: Id) => crets.find(({ onlyId }) => onlyId === id);
    const unknown = infos.find(({ onlyId }) => !roleOf(onlyId));
    if (unknown) Logger.getMe().error(`数据没取到 onlyid->${unknown.onlyId}`);
    else {
      // The check above covers `role`, but `lord` may be undefined. Times 50, 300, 120 become 300,
      // 120, 50.
      this.candidates = infos
        .map((info) => ({ info, role: roleOf(info.onlyId)!, lord: roleOf(info.lordOnlyId) }))
        .sort((a, b) => b.info.offlineTime - a.info.offlineTime);
    }
    this.openMe();
  }

  override initPanel(): void {
    this.view.btnRefresh.on('tap', this, () => SysRef.dilaoManager.reqTargets());
  }

  override draw(): void {
    this.view.listTarget.array = this.candidates;
    this.view.boxEmptyTip.visible = this.candidates.length === 0;
  }
}
