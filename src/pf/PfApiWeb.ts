/*
 * Joins the game to the SDK object that the host page supplies. Most calls hand the SDK a callback
 * and take status 200 as success, and optional abilities are asked about before they are used or
 * offered. Login comes first: its answer fills the shared LoginInfo, from which later reports take
 * their facts. A report is signed by the publisher's server before the SDK gets it, and may go to
 * the game server as well.
 */
import { stage } from '#engine';
import { UILayer } from '#game/display/master/UILayer';
import { device } from '#game/kyr/bootstrap/device';
import { LaunchConfig } from '#game/kyr/bootstrap/LaunchConfig';
import { LoginCmd } from '#game/kyr/login/LoginCmd';
import { LoginInfo } from '#game/kyr/login/LoginInfo';
import type { Id } from '#game/kyr/netconnection/Id';
import { NCNotice } from '#game/kyr/netconnection/NCNotice';
import { getAbResUrl } from '#game/resource/loader/loadRes';
import { Framework } from '#vesk/framework/Framework';
import { TotemNotice } from '#vesk/framework/TotemNotice';
import { Logger } from '#vesk/tools/log/Logger';
import { AD_NAMES, type AdPos } from './AdPos.ts';
import type { Reported } from './PublisherPf.ts';
import { answerOf, OK, PublisherPf, Report, roleFacts } from './PublisherPf.ts';
import { paidSoFar } from './paidSoFar.ts';
import type { SdkAnswer, WebLogin, WebSdk } from './WebSdk.ts';

const TITLE = 'Corvane';
/** Unless the launch argument `slogan` gives another. */
const SLOGAN = '城里的灯，等你来点';
const INVITATIONS = ['别问，开局就送100抽', '快上车，开局就送VIP5'];
/** The app that wants the room of a notch left free without being told. */
const NOTCHED_APP = 'app-web-1';

/** A web page that knows who plays, and offers what the publisher's SDK can do. */
export class PfApiWeb extends PublisherPf {
  override showLogin = true;
  private readonly sdk: WebSdk;

  constructor() {
    super();
    // The SDK must be on the page before this is constructed, because nothing here works without
    // it.
    const { pfSDK } = LaunchConfig.page;
    if (!pfSDK) throw new Error('the page has no SDK');
    this.sdk = pfSDK;
    if (LoginInfo.appID === NOTCHED_APP) this.keepClearOfNotch();
    // Not each page has getExtra, and its answer may come later. On Android the inset is divided
    // by the pixel ratio, so 96 at ratio 3 becomes 32; elsewhere it is used as it comes. The
    // resize follows the assignment, so that listeners read the new inset.
    pfSDK.getExtra?.(({ safeAreaTop, pixelRatio }) => {
      UILayer.safeAreaTop = device.android ? safeAreaTop / pixelRatio : safeAreaTop;
      stage.emit('resize');
    });
  }

  override async initSdkNLogin(): Promise<undefined> {
    // Silence for 15 seconds gives undefined, which the empty object turns into a missing status,
    // so it fails below like a refusal.
    const { status, data } = (await answerOf<SdkAnswer<WebLogin>>((done) => this.sdk.login(done))) ?? {};
    if (status !== OK || !data?.openid) throw new Error('sdk登录失败');
    const { ts, runtimePlatCode, seperationVersion, isanti, is_adult, age } = data;
    // Only an explicit false gives 0; a missing isanti counts as limited. Then an adult gets 3, a
    // known age such as 15 gets 2, and a missing age or 0 gets 1.
    LoginInfo.verify = isanti === false ? 0 : is_adult ? 3 : age ? 2 : 1;
    this.scene = runtimePlatCode ?? 0;
    this.probe();
    // A sign that the publisher doesn't confirm makes this throw, and so the whole login fails.
    await this.believe({ ...data, ver: seperationVersion }, ts);
  }

  /** Asks what the page can do. Offers appear as it answers. */
  private probe(): void {
    this.sdk.isSupport('share', ({ status }) => {
      this.canShare = status === OK;
    });
    this.sdk.isSupport('isSubscribe', ({ status }) => {
      // The launch argument can offer following even where the page can't tell who follows;
      // queryFollowState has a way for that case.
      this.canFollow = status === OK || Number(LaunchConfig.args.showFollow) === 1;
    });
    this.sdk.isSupport('svip', ({ status, data }) => {
      if (status === OK) this.svipRwdIcon = data?.icon;
    });
  }

  /** Does something if the page can. */
  private ifSupported(name: keyof WebSdk, act: () => void, otherwise = () => {}): void {
    this.sdk.isSupport(name, ({ status }) => (status === OK ? act() : otherwise()));
  }

  override get canExit(): boolean {
    return true;
  }
  override sdkExit(): void {
    this.sdk.logout();
  }
  override sdkLogOut(): void {
    this.sdk.logout();
  }
  override sdkSwitchAccount(): void {
    this.sdk.switchAccount();
  }

  override openUrl(url: string): void {
    const refuse = () => Logger.getMe().info('不支持openUrl接口');
    this.ifSupported('openUrl', () => this.sdk.openUrl({ url }), refuse);
  }

  override get gameIcon(): string {
    return getAbResUrl('icon', 'gameicon2.png');
  }

  // ---- payment and ads

  protected override processSDKRecharge(order: object): void {
    // Only failure is handled here. The default text stands in when the SDK gives no statusText.
    this.sdk.pay(order, ({ status, statusText = '支付失败' }) => {
      if (status !== OK) this.alert(statusText);
    });
  }

  override getAdID(position: AdPos): string {
    return `ad-web-${AD_NAMES[position]}`;
  }

  override showAd(position: AdPos, _rewardName: string, watched: () => void): void {
    const id = this.getAdID(position);
    this.submitAd(id, 0, 0);
    // The second submitAd and the reward depend on status 200, so an ad that is broken off or
    // fails gives the player nothing.
    this.sdk.rewardVideo({ UnID: String(LoginInfo.loginOnlyID), AdposID: id }, ({ status }) => {
      if (status !== OK) return;
      this.submitAd(id, 1, 0);
      watched();
    });
  }

  // ---- sharing and following

  private invitation(content: string) {
    return { title: TITLE, content, imgurl: this.gameIcon, extstr: this.shareArgs };
  }

  override initShareConfig(_title: string, _content: string, set?: () => void): void {
    // The title and content passed in are ignored. An empty slogan also falls back to the
    // constant, and `set` isn't called when the page lacks the ability or refuses.
    this.ifSupported('setShareInfo', () =>
      this.sdk.setShareInfo(this.invitation(LaunchConfig.text('slogan') || SLOGAN), ({ status }) => {
        if (status === OK) set?.();
      }),
    );
  }

  override shareGame(_title: string, _content: string, shared: () => void, before?: () => void): void {
    before?.();
    // With two texts, a random 0.7 gives 1.4, rounded down to index 1. The index can't reach the
    // length, since random stays below 1.
    const content = INVITATIONS[Math.floor(Math.random() * INVITATIONS.length)]!;
    this.sdk.share(this.invitation(content), ({ status }) => {
      if (status === OK) shared();
    });
  }

  override follow(done: (followed: boolean) => void): void {
    const invite = () => this.sdk.dialog(({ status }) => done(status === OK));
    this.ifSupported('dialog', invite, () => done(false));
  }

  /** Where the page can neither tell nor invite, the player's word counts, as on hosts without either. */
  override queryFollowState(done: (followed: boolean) => void): void {
    // Asks the page first. If it can't tell but has a dialog, the answer is false, so that the
    // player can still be invited; only without both does the inherited answer decide.
    const ask = () => this.sdk.isSubscribe(({ status }) => done(status === OK));
    const believe = () => super.queryFollowState(done);
    const invite = () => this.ifSupported('dialog', () => done(false), believe);
    this.ifSupported('isSubscribe', ask, invite);
  }

  // ---- what the publisher hears of the player's role

  override sendSelectSvr(): void {
    // Passes no role, unlike the inherited method, so the facts come from LoginInfo instead of the
    // 'none' placeholder.
    this.report(Report.SERVER);
  }

  override sendCreateRole(name: string, id: Id, created: number): void {
    super.sendCreateRole(name, id, created);
    this.sendSource(name);
  }

  protected override async report(datatype: number, role?: Reported): Promise<void> {
    // Takes vip out because it is sent as a string below, while the other facts go on as they are.
    const { vip, ...facts } = roleFacts(role);
    if (LaunchConfig.isSet('isServerSubmit')) {
      const { openid, serverid, servername } = facts;
      const message = { gameid: Number(LoginInfo.appID), openid, datatype, serverid, servername };
      const notice = new TotemNotice(NCNotice.SEND_SESSION_TO_SERVER, message, LoginCmd.REQ_REPORT);
      Framework.getInstance().totemManager.sendTotemNotice(notice);
    }
    // Without a signed answer the SDK gets no report. The notice to the game server has gone out
    // by then and doesn't depend on it.
    const signed = await this.signed({ props: 1, datatype, vip: String(vip), moneynum: String(paidSoFar()), ...facts });
    if (signed) this.sdk.save(signed);
  }
}
