/*
 * Shows the chosen goods and the tester's balance in a window, and posts an order to the test
 * service once the purchase is confirmed. `recharge` keeps the goods and `exts` before it opens
 * the window, because both the drawing and the later order read them from there. Both requests go
 * through `ask`, which adds who is playing. Loading the module is enough to plug it in: its last
 * statement sets the hook in `PfApi`.
 */
import { clock } from '#engine';
import { Global } from '#game/kyr/bootstrap/Global';
import { LaunchConfig } from '#game/kyr/bootstrap/LaunchConfig';
import { askRecord } from '#game/kyr/bootstrap/web';
import { LoginInfo } from '#game/kyr/login/LoginInfo';
import { SendMsgTools } from '#game/kyr/render/sysTools/SendMsgTools';
import { MyLogicData } from '#gamePlay/proxys/renderImpl/MyLogicData';
import { type Goods, PfApi } from '#pf/PfApi';
import { chongzhiceshiUI } from '#ui/chongzhiceshiUI';
import { ManagerBase } from '../ManagerBase.ts';

const LEVEL = 1;
/** A second tap within so many ms is taken for a slip. */
const PAUSE = 1000;
const SUCCESS = 1;

/** Lets testers pay with test money. What they bought comes from the game server, as after every purchase. */
export class TestRechargeManager extends ManagerBase<chongzhiceshiUI> {
  private goods!: Goods;
  private exts = '';
  /**
   * Minus infinity lets the first tap count: the time since then is infinite, so not under
   * `PAUSE`.
   */
  private lastTap = Number.NEGATIVE_INFINITY;

  constructor() {
    super(chongzhiceshiUI, { free: true });
  }

  override initPanel(): void {
    this.view.btnCancel.on('tap', this, this.closeMe);
    this.view.btnConfirm.on('tap', this, this.confirm);
  }

  recharge(goods: Goods, exts: string): void {
    this.goods = goods;
    this.exts = exts;
    this.openMe();
  }

  override async afterOpen(): Promise<void> {
    this.view.labName.text = this.goods.name;
    this.view.labPrice.text = `${this.goods.needMoney}元`;
    // A request that fails ends as undefined and is passed over in silence; an answer with another
    // `cmd` is reported to the player.
    const answer = await this.ask<{ cmd: number; balance: number }>('getBalance', {}).catch(() => undefined);
    if (answer?.cmd === SUCCESS) this.view.labBalance.text = `${answer.balance}元`;
    else if (answer) SendMsgTools.message('获取测试金余额失败');
  }

  private confirm(): void {
    const isSlip = clock.now - this.lastTap < PAUSE;
    // Noted for slips too, so each tap starts the pause anew: of taps at 0, 800 and 1600 ms only
    // the first gets through.
    this.lastTap = clock.now;
    if (MyLogicData.getLevel() < LEVEL) SendMsgTools.message(`${LEVEL}级后才能使用`);
    else if (!isSlip) this.pay();
  }

  private async pay(): Promise<void> {
    this.closeMe();
    const { loginRole: rolename, loginOnlyID: roleid } = LoginInfo;
    const order = { goodsid: this.goods.id, rolename, roleid, exts: this.exts, platid: MyLogicData.data?.PfID };
    const answer = await this.ask<{ body: string }>('PayCallback', order).catch(() => undefined);
    if (answer?.body) SendMsgTools.message(answer.body);
  }

  private ask<Answer extends object>(service: string, about: object): Promise<Partial<Answer>> {
    const who = { openid: LoginInfo.qidWithOS, serverid: LoginInfo.sid, cver: Global.CVER };
    // `about` is spread last, so its value would win over one of the same name in `who`.
    return askRecord(`${LaunchConfig.testAPIPath}/${service}.php`, { body: JSON.stringify({ ...who, ...about }) });
  }
}

PfApi.payByTest = (goods, exts) => TestRechargeManager.getMe().recharge(goods, exts);
