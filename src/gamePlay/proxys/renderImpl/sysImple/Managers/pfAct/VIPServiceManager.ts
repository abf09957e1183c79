import { askRecord } from '#game/kyr/bootstrap/web';
import { LoginInfo } from '#game/kyr/login/LoginInfo';
import { UINotice } from '#game/kyr/render/sysTools/UINotice';
import { MyLogicData } from '#gamePlay/proxys/renderImpl/MyLogicData';
import { OK, roleFacts } from '#pf/PublisherPf';
import { wechat1UI } from '#ui/wechat1UI';
import { SysRef } from '../../SysRef.ts';
import { ManagerBase } from '../ManagerBase.ts';
import { RechargeCmd } from '../recharge/RechargeCmd.ts';
import { RDBinder } from '../redDot/RDBinder.ts';
import { RDType } from '../redDot/RDType.ts';
import { Unasked } from '../Unasked.ts';
import { PfButton } from './PfActCmd.ts';

/** What the publisher offers this player. */
interface Service {
  isOpen?: number;
  icon?: string;
  /** The picture that says how to reach it. */
  notice?: string;
  /** The window is to open by itself, and the button to have a dot: each once. */
  popup?: number;
  showFlag?: number;
}

/** The way to the service that the publisher keeps for its best customers. */
export class VIPServiceManager extends ManagerBase<wechat1UI> {
  private service?: Service;
  private readonly popup = new Unasked(this, {
    isDue: () => this.service?.isOpen === 1 && Boolean(this.service.popup),
    told: () => {
      this.service = { ...this.service, popup: 0 };
    },
  });

  constructor() {
    super(wechat1UI);
  }

  override initManager(): void {
    // the publisher decides by the role, of which nothing is known at the entry itself
    this.listen('roleTold', this.ask);
    this.listen([UINotice.MASTER_LEVEL_CHANGE, UINotice.FUNC_CONDITION_INITED, RechargeCmd.TOTAL_CHANGED], this.update);
  }

  private async ask(): Promise<void> {
    const { openid, serverid, servername, roleid, rolename, rolelevel, fightvalue, vip } = roleFacts();
    const body = JSON.stringify({
      type: 'vipCustomerIcon',
      gameid: Number.parseInt(LoginInfo.appID, 10),
      channelid: LoginInfo.channel,
      tag: '0',
      ...{ openid, serverid, servername, roleid, rolename, rolelevel, fightvalue: String(fightvalue), vip },
      openserverdays: MyLogicData.data?.openSrvDay,
      userip: LoginInfo.clientIP,
    });
    const url = `${LoginInfo.cp_pfAPIHost}/getInfo/getVipService.php`;
    const reply = await askRecord<{ code: number; data: Service }>(url, { body }).catch(() => undefined);
    this.service = reply?.data;
    if (reply?.code !== OK) return;
    SysRef.actEntranceManager.changeVipSrvIcon(reply.data?.icon ?? '');
    this.update();
  }

  private update(): void {
    const { isOpen, showFlag } = this.service ?? {};
    SysRef.actEntranceManager.setBtnState(PfButton.VIP_SERVICE, isOpen === 1, this);
    if (isOpen !== 1) return;
    this.service = { ...this.service, showFlag: 0 };
    RDBinder.sendTip(this, RDType.VIPSERVICE, Boolean(showFlag));
    this.popup.check();
  }

  override draw(): void {
    if (this.service?.isOpen === 1) this.view.bgImg.skin = this.service.notice ?? '';
  }
}
