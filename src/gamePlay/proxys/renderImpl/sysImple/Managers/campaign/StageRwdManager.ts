/*
 * Lists the prizes for passed stages and lights a red dot while one of them waits. Both the list
 * and the dot are derived from the campaign's hunt info on demand, so an update of that record is
 * what refreshes them.
 */
import type { pbAdventureInfo } from '#game/kyr/netconnection/command';
import { ListSlideUpComp } from '#game/kyr/render/sysTools/comp/script/ListSlideUpComp';
import { SendMsgTools } from '#game/kyr/render/sysTools/SendMsgTools';
import { zhandou7UI } from '#ui/zhandou7UI';
import { SysRef } from '../../SysRef.ts';
import { CombatCmd } from '../combat/CombatCmd.ts';
import { ManagerBase } from '../ManagerBase.ts';
import { RDBinder } from '../redDot/RDBinder.ts';
import { RDType } from '../redDot/RDType.ts';
import { isWaiting, type StepPrize, stepPrizes } from './campaignRules.ts';

/** The prizes for every few stages that were passed. */
export class StageRwdManager extends ManagerBase<zhandou7UI> {
  constructor() {
    super(zhandou7UI, { free: true });
  }

  override initManager(): void {
    this.listen(CombatCmd.UPDATE_HUNT_INFO, () => {
      RDBinder.recheck(this);
      this.redraw();
    });
    // The reply to a claim is only turned into a message by its code; the rows change with the
    // update of the hunt info.
    this.listen(CombatCmd.RET_STAGE_AD_RWD, ({ thecode }) =>
      SendMsgTools.msgByOper(CombatCmd.RET_STAGE_AD_RWD, thecode),
    );
    RDBinder.watch(this, RDType.STAGE_RWD, () => this.prizes.some(isWaiting));
    RDBinder.lightAlso(RDType.STAGE_RWD, RDType.STAGE);
  }

  insInfo(): pbAdventureInfo | undefined {
    return SysRef.campaign.huntInfo;
  }

  /**
   * Built anew at each read. Before the hunt info has come it is empty, which leaves the list bare
   * and the dot unlit.
   */
  private get prizes(): StepPrize[] {
    const info = this.insInfo();
    return info ? stepPrizes(info) : [];
  }

  override draw(): void {
    this.view.listRwds.array = this.prizes;
  }

  override afterOpen(): void {
    this.view.listRwds.getScript(ListSlideUpComp)!.exe();
  }
}
