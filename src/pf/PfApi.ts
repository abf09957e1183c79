import { deviceDate, type Rect } from '#engine';
import { UILayer } from '#game/display/master/UILayer';
import { AlertBox } from '#game/kyr/bootstrap/AlertBox';
import { addressOf } from '#game/kyr/bootstrap/addressOf';
import { Global } from '#game/kyr/bootstrap/Global';
import { LaunchConfig } from '#game/kyr/bootstrap/LaunchConfig';
import { ask, askRecord, parseRecord } from '#game/kyr/bootstrap/web';
import { LoginInfo } from '#game/kyr/login/LoginInfo';
import { SendMsgTools } from '#game/kyr/render/sysTools/SendMsgTools';
import { getAbResUrl } from '#game/resource/loader/loadRes';
import { Framework } from '#vesk/framework/Framework';
import { Logger } from '#vesk/tools/log/Logger';
import type { AdPos } from './AdPos.ts';
import { ClipBoard } from './ClipBoard.ts';
import { PlatForm } from './PlatForm.ts';
import { type RightsInfo, rightsText } from './rights.ts';

type PlatformClass = new () => PfApi;

/** What is for sale: a row of the recharge table. */
export interface Goods {
  id: number;
  name: string;
  needMoney: number;
}

export type TextUse = 'general' | 'chat' | 'names' | 'guildNew' | 'guildNotice';

/**
 * What became of a text: whether it is bad, what to go on with, and whether only its writer may see it. A text that nobody
 * could look at counts as bad, and the player knows that by then: there is nothing more to say.
 */
export type TextAnswer = (isBad: boolean, text: string, selfOnly?: boolean, unchecked?: boolean) => void;

/** What the player has done in the host's club for the game. */
export interface ClubData {
  dataList?: { dataType?: { type: number }; value: number }[];
  isSuccess?: boolean;
  signInDays?: number;
}

/** Lays the host's own way into its club over a place of the stage, or without one takes it away. */
export type ClubDoor = (place?: Rect) => void;

/** What a host may need of the game itself, which is loaded after it. */
interface GameServices {
  openSrvDay(): number;
  confirm(text: string, confirmed: () => void): void;
  /** Lets the player choose by what he pays, and then orders. */
  chooseChannel(order: (channel: number) => Promise<void>): void;
  /** Ends when the game server next says that something was paid, or refuses to sell it. */
  nextPayment(): Promise<void>;
}

/** An order may take so long: whoever gives one up earlier orders, and pays, twice. In ms. */
const ORDER_PATIENCE = 60_000;
/** Whoever waits for a page that is being left waits for good, however long the next one takes to come. */
export const LEAVING = new Promise<void>(() => {});
/** The game starts without the rights text when the service says nothing for so long, in ms. */
const RIGHTS_PATIENCE = 5_000;
/** The height of a notch, in the unit of the page. */
const NOTCH = 44;

/**
 * The host that the game runs in, as everything else sees it. This class is one by itself: the plain web page, on which
 * the login succeeds at once and every offer is open. Other hosts replace what they do differently.
 */
export class PfApi {
  private static me?: PfApi;
  private static readonly classes = new Map<string, PlatformClass>();
  /** Ends when the latest order has been paid or refused. */
  private payment?: Promise<void>;

  /** How the edition for testers pays: with test money. Its panel enters itself. */
  static payByTest?: (goods: Goods, exts: string) => void;
  static game?: GameServices;

  canShare = false;
  canAddDesk = false;
  canAddCommon = false;
  canFollow = false;
  canService = false;
  /** The host can tell whether the player follows, and the offer goes once its reward is claimed. */
  followDisAfterRwd = true;
  /** The picture of the host's button for its best customers; without it there is no such button. */
  svipRwdIcon?: string;
  showAppHome = false;
  showLogout = false;
  /** The loading screen ends with a login button. */
  showLogin = false;
  commonAdded = false;
  /** From where the player came, as the host numbers it. */
  scene = 0;
  rightsInfo?: RightsInfo;
  protected payOpen = true;
  protected hasShortcut = false;

  constructor() {
    if (LaunchConfig.isSet('dealSA')) this.keepClearOfNotch();
  }

  protected keepClearOfNotch(): void {
    const isMobile = /Mobile/.test(globalThis.navigator?.userAgent ?? '');
    if (isMobile) UILayer.safeAreaTop = PfApi.hasIOSSafeArea() ? NOTCH : 0;
  }

  /** Whether the screen is so tall that it must have a notch. */
  static hasIOSSafeArea(): boolean {
    const { width, height, availHeight } = globalThis.screen;
    return height / width > (availHeight === height ? 1.8 : 1.65);
  }

  static getMe(): PfApi {
    const Platform = PfApi.classes.get(PlatForm.curPF) ?? PfApi;
    PfApi.me ??= new Platform();
    return PfApi.me;
  }

  /** Tells which class serves a host. */
  static register(platform: string, type: PlatformClass): void {
    PfApi.classes.set(platform, type);
  }

  /** Lets a downloaded script bring the platform: its default export makes a class out of this one. */
  static install({ default: extend }: { default: (base: typeof PfApi) => PlatformClass }): void {
    PfApi.register(PlatForm.curPF, extend(PfApi));
    PfApi.me = undefined;
  }

  /** Takes edition, platform and account from the launch arguments. */
  static initPfInfo(): void {
    Global.CVER = LaunchConfig.text('cver') || Global.CVER_INTERNAL;
    Global.URL_VAL = LaunchConfig.text('urlVal');
    PlatForm.curPF = LaunchConfig.text('pf') || PlatForm.curPF;
    LoginInfo.parseInfo(Global.URL_VAL);
    PfApi.getMe();
  }

  /** One of the mini-game runtimes. */
  get wxApp(): boolean {
    return false;
  }

  get deskAdded(): boolean {
    return this.hasShortcut;
  }

  /** Tells the player something that needs no answer. */
  alert(text: string): void {
    AlertBox.show('提示', text);
  }

  // ---- start and end

  /** Has the host fetch a part of the game, on those that keep it in packages. */
  async loadSubpack(_name: string, _progress: (share: number) => void): Promise<void> {}

  /** Logs in to the platform; an answer with a value replaces what the game server checks. */
  async initSdkNLogin(launchUrl: string): Promise<string | undefined> {
    LoginInfo.imei = LoginInfo.qid;
    this.canShare = true;
    this.canAddDesk = true;
    this.canFollow = true;
    this.canService = true;
    this.hasShortcut = true;
    this.parseInfo(launchUrl);
    return undefined;
  }

  /** What the platform itself has added to the address: "newPlayer:1_masterId:7". */
  protected parseInfo(launchUrl: string): void {
    const query = new URLSearchParams(launchUrl.split('?')[1]).get('query') ?? '';
    const newPlayer = query.split('_').find((item) => item.startsWith('newPlayer:'));
    LoginInfo.newPlayer = Boolean(Number.parseInt(newPlayer?.split(':')[1] ?? '', 10));
  }

  /** Tells the player that this client is too old. The new one comes with the page; where there is none, the game looks again. */
  async checkUpdateGame(): Promise<void> {
    await this.startOver(`游戏正在维护，请稍后重启游戏体验(当前${Global.clientVer})`, '重新进入');
  }

  /** Says why the game has to begin anew, and does that. */
  startOver(reason: string, button?: string, title = '提示'): Promise<void> {
    return AlertBox.show(title, reason, button, () => this.reloadGame());
  }

  /** It ends only where no page can come: the host has none to reload, or the net is gone. Whoever asked goes on from here. */
  async reloadGame(): Promise<void> {
    if (!globalThis.location || globalThis.navigator?.onLine === false) return;
    globalThis.location.reload();
    await LEAVING;
  }

  sdkSwitchAccount(): void {
    this.reloadGame();
  }

  sdkLogOut(): void {}
  /** Whether the host has a way out of the game: only then is the player offered one. */
  get canExit(): boolean {
    return false;
  }
  sdkExit(): void {}
  /** The server has thrown the player out. */
  kicked(): void {}

  // ---- who publishes the game

  /** Asks for the rights text, where the platform has it. It is only shown: without an answer the game goes on. */
  async checkGetRights(): Promise<void> {
    if (!LaunchConfig.sdkRights) return;
    const url = addressOf(`${LaunchConfig.text('rightsHost')}/api/v1/cp/Qualification/check/qualification`, {
      gameID: Number.parseInt(LoginInfo.appID, 10) || 0,
      channelID: Number.parseInt(LoginInfo.channel, 10) || 0,
      tag: LoginInfo.userData?.ver,
    });
    try {
      const { code, data } = await askRecord<{ code: number; data: RightsInfo }>(url, { timeout: RIGHTS_PATIENCE });
      if (code === 200) this.rightsInfo = data;
    } catch (error) {
      Logger.getMe().info(`rights: ${error}`);
    }
  }

  get rightsStr(): string {
    return rightsText(this.rightsInfo?.qualification);
  }

  // ---- pictures that differ from host to host

  getLoadingBg(): string {
    const { ver, bgWithVer } = LoginInfo.userData ?? {};
    return bgWithVer ? `${LoginInfo.appID}_${ver}.jpg` : this.setting('loginBg');
  }

  getLoadingProBg(): string {
    return this.setting('loadingProBg');
  }

  private setting(name: string): string {
    return String(Framework.getInstance().getProperty(`system.${name}`) ?? '');
  }

  get gameIcon(): string {
    return getAbResUrl('icon', 'gameicon.png');
  }

  // ---- payment

  /** Whether anything can be bought here; paid buttons hide without it. `showMsg` tells the player that nothing can. */
  canPay(showMsg = false): boolean {
    if (showMsg && !this.payOpen) SendMsgTools.message('充值未开放');
    return this.payOpen;
  }

  /** Orders goods, and ends when the host has the word. That they are paid for comes from the game server alone. */
  async checkRecharge(goods: Goods, exts = ''): Promise<void> {
    if (Global.CVER === Global.CVER_GOOGLE) PfApi.payByTest?.(goods, exts);
    else if (this.canPay(true)) await this.rechargeReq(goods, exts);
  }

  private async rechargeReq(goods: Goods, exts: string): Promise<void> {
    const { srvCfg, qid, loginRole, mpf, imei, clientIP } = LoginInfo;
    const order = {
      goodsid: goods.id,
      accountid: qid,
      zoneid: srvCfg?.id,
      zonename: srvCfg?.name,
      rolenameinfo: loginRole,
      mpf,
      imei,
      payIP: clientIP,
      exts,
    };
    const url = `${LoginInfo.cp_pfAPIHost}/rechargeapi/is_recharge${LoginInfo.appID}.php`;
    // on a slow line the game server may say that it is paid before this is answered
    this.payment = PfApi.game?.nextPayment();
    const body = JSON.stringify(order);
    const reply = await ask(url, { body, timeout: ORDER_PATIENCE }).catch(() => undefined);
    if (reply === undefined) this.alert('充值请求失败');
    else await this.takeOrderReply(reply);
  }

  protected async takeOrderReply(reply: string): Promise<void> {
    const accepted = parseRecord(reply);
    if (accepted) await this.processSDKRecharge(accepted);
    else this.alert('充值请求返回格式错误');
  }

  /** Hands an accepted order to the host's payment, which asks the player. A plain page has none: there it is paid already. */
  protected processSDKRecharge(_order: object): void | Promise<void> {
    return this.payment;
  }

  getSubsidyInfo(done: (text: string) => void): void {
    done('');
  }

  // ---- ads

  get supportAd(): boolean {
    return LaunchConfig.isSet('showAd');
  }

  /** Shows an ad. `watched` is called only if the player has seen it to its end. */
  showAd(position: AdPos, _rewardName: string, watched: () => void, _count = 1): void {
    const id = this.getAdID(position);
    this.submitAd(id, 0, 0);
    this.submitAd(id, 1, 0);
    watched();
  }

  getAdID(position: AdPos): string {
    return String(position);
  }

  /** Counts an ad: `event` 0 when it is asked for, 1 when it has been watched. */
  protected submitAd(advertid: string, event: 0 | 1, ret: number): void {
    const { appID: appid, loginOnlyID: guid, loginRole: rolename } = LoginInfo;
    const eventtime = Math.floor(deviceDate() / 1000);
    const body = JSON.stringify({ appid, guid, rolename, advertid, ret, eventtime, event });
    ask(`${LoginInfo.cp_pfAPIHost}/getInfo/getAdvert.php`, { body }).catch(() => {});
  }

  // ---- sharing and other offers

  initShareConfig(_title: string, _content: string, _set?: () => void): void {}

  /** What a shared address says of who shared it. */
  get shareArgs(): string {
    return `masterId=${LoginInfo.loginOnlyID}`;
  }

  /** `shared` is called only for a share that was carried out. */
  shareGame(_title: string, _content: string, shared: () => void, before?: () => void): void {
    before?.();
    shared();
  }

  follow(done: (followed: boolean) => void): void {
    LoginInfo.followed = true;
    done(true);
  }

  queryFollowState(done: (followed: boolean) => void): void {
    done(true);
  }

  add2Desktop(): void {}
  addCommonUse(_done: (added: boolean) => void): void {}

  /** Answers with the state of each template; "accept" is a yes. */
  querySubscribe(done: (states: Record<string, string>) => void): void {
    done({});
  }

  reqSubscribe(templates: string | string[], done: (states: Record<string, string>) => void): void {
    done(Object.fromEntries([templates].flat().map((id) => [id, 'accept'])));
  }

  createClubDoor(): ClubDoor | undefined {
    return undefined;
  }

  /** Where there is no club, only developers are shown what it would say. */
  mayReadClub(done: (isAllowed: boolean) => void): void {
    if (Framework.getInstance().isDebug) done(true);
  }

  /** With `type` "again" the host asks the player anew whether it may tell. */
  updateGameClubData(
    _types: number[],
    _type: string | undefined,
    done: (ok: boolean, result?: ClubData) => void,
  ): void {
    done(true, {});
  }

  /** A plain page has no customer service of its own, and says so. */
  navi2Service(): void {
    this.alert('这里没有客服窗口，有事请联系您所用的平台。');
  }
  openUrl(_url: string): void {}
  go2AppHome(): void {}

  copyStr(text: string): void {
    ClipBoard.getMe().copy(text);
  }

  // ---- what the host wants to know

  submitEvent2Pf(_milestone: string): void {}
  sendSelectSvr(): void {}
  sendCreateRole(_name: string, _id: unknown, _createTime: number): void {}
  sendRoleInfo(): void {}
  sendLevelChange(): void {}
  sendLogout(): void {}

  /** Has a player's text checked. */
  checkContentSensitive(text: string, done: TextAnswer, _use: TextUse = 'general', _about?: object): void {
    done(false, text);
  }
}
