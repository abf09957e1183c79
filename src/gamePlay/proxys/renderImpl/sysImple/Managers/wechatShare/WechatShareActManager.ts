import { LoginInfo } from '#game/kyr/login/LoginInfo';
import { SaveDataEnum } from '#game/kyr/login/SavedData';
import type { stSyncWechatShare } from '#game/kyr/netconnection/command';
import { MyLogicData } from '#gamePlay/proxys/renderImpl/MyLogicData';
import { PfApi } from '#pf/PfApi';
import { fenxiangzhuUI } from '#ui/fenxiangzhuUI';
import { Session } from '../../notices.ts';
import { SysRef } from '../../SysRef.ts';
import { ManagerBase } from '../ManagerBase.ts';
import { PfButton } from '../pfAct/PfActCmd.ts';
import { RDBinder } from '../redDot/RDBinder.ts';
import { RDType } from '../redDot/RDType.ts';
import { ShareOper, WechatShareCmd } from './WechatShareCmd.ts';
import { WechatShareDaily } from './WechatShareDaily.ts';
import type { WechatShareTpl } from './WechatShareTpl.ts';

/** A page of the frame. */
export interface ShareModule {
  /** The row that gives its tab; without one it has none. */
  readonly tab: WechatShareTpl | undefined;
  /** Whether there is still something to share for, or to claim. */
  readonly isCalling: boolean;
  openMe(): void;
  closeMe(): void;
}

/** The frame of the rewards for sharing the game, on hosts that can share. */
export class WechatShareActManager extends ManagerBase<fenxiangzhuUI> {
  private readonly modules: ShareModule[] = [];
  /** Whose tab is open. */
  shown?: ShareModule;
  /** How many shares of the day the server has counted, and had when the latest was carried out. */
  private counted = 0;
  private before?: number;

  constructor() {
    super(fenxiangzhuUI, { atlas: 'pfAct.json', single: false });
  }

  override initManager(): void {
    this.listen(Session.ENTERED, this.offer);
    this.listen(WechatShareCmd.INFO, this.count);
    this.register(new WechatShareDaily(this).setUp());
  }

  register(module: ShareModule): void {
    this.modules.push(module);
  }

  private offer(): void {
    const host = PfApi.getMe();
    if (host.canShare) host.initShareConfig('游戏分享', '');
    SysRef.actEntranceManager.setBtnState(PfButton.WXFX, host.canShare, this);
  }

  /** A module has changed. The button in the city calls at most once a day. */
  setWechatTabGot(): void {
    const { savedData } = LoginInfo;
    const today = MyLogicData.data?.openSrvDay;
    const type = SaveDataEnum.WECHAT_SHARE_TIP_DAY;
    const mayCall = PfApi.getMe().canShare && savedData.getSaveData(type) !== today;
    const calls = mayCall && this.modules.some(({ isCalling }) => isCalling);
    RDBinder.sendTip(this, RDType.WXFX, calls);
    if (calls && Number.isFinite(today)) savedData.changeData([{ type, data: today }]);
    this.redraw();
  }

  private get tabs(): ShareModule[] {
    return this.modules.filter(({ tab }) => tab);
  }

  override initPanel(): void {
    this.view.listTab.selectHandler = (index) => {
      this.shown?.closeMe();
      this.shown = this.tabs[index];
      this.shown?.openMe();
      this.redraw();
    };
  }

  override afterOpen(): void {
    RDBinder.sendTip(this, RDType.WXFX, false);
    this.draw();
    this.view.listTab.selectedIndex = 0;
  }

  override draw(): void {
    this.view.listTab.array = this.tabs;
  }

  override afterClose(): void {
    this.view.listTab.selectedIndex = -1;
  }

  private count({ daynum }: stSyncWechatShare): void {
    const { before } = this;
    this.counted = daynum;
    this.before = undefined;
    // many a host lets the line break meanwhile: the player is back, and the server knows nothing of it
    if (before !== undefined && daynum <= before) this.reportShare();
  }

  /** A share was carried out. */
  reportShare(): void {
    this.before = this.counted;
    this.onChick(ShareOper.OP_ADD);
  }

  /** Reports a share, or claims the reward of a row. */
  onChick(operate: number, row?: WechatShareTpl): void {
    this.request(WechatShareCmd.OPER, { operate, index: row?.id ?? 0, type: row?.type ?? 0 });
  }
}
