import type { DisplayLeader } from '#game/display/master/DisplayLeader';
import { DisplayMasterNotice } from '#game/display/master/DisplayMasterNotice';
import { GameStageState } from '#game/display/master/GameStageState';
import { LaunchConfig } from '#game/kyr/bootstrap/LaunchConfig';
import { SendMsgTools } from '#game/kyr/render/sysTools/SendMsgTools';
import { LoaderTask } from '#game/resource/loader/LoaderTask';
import { reach } from '#game/resource/loader/reach';
import { TplParser } from '#game/resource/pattern/TplParser';
import { PfApi } from '#pf/PfApi';
import type { Leader } from '#vesk/framework/Leader';
import { AT_ONCE } from '#vesk/framework/TotemNotice';
import { LoginInfo, type SrvCfg } from './LoginInfo.ts';
import type { LoginScreens } from './LoginScreens.ts';
import { SrvState } from './SrvState.ts';
import { querySrvList, type ServerList, type ServerListType } from './serverList.ts';
import { TokenLoginView } from './view/TokenLoginView.ts';

/** The global parameter that names the light on the login screen. */
const LIGHT = 952;
/** A server in one of these states lets nobody in. */
const CLOSED = SrvState.MAINTAIN | SrvState.OFF;

/** On which server an account plays: the player says it on the login screen, or isn't asked if the account is new. */
export class ServerChoice {
  private readonly leader: Leader;
  private readonly screens: Partial<LoginScreens>;
  private readonly enter: (server: SrvCfg) => void;
  private readonly refuse: (reason: string) => void;
  /** The login screen, while it is shown. */
  private screen?: TokenLoginView;
  /** The player has been led on. Who has asked several times on a slow line isn't led anywhere by the later answers. */
  private isLed = false;
  /** He is asked also if his account is new. */
  private asks = false;

  constructor(
    leader: Leader,
    screens: Partial<LoginScreens>,
    enter: (server: SrvCfg) => void,
    refuse: (reason: string) => void,
  ) {
    this.leader = leader;
    this.screens = screens;
    this.enter = enter;
    this.refuse = refuse;
  }

  get isOpen(): boolean {
    return this.screen !== undefined;
  }

  /** The player has chosen, and still sees the login screen. */
  get isMade(): boolean {
    return this.screen?.entering ?? false;
  }

  async begin(): Promise<void> {
    this.isLed = false;
    if (LoginInfo.test) await this.enterTestServer();
    else await this.enterOwnServer();
  }

  /** Something has gone wrong. From now on he says himself where he wants to play, by what the lists say by then. */
  beginAnew(): void {
    this.close();
    this.asks = true;
    this.begin();
  }

  tryAgain(reason: string): void {
    SendMsgTools.message(reason);
    if (this.screen) this.screen.entering = false;
  }

  close(): void {
    this.screen?.destroy();
    this.screen = undefined;
  }

  private async enterOwnServer(): Promise<void> {
    const list = await this.queryServers('current', '获取最近服务器列表出错');
    if (!list) return;
    if (list.data[0]) this.showLogin(list);
    else await this.enterRecommended();
  }

  /** A new account enters the first recommended server without being asked, if that one is open. */
  private async enterRecommended(): Promise<void> {
    const list = await this.queryServers('rec', '获取推荐服务器列表出错');
    const first = list?.data[0];
    if (!list) return;
    if (!first) this.giveUp(`推荐服列表为空或长度为0，gameid：${LoginInfo.appID}`);
    else if (first.state & CLOSED || this.asks || this.leader.framework.isDebug || LaunchConfig.isSet('noAutoEnter'))
      this.showLogin(list);
    else {
      this.leader.send('debugInfo', `登录服务器id：${first.id}`, '', AT_ONCE);
      if (LaunchConfig.isSet('showAgree')) LoginInfo.storage.setStorage(TokenLoginView.agreeID, '1');
      this.isLed = true;
      this.enter(first);
    }
  }

  private async enterTestServer(): Promise<void> {
    const list = await this.queryServers('test', '获取测试服务器列表出错');
    if (!list) return;
    if (list.data[0]) this.showLogin(list);
    else this.giveUp(`不存在对应平台测试服，gameid：${LoginInfo.appID}`);
  }

  private async queryServers(type: ServerListType, complaint: string): Promise<ServerList | undefined> {
    const list = await querySrvList(type).catch(() => undefined);
    if (this.isLed) return undefined;
    if (!list) this.giveUp(complaint);
    return list;
  }

  private giveUp(reason: string): void {
    this.isLed = true;
    this.refuse(reason);
  }

  private showLogin(list: ServerList): void {
    reach('login');
    const open = () => {
      if (this.isLed || this.screen) return;
      this.isLed = true;
      LoginInfo.srvCfg = list.data[0];
      const screen = new TokenLoginView(list);
      this.screen = screen;
      screen.on('login_click', this, this.loginClick);
      screen.on('refused', this, this.refuse);
      if (!LaunchConfig.isSet('hideLoginEff')) {
        this.screens.playEffect?.(screen.boxEff, TplParser.getIns().getGpV(LIGHT), 'idle');
      }
      this.leader.context.getLeaderByTotem<DisplayLeader>('display')!.getGameStage().boot.addChild(screen);
      this.leader.send(DisplayMasterNotice.CHANGE_STATE, GameStageState.LOGIN);
    };
    // without its pictures the screen still works
    const own = () => LoaderTask.getTask('uiAtlas').run('denglu.json', { owner: this, done: open });
    LoaderTask.getTask('uiAtlas').run('baseUI.json', { owner: this, done: own });
  }

  private loginClick(server: SrvCfg): void {
    this.enter(server);
    PfApi.getMe().sendSelectSvr();
  }
}
