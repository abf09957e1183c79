import type { Answers, RequestBody, RequestId } from '#game/kyr/netconnection/command';
import { type ConnectRequest, NCNotice } from '#game/kyr/netconnection/NCNotice';
import { RpcDecoderFac } from '#game/kyr/netconnection/RpcDecoderFac';
import { RpcEncoderFac } from '#game/kyr/netconnection/RpcEncoderFac';
import { Leader } from '#vesk/framework/Leader';
import { AT_ONCE, type TotemNotice } from '#vesk/framework/TotemNotice';
import { LoginCmd } from './LoginCmd.ts';
import { LoginInfo, type SrvCfg } from './LoginInfo.ts';
import { LoginNotice } from './LoginNotice.ts';
import type { LoginScreens } from './LoginScreens.ts';
import { creationError, loginError, selectionError } from './loginErrors.ts';
import { PreLoginCus } from './PreLoginCus.ts';

/** The account as the platform knows it, completed with the server that it logs in to. */
export type PlatToken = RequestBody<'1.14'> & { username?: string } & Partial<ConnectRequest>;

const MAINTENANCE = 4;
const NO_ROLE = -100;

const Statistics = {
  EVENT_LOGIN_GATE: 3,
  EVENT_LOGIN_SUC: 6,
  EVENT_ROLE_LIST_GOT: 7,
  EVENT_PRELOAD_OK: 8,
  EVENT_SEND_CREATE_ROLE: 10,
  EVENT_ROLE_CREATE_SUC: 11,
  EVENT_LOGIN_GAME_SRV: 12,
  EVENT_SECOND_LOAD_END: 14,
  EVENT_ROLE_CREATE_FAIL: 20,
} as const;

/** Leads an account from the platform's token to the game server's welcome, also after each lost line. */
export class LoginLeader extends Leader {
  static screens: LoginScreens;

  private _platToken: PlatToken = {};
  private _preLoadingOk = false;
  private _gamePlayLoaded = false;
  /** The account has a role whose home is the chosen server. */
  private _hasRole = false;
  private roles: Answers['1.13']['players'] = [];
  /** What "1.4" sends back, gathered from "1.3", "1.8" and "1.7". */
  private relogin: RequestBody<'1.4'> = {};

  override getLeaderNoticeList(): string[] {
    return [
      LoginNotice.RESETLOGIN,
      LoginNotice.DC_LOGIN,
      LoginCmd.RET_PRE_LOGIN,
      LoginCmd.RET_LOGIN,
      LoginCmd.UPDATE_TOKEN,
      LoginCmd.RET_CREATE_ROLE,
      LoginCmd.UPDATE_ROLE_LIST,
      LoginCmd.RET_SELECT_ROLE,
      LoginCmd.RET_RELOGIN,
      LoginCmd.TIP_ACCOUNT_FREEZE,
      LoginNotice.PRE_LOADING_OK,
      LoginNotice.BASE_LOADING_OK,
      'gamePlayLoaded',
      'logicShowOffLine',
    ];
  }

  override initializeLeader(): void {
    const encoder = RpcEncoderFac.getIns();
    encoder.registerEncoder(LoginCmd.REQ_PRE_LOGIN, 'netData.stUserPreLogin', PreLoginCus);
    encoder.registerEncoder(LoginCmd.REQ_RELOGIN, 'netData.stUserReLoginGameSvr');
    encoder.registerEncoder(LoginCmd.REQ_SELECT_ROLE, 'netData.stUserSelPlayer');
    encoder.registerEncoder(LoginCmd.REQ_CREATE_ROLE, 'netData.stCreatePlayerCmd');
    encoder.registerEncoder(LoginCmd.REQ_LOGIN, 'netData.stPhoneLogin');
    encoder.registerEncoder(LoginCmd.REQ_REPORT, 'netData.stReportSelfToPHP');
    const decoder = RpcDecoderFac.getIns();
    decoder.registerDecoder(LoginCmd.RET_PRE_LOGIN, 'netData.stUserRetPreLogin');
    decoder.registerDecoder(LoginCmd.RET_LOGIN, 'netData.stUserLoginRet');
    decoder.registerDecoder(LoginCmd.RET_RELOGIN, 'netData.stUserReLoginRet');
    decoder.registerDecoder(LoginCmd.RET_SELECT_ROLE, 'netData.stUserSelPlayerRet');
    decoder.registerDecoder(LoginCmd.UPDATE_TOKEN, 'netData.stUserUpdateToken');
    decoder.registerDecoder(LoginCmd.RET_CREATE_ROLE, 'netData.stCreatePlayerCmdRet');
    decoder.registerDecoder(LoginCmd.UPDATE_ROLE_LIST, 'netData.stUpdateUserList');
    decoder.registerDecoder(LoginCmd.TIP_ACCOUNT_FREEZE, 'netData.stBlockingPlayer');
    decoder.registerDecoder(LoginCmd.INFO_LOGIN_ELSEWHERE, 'netData.stNoticeLoginOther');
    decoder.registerDecoder(LoginCmd.INFO_KICKED, 'netData.pbPlayerKicked');
  }

  override execute({ name, body }: TotemNotice): void {
    const code = (body as { nErrorCode?: number } | undefined)?.nErrorCode;
    this.send('debugInfo', body ? `${name} errorcode:${code}` : name, '', AT_ONCE);
    switch (name) {
      case LoginNotice.RESETLOGIN:
        this.begin(body as PlatToken);
        break;
      case LoginNotice.DC_LOGIN:
        this.tokenLogin();
        break;
      case LoginCmd.RET_PRE_LOGIN:
        this.request(LoginCmd.REQ_LOGIN, this._platToken);
        break;
      case LoginCmd.RET_LOGIN:
        this.loginBack(body as Answers['1.3']);
        break;
      case LoginCmd.UPDATE_TOKEN:
        this.loginBackToken(body as Answers['1.8']);
        break;
      case LoginCmd.RET_CREATE_ROLE:
        this.createAvatarBack(body as Answers['1.10']);
        break;
      case LoginCmd.UPDATE_ROLE_LIST:
        this.roles = (body as Answers['1.13']).players;
        this.chooseAvatar();
        break;
      case LoginCmd.RET_SELECT_ROLE:
        this.selectAvatarBack(body as Answers['1.7']);
        break;
      case LoginCmd.RET_RELOGIN:
        this.reLogInBack(body as Answers['1.5']);
        break;
      case LoginCmd.TIP_ACCOUNT_FREEZE:
        this.handleRoleFreeze(body as Answers['1.15']);
        break;
      case LoginNotice.PRE_LOADING_OK:
        this._preLoadingOk = true;
        this.count(Statistics.EVENT_PRELOAD_OK);
        break;
      case LoginNotice.BASE_LOADING_OK:
        this.count(Statistics.EVENT_SECOND_LOAD_END);
        break;
      case 'gamePlayLoaded':
        this._gamePlayLoaded = true;
        break;
      default:
        // from then on the reconnect dialog takes care of a lost line
        if (!this._gamePlayLoaded) LoginLeader.screens.fatal('已与服务器断开连接，将重新进入游戏');
    }
  }

  /** Enters the server that was chosen on the login screen. */
  loginClick(server: SrvCfg): void {
    LoginInfo.srvCfg = server;
    this._platToken = {
      ...this._platToken,
      ip: server.server,
      port: server.loginPort,
      zoneidphp: LoginInfo.sid,
      param: server.iswhite ?? 0,
    };
    this.tokenLogin();
  }

  createAvatar({ roleName, sex }: { roleName: string; sex: number }): void {
    this.request(LoginCmd.REQ_CREATE_ROLE, { name: roleName, sex, oldzoneid: LoginInfo.sid });
    this.count(Statistics.EVENT_SEND_CREATE_ROLE);
  }

  private begin(token: PlatToken): void {
    this._platToken = { ...token, btNeedPreLogin: true };
    if (!this._preLoadingOk) this.send('changeState', 'preloading');
    // until somebody has built the login's screens, the way ends here
    else if (!LoginLeader.screens) return;
    else if (LoginInfo.test) this.queryTestServers();
    else this.queryOwnServers();
  }

  private queryOwnServers(): void {
    const { screens } = LoginLeader;
    screens.querySrvList('current', (servers) => {
      if (!servers) screens.fatal('获取最近服务器列表出错');
      else if (servers[0]) this.showLogin(servers[0]);
      else this.queryRecommended();
    });
  }

  /** A new account enters the first recommended server without being asked, if that one is open. */
  private queryRecommended(): void {
    const { screens } = LoginLeader;
    screens.querySrvList('rec', (servers) => {
      const first = servers?.[0];
      if (!servers) screens.fatal('获取推荐服务器列表出错');
      else if (!first) screens.fatal(`推荐服列表为空或长度为0，gameid：${this._platToken.szChannelid}`);
      else if (first.state & MAINTENANCE || this.framework.isDebug || this.asked('noAutoEnter')) this.showLogin(first);
      else {
        this.send('debugInfo', `登录服务器id：${first.id}`, '', AT_ONCE);
        if (this.asked('showAgree')) LoginInfo.storage.setStorage('login.checkAgree', '1');
        this.loginClick(first);
      }
    });
  }

  private queryTestServers(): void {
    const { screens } = LoginLeader;
    screens.querySrvList('test', (servers) => {
      if (!servers) screens.fatal('获取测试服务器列表出错');
      else if (servers[0]) this.showLogin(servers[0]);
      else screens.fatal(`不存在对应平台测试服，gameid：${this._platToken.szChannelid}`);
    });
  }

  private showLogin(server: SrvCfg): void {
    LoginInfo.srvCfg = server;
    LoginLeader.screens.showLogin(server);
    this.send('changeState', 'login');
  }

  private tokenLogin(): void {
    this.send(NCNotice.CLICENT_TRY_CONNECT, this._platToken);
    this.count(Statistics.EVENT_LOGIN_GATE);
  }

  private loginBack({ nErrorCode, loginsvr_id_type, players }: Answers['1.3']): void {
    const { screens } = LoginLeader;
    if (nErrorCode) {
      const text = loginError(nErrorCode);
      if (screens.loginShown) screens.message(text);
      else screens.fatal(text);
      return;
    }
    screens.closeLogin();
    this.relogin = { ...this.relogin, loginsvr_id_type };
    this.roles = players;
    this._hasRole = players.some((role) => role.oldzoneid === LoginInfo.sid);
    LoginInfo.newPlayer = !this._hasRole;
    this.count(Statistics.EVENT_LOGIN_SUC);
    this.count(Statistics.EVENT_ROLE_LIST_GOT);
  }

  private loginBackToken({ logintoken, tokencheck }: Answers['1.8']): void {
    this.relogin = { ...this.relogin, token: logintoken, tokencheck };
    this.send('changeState', 'normal');
    if (this._hasRole) this.chooseAvatar();
    else LoginLeader.screens.createRole();
  }

  private createAvatarBack({ errorcode, szPlayerName, dwOnlyId, createtime }: Answers['1.10']): void {
    if (errorcode) {
      LoginLeader.screens.roleRefused(creationError(errorcode));
      this.count(Statistics.EVENT_ROLE_CREATE_FAIL, { role: szPlayerName, ext: errorcode });
      return;
    }
    this.count(Statistics.EVENT_ROLE_CREATE_SUC, { role: szPlayerName, level: 1 });
    LoginLeader.screens.roleCreated(szPlayerName, dwOnlyId, createtime);
  }

  /** Takes the newest role of this server; one that moved here with its own server if there is none. */
  private chooseAvatar(): void {
    const role = this.roles.findLast(({ oldzoneid }) => oldzoneid === LoginInfo.sid) ?? this.roles[0];
    if (!role) {
      LoginLeader.screens.fatal(loginError(NO_ROLE));
      return;
    }
    this.request(LoginCmd.REQ_SELECT_ROLE, {
      szName: role.szName,
      onlyId: role.dwUserOnlyId,
      ignoreforzen: this.asked('ignFrozen'),
    });
    this.count(Statistics.EVENT_LOGIN_GAME_SRV);
  }

  private selectAvatarBack({ nErrorCode, szName, dwUserOnlyId, gamesvr_id_type }: Answers['1.7']): void {
    if (nErrorCode) {
      LoginLeader.screens.fatal(selectionError(nErrorCode));
      return;
    }
    this.relogin = {
      ...this.relogin,
      btReloginType: 0,
      dwUserOnlyId,
      gamesvr_id_type,
      szAccount: this._platToken.username,
      szPlayerName: szName,
    };
    this.request(LoginCmd.REQ_RELOGIN, this.relogin);
    this.send('showProgress', { progress: 0, desc: '连接服务器中，请耐心等待', curDoor: 2, maxDoor: 1 });
    LoginInfo.loginRole = szName;
    LoginInfo.loginOnlyID = dwUserOnlyId;
    LoginLeader.screens.roleSelected();
  }

  private reLogInBack({ nErrorCode }: Answers['1.5']): void {
    if (nErrorCode) {
      LoginLeader.screens.fatal(loginError(nErrorCode));
      return;
    }
    LoginInfo.loginOk = true;
    this.send('loginOK');
  }

  private handleRoleFreeze({ blocktype, blcokingtime }: Answers['1.15']): void {
    const until = blocktype ? '永久冻结' : dateText(new Date(blcokingtime * 1000));
    LoginLeader.screens.fatal(`您的角色已被封停，封停截止时间：${until}，如有疑问请联系客服`);
  }

  /** Whether the page was opened with this launch argument. */
  private asked(name: string): boolean {
    return Boolean(this.framework.getProperty(`system.${name}`));
  }

  private request<Cmd extends RequestId>(cmd: Cmd, body: RequestBody<Cmd>): void {
    this.send(NCNotice.SEND_SESSION_TO_SERVER, body, cmd);
  }

  private count(event: number, about: object = {}): void {
    this.send('throwStatistics', { event, ...about });
  }
}

function dateText(date: Date): string {
  const two = (value: number) => String(value).padStart(2, '0');
  const day = `${date.getFullYear()}年${two(date.getMonth() + 1)}月${two(date.getDate())}日`;
  return `${day} ${two(date.getHours())}点${two(date.getMinutes())}分${two(date.getSeconds())}`;
}
