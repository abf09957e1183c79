import type { pbWechatPlat5SyancData, st32ThreeVal } from '#game/kyr/netconnection/command';
import { MyLogicData } from '#gamePlay/proxys/renderImpl/MyLogicData';
import { PfApi } from '#pf/PfApi';
import { Session } from '../../notices.ts';
import { SysRef } from '../../SysRef.ts';
import { ManagerBase } from '../ManagerBase.ts';
import { MessageBox } from '../Others/MessageBox.ts';
import { ExtpaySelector } from './ExtpaySelector.ts';
import { PfActCmd, PfButton } from './PfActCmd.ts';
import { PfActTpl } from './PfActTpl.ts';

export const pfRow = (id: number): PfActTpl => PfActTpl.get(id)!;

/** Which of the rewards for a favour to the host have been claimed. It also lends the host what that needs of the game. */
export class PfActManager extends ManagerBase {
  private claims: st32ThreeVal[] = [];

  override initManager(): void {
    this.listen(PfActCmd.UPDATE_INFO, this.takeClaims);
    this.listen(Session.ENTERED, () =>
      SysRef.actEntranceManager.setBtnState(PfButton.SERVICE, PfApi.getMe().canService, this),
    );
    PfApi.game = {
      openSrvDay: () => MyLogicData.data?.openSrvDay ?? 0,
      confirm: (text, confirmed) => MessageBox.showMsg(text, confirmed),
      chooseChannel: (chosen) => ExtpaySelector.getMe().open4Selection(chosen),
      nextPayment: () => SysRef.rechargeManager.nextPayment(),
    };
  }

  private takeClaims({ infos }: pbWechatPlat5SyancData): void {
    this.claims = infos;
    SysRef.newGameClubManager.refreshTabState();
    for (const offer of [SysRef.followManager, SysRef.addDeskManager, SysRef.addCommonManager]) offer!.checkShow();
  }

  rwdGot({ fun, index }: PfActTpl): boolean {
    return this.claims.some(({ val1, val2, val3 }) => val1 === fun && val2 === index && val3 > 0);
  }

  operByIndex(qType: number): void {
    this.request(PfActCmd.REQ_OPER, { qType }, PfActCmd.UPDATE_INFO);
  }

  clearPrize(types: number[]): void {
    this.request(PfActCmd.REQ_CLEAR_PRIZE, { types }, PfActCmd.UPDATE_INFO);
  }
}
