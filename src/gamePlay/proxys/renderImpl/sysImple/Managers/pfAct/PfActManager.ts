import { LogicCmd } from '#game/kyr/logic/LogicCmd';
import type { pbWechatPlat5SyancData, st32ThreeVal } from '#game/kyr/netconnection/command';
import { MyLogicData } from '#gamePlay/proxys/renderImpl/MyLogicData';
import { PfApi } from '#pf/PfApi';
import { Session } from '../../notices.ts';
import { SysRef } from '../../SysRef.ts';
import { CardCmd } from '../card/CardCmd.ts';
import { ManagerBase } from '../ManagerBase.ts';
import { MessageBox } from '../Others/MessageBox.ts';
import { EconomySrv } from '../recharge/EconomySrv.ts';
import { ExtpaySelector } from './ExtpaySelector.ts';
import { PfActCmd, PfButton } from './PfActCmd.ts';
import { PfActTpl } from './PfActTpl.ts';

declare module '../../notices.ts' {
  interface Calls {
    /** All is known by which the publisher judges a role: once at each login. */
    roleTold: undefined;
  }
}

/** The server tells of a role in several messages: its level, its VIP level and its power. */
const PARTS = [LogicCmd.UPDATE_ATTR, LogicCmd.UPDATE_VIP, CardCmd.FORMAT_REFRESH] as const;

export const pfRow = (id: number): PfActTpl => PfActTpl.get(id)!;

/** Which of the rewards for a favour to the host have been claimed. It also lends the host what that needs of the game. */
export class PfActManager extends ManagerBase {
  private claims: st32ThreeVal[] = [];
  private readonly untold = new Set<string>();
  private hasReported = false;

  override initManager(): void {
    this.listen(PfActCmd.UPDATE_INFO, this.takeClaims);
    this.listen(Session.ENTERED, () =>
      SysRef.actEntranceManager.setBtnState(PfButton.SERVICE, PfApi.getMe().canService, this),
    );
    this.listen(Session.ENTERED, () => {
      for (const part of PARTS) this.untold.add(part);
    });
    for (const part of PARTS) this.listen(part, () => this.untold.delete(part) && !this.untold.size && this.tellRole());
    PfApi.game = {
      openSrvDay: () => MyLogicData.data?.openSrvDay ?? 0,
      confirm: (text, confirmed) => MessageBox.showMsg(text, confirmed),
      chooseChannel: (order) =>
        ExtpaySelector.getMe().open4Selection((channel) => EconomySrv.order(() => order(channel))),
      nextPayment: () => SysRef.rechargeManager.nextPayment(),
    };
  }

  private tellRole(): void {
    if (!this.hasReported) PfApi.getMe().sendRoleInfo();
    this.hasReported = true;
    this.sendCall('roleTold');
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
