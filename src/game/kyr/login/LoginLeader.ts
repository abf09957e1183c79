import { clock, stage } from '#engine';
import { DisplayMasterNotice } from '#game/display/master/DisplayMasterNotice';
import { GameStageState } from '#game/display/master/GameStageState';
import { AlertBox } from '#game/kyr/bootstrap/AlertBox';
import { BootNotice, type Progress } from '#game/kyr/bootstrap/BootNotice';
import { LaunchConfig } from '#game/kyr/bootstrap/LaunchConfig';
import { StatisticsValue } from '#game/kyr/logic/StatisticsValue';
import type {
  Partly,
  RequestBody,
  RequestId,
  stBlockingPlayer,
  stCreatePlayerCmdRet,
  stPhoneLogin,
  stSelectPlayerInfo,
  stUpdateUserList,
  stUserLoginRet,
  stUserReLoginGameSvr,
  stUserReLoginRet,
  stUserSelPlayerRet,
  stUserUpdateToken,
} from '#game/kyr/netconnection/command';
import { type ConnectRequest, NCNotice } from '#game/kyr/netconnection/NCNotice';
import type { NetConnectLeader } from '#game/kyr/netconnection/NetConnectLeader';
import { RpcEncoderFac } from '#game/kyr/netconnection/RpcEncoderFac';
import { EventBridge } from '#game/kyr/render/sysTools/EventBridge';
import { formatByMiniSec } from '#game/kyr/render/sysTools/timeFormat';
import { LoaderNotice } from '#game/resource/loader/LoaderNotice';
import type { ResLoader } from '#game/resource/loader/ResLoader';
import { hasten, reach } from '#game/resource/loader/reach';
import { PfApi } from '#pf/PfApi';
import { Leader } from '#vesk/framework/Leader';
import { AT_ONCE, type TotemNotice } from '#vesk/framework/TotemNotice';
import { INTRO_FOR_ALL, INTRO_PACKAGES } from './introPackages.ts';
import { LoginCmd } from './LoginCmd.ts';
import { LoginInfo, type SrvCfg } from './LoginInfo.ts';
import { LoginNotice } from './LoginNotice.ts';
import type { LoginScreens } from './LoginScreens.ts';
import { creationError, loginError, selectionError } from './loginErrors.ts';
import { PreLoginCus } from './PreLoginCus.ts';
import { ServerChoice } from './ServerChoice.ts';
import { postLoggedSrv } from './serverList.ts';

/** The account as the platform knows it, completed with the server that it logs in to. */
export type PlatToken = Partly<stPhoneLogin> & { username?: string } & Partial<ConnectRequest>;

const NO_ROLE = -100;
const TOO_LATE = -25;

const MALE = 1;

const DATE = '[yy]年[momo]月[dd]日 [hh]点[mm]分[ss]';

/** A step of the login that takes longer has failed, in ms. */
const PATIENCE = 20_000;

/** Leads an account from the platform's token to the game server's welcome, also after each lost line. */
export class LoginLeader extends Leader {
  static readonly screens: Partial<LoginScreens> = {};

  private _platToken: PlatToken = {};
  private readonly choice = new ServerChoice(
    this,
    LoginLeader.screens,
    (server) => this.enter(server),
    (reason) => this.giveUp(reason),
  );
  /** The player has been in the game since the page was opened: from then on the reconnect dialog keeps watch. */
  private _entered = false;
  private _preLoadingOk = false;
  private _gamePlayLoaded = false;
  /** The little game before the first role comes once a page, also when the line breaks meanwhile. */
  private _introPlayed = false;
  /** The account has a role whose home is the chosen server. */
  private _hasRole = false;
  /** A role has been made since the page was opened. */
  private _created = false;
  /** The player has been told that he plays on another device: if he comes all the same, he means it. */
  private toldElsewhere = false;
  /** The first token that this page was given: by it the server knows that its logins are one player's at one device. */
  private page = 0;
  private roles: stSelectPlayerInfo[] = [];
  /** What `REQ_RELOGIN` sends back, gathered from the answers before it. */
  private relogin: Partly<stUserReLoginGameSvr> = {};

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
      LoginCmd.INFO_LOGIN_ELSEWHERE,
      LoginNotice.PRE_LOADING_OK,
      LoginNotice.BASE_LOADING_OK,
      'gamePlayLoaded',
      'logicShowOffLine',
    ];
  }

  override initializeLeader(): void {
    RpcEncoderFac.getIns().customize(LoginCmd.REQ_PRE_LOGIN, PreLoginCus);
  }

  override execute({ name, body }: TotemNotice): void {
    const code = (body as { nErrorCode?: number } | undefined)?.nErrorCode;
    this.send('debugInfo', body ? `${name} errorcode:${code}` : name, '', AT_ONCE);
    if (name.startsWith('1.')) {
      // what comes after all patience must not lead into a server that the player may no longer want
      if (this.choice.isOpen && !this.choice.isMade) return;
      clock.cancel(this, this.tooLate);
    }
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
        this.loginBack(body as stUserLoginRet);
        break;
      case LoginCmd.UPDATE_TOKEN:
        this.loginBackToken(body as stUserUpdateToken);
        break;
      case LoginCmd.RET_CREATE_ROLE:
        this.createAvatarBack(body as stCreatePlayerCmdRet);
        break;
      case LoginCmd.UPDATE_ROLE_LIST:
        this.roles = (body as stUpdateUserList).players;
        this.chooseAvatar();
        break;
      case LoginCmd.RET_SELECT_ROLE:
        this.selectAvatarBack(body as stUserSelPlayerRet);
        break;
      case LoginCmd.RET_RELOGIN:
        this.reLogInBack(body as stUserReLoginRet);
        break;
      case LoginCmd.TIP_ACCOUNT_FREEZE:
        this.handleRoleFreeze(body as stBlockingPlayer);
        break;
      case LoginCmd.INFO_LOGIN_ELSEWHERE:
        this.toldElsewhere = true;
        LoginInfo.savedData.settle();
        break;
      case LoginNotice.PRE_LOADING_OK:
        this._preLoadingOk = true;
        this.count(StatisticsValue.EVENT_PRELOAD_OK);
        break;
      case LoginNotice.BASE_LOADING_OK:
        this.count(StatisticsValue.EVENT_SECOND_LOAD_END);
        break;
      case 'gamePlayLoaded':
        this._gamePlayLoaded = true;
        break;
      default:
        this.offline();
    }
  }

  /** Whether the player still chooses a server. A lost line then is the login screen's affair alone. */
  get choosing(): boolean {
    return this.choice.isOpen;
  }

  /** Leads a player without a role on this server to one. */
  createRole(): void {
    if (!LaunchConfig.isSet('skipIS')) LoginLeader.screens.showStory?.();
    else if (LaunchConfig.isSet('autoCreate')) this.autoCreateRole();
    else LoginLeader.screens.createRole?.();
  }

  createAvatar({ roleName, sex }: { roleName: string; sex: number }): void {
    this.request(LoginCmd.REQ_CREATE_ROLE, { name: roleName, sex, oldzoneid: LoginInfo.sid });
    this.count(StatisticsValue.EVENT_SEND_CREATE_ROLE);
  }

  private begin(token: PlatToken): void {
    this._platToken = { ...token, btNeedPreLogin: true };
    // before the first touch nothing may sound, so the tune needn't be there either
    stage.once('press', this, () => LoginLeader.screens.playMusic?.('BG_login.mp3'));
    if (!this._preLoadingOk) this.send(DisplayMasterNotice.CHANGE_STATE, GameStageState.PRELOADING);
    else this.choice.begin();
  }

  private enter(server: SrvCfg): void {
    // who isn't asked sees the loading screen, which makes room for whatever he has to be told
    if (!this.choice.isOpen) this.showLoading();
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

  private tokenLogin(): void {
    this.send(NCNotice.CLICENT_TRY_CONNECT, this._platToken);
    this.count(StatisticsValue.EVENT_LOGIN_GATE);
    this.awaitAnswer();
  }

  /** From here on it is the server's turn. */
  private awaitAnswer(): void {
    if (!this._entered) clock.once(PATIENCE, this, this.tooLate);
  }

  private tooLate(): void {
    this.failed(loginError(TOO_LATE));
  }

  private offline(): void {
    clock.cancel(this, this.tooLate);
    if (this.choice.isMade) this.failed('连接不上服务器，请稍后再试');
    // from then on the reconnect dialog takes care of a lost line
    else if (!this._gamePlayLoaded) this.giveUp('已与服务器断开连接，将重新进入游戏');
  }

  /** Who still sees the login screen can try again there. */
  private failed(text: string): void {
    if (this.choice.isOpen) this.choice.tryAgain(text);
    else this.giveUp(text);
  }

  /**
   * Says what keeps the player out, and begins anew: with the page, or where there is none to reload, with the choice of a
   * server. Nobody may try on behind the box: he would meet it again, or play on beneath it.
   */
  private async giveUp(text: string, button?: string): Promise<void> {
    this.net.hangUp();
    this.send(LoginNotice.GIVEN_UP);
    await PfApi.getMe().startOver(text, button);
    this.showLoading();
    if (this._entered) this.send('logicShowOffLine');
    else this.choice.beginAnew();
  }

  private loginBack({ nErrorCode, loginsvr_id_type, players }: stUserLoginRet): void {
    if (nErrorCode) {
      this.failed(loginError(nErrorCode));
      return;
    }
    this.choice.close();
    this.showLoading();
    this.awaitAnswer();
    this.relogin = { ...this.relogin, loginsvr_id_type };
    this.roles = players;
    this._hasRole = players.some((role) => role.oldzoneid === LoginInfo.sid);
    if (!this._hasRole) reach('story');
    LoginInfo.newPlayer = !this._hasRole;
    this.count(StatisticsValue.EVENT_LOGIN_SUC);
    this.count(StatisticsValue.EVENT_ROLE_LIST_GOT);
  }

  private loginBackToken({ logintoken, tokencheck }: stUserUpdateToken): void {
    this.page ||= tokencheck;
    this.relogin = { ...this.relogin, token: logintoken, tokencheck, page: this.page };
    this.playIntro(() => (this._hasRole ? this.chooseAvatar() : this.createRole()));
  }

  private playIntro(next: () => void): void {
    const { introGames, playIntroPackage } = LoginLeader.screens;
    const number = this._introPlayed ? 0 : this.introNumber;
    const play = introGames?.[number];
    this._introPlayed = true;
    // a login that begins anew no longer waits for the package
    EventBridge.getMe().off('miniGameFinish', this);
    if (playIntroPackage && INTRO_PACKAGES.includes(number)) {
      EventBridge.getMe().once('miniGameFinish', this, next);
      playIntroPackage();
    } else if (play) play(next);
    else next();
  }

  /** Which little game the platform wants played first. Only one of them is also for who has a role. */
  private get introNumber(): number {
    const launched = Number(LaunchConfig.args.miniGame);
    if (this._hasRole) return launched === INTRO_FOR_ALL ? launched : 0;
    return Number(LoginInfo.userData?.openMiniGame || launched);
  }

  /** Draws names until the platform accepts one. */
  private autoCreateRole(): void {
    const request = { sex: MALE, szName: '' };
    this.context.getLeaderByTotem<ResLoader>('resource')!.handleLogicCommand(LoaderNotice.GET_RANDOM_NAME, request);
    PfApi.getMe().checkContentSensitive(
      request.szName,
      (isBad, roleName) => {
        if (isBad) clock.once(0, this, this.autoCreateRole);
        else this.createAvatar({ roleName, sex: MALE });
        this.awaitAnswer();
      },
      'names',
    );
  }

  private createAvatarBack({ errorcode, szPlayerName, dwOnlyId, createtime }: stCreatePlayerCmdRet): void {
    const { screens } = LoginLeader;
    if (errorcode) {
      // who was to get a role without being asked may now choose a name
      if (LaunchConfig.isSet('autoCreate') && !this._created) screens.createRole?.();
      else AlertBox.show('提示', creationError(errorcode));
      this.count(StatisticsValue.EVENT_ROLE_CREATE_FAIL, { role: szPlayerName, ext: errorcode });
      return;
    }
    this._created = true;
    this.count(StatisticsValue.EVENT_ROLE_CREATE_SUC, { role: szPlayerName, level: 1 });
    PfApi.getMe().sendCreateRole(szPlayerName, dwOnlyId, createtime);
    screens.closeCreateRole?.();
    this.showLoading();
  }

  /** Takes the newest role of this server; one that moved here with its own server if there is none. */
  private chooseAvatar(): void {
    reach(this._created ? 'firstCity' : 'city');
    hasten('city');
    const role = this.roles.findLast(({ oldzoneid }) => oldzoneid === LoginInfo.sid) ?? this.roles[0];
    if (!role) {
      this.giveUp(loginError(NO_ROLE));
      return;
    }
    this.request(LoginCmd.REQ_SELECT_ROLE, {
      szName: role.szName,
      onlyId: role.dwUserOnlyId,
      ignoreforzen: LaunchConfig.isSet('ignFrozen'),
    });
    this.count(StatisticsValue.EVENT_LOGIN_GAME_SRV);
    this.awaitAnswer();
  }

  private selectAvatarBack({ nErrorCode, szName, dwUserOnlyId, gamesvr_id_type }: stUserSelPlayerRet): void {
    this.send('debugInfo', `sendSessionToServer:0105${nErrorCode}`, '', AT_ONCE);
    if (nErrorCode) {
      this.giveUp(selectionError(nErrorCode));
      return;
    }
    postLoggedSrv();
    this.relogin = {
      ...this.relogin,
      btReloginType: 0,
      returns: this._entered && !this.toldElsewhere,
      dwUserOnlyId,
      gamesvr_id_type,
      szAccount: this._platToken.username,
      szPlayerName: szName,
    };
    this.request(LoginCmd.REQ_RELOGIN, this.relogin);
    this.awaitAnswer();
    LoginInfo.loginRole = szName;
    LoginInfo.loginOnlyID = dwUserOnlyId;
    LoginLeader.screens.openMain?.();
  }

  /**
   * It goes when a panel opens, or the city stands: so it has to be there before the server's next word can open one. Who
   * was in the city before the line broke sees that all the time.
   */
  private showLoading(): void {
    if (this._entered) return;
    const progress: Progress = { desc: '(连接服务器中，请耐心等待)' };
    this.send(BootNotice.MAP_LOADING, undefined, '', AT_ONCE);
    this.send(BootNotice.SHOW_PROGRESS, progress, '', AT_ONCE);
    this.send(DisplayMasterNotice.CHANGE_STATE, GameStageState.PRELOADING, '', AT_ONCE);
  }

  private reLogInBack({ nErrorCode }: stUserReLoginRet): void {
    if (nErrorCode) {
      this.giveUp(loginError(nErrorCode));
      return;
    }
    // meanwhile he may have played elsewhere
    if (this._entered) LoginInfo.storage.initStorage();
    this._entered = true;
    this.toldElsewhere = false;
    stage.off('press', this);
    LoginInfo.loginOk = true;
    this.send('loginOK');
  }

  private handleRoleFreeze({ blocktype, blcokingtime }: stBlockingPlayer): void {
    const until = blocktype ? '永久冻结' : formatByMiniSec(DATE, blcokingtime * 1000);
    this.giveUp(`您的角色已被封停，封停截止时间：${until}，如有疑问请联系客服`, '确定');
  }

  /** Each step belongs to the line on which the login began: without one it is lost, since the next login starts over. */
  private request<Cmd extends RequestId>(cmd: Cmd, body: RequestBody<Cmd>): void {
    if (this.net.connected) this.net.checkSendSes2Srv(cmd, body);
  }

  private get net(): NetConnectLeader {
    return this.context.getLeaderByTotem<NetConnectLeader>('netconnection')!;
  }

  private count(event: number, about?: { role: string; level?: number; ext?: number }): void {
    this.send('throwStatistics', { event, ...about });
  }
}
