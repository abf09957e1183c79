import { clock } from '#engine';
import { UILayer } from '#game/display/master/UILayer';
import { AlertBox } from '#game/kyr/bootstrap/AlertBox';
import { device } from '#game/kyr/bootstrap/device';
import { LaunchConfig } from '#game/kyr/bootstrap/LaunchConfig';
import { ask, askRecord } from '#game/kyr/bootstrap/web';
import { LoginInfo } from '#game/kyr/login/LoginInfo';
import type { Id } from '#game/kyr/netconnection/Id';
import { NCNotice } from '#game/kyr/netconnection/NCNotice';
import { KYRRender } from '#game/kyr/render/KYRRender';
import { getAbResUrl } from '#game/resource/loader/loadRes';
import { Framework } from '#vesk/framework/Framework';
import { TotemNotice } from '#vesk/framework/TotemNotice';
import { Logger } from '#vesk/tools/log/Logger';
import { AdPos } from './AdPos.ts';
import { checkTextSensi } from './checkTextSensi.ts';
import { type Goods, PfApi } from './PfApi.ts';
import { paidSoFar } from './paidSoFar.ts';
import type { SdkAnswer, WebLogin, WebSdk } from './WebSdk.ts';

const OK = 200;
/** A page that says nothing for so long has failed to log in, in ms. */
const PATIENCE = 15_000;
const TITLE = 'Corvane';
const SLOGAN = '城里的灯，等你来点';
const INVITATIONS = ['别问，开局就送100抽', '快上车，开局就送VIP5'];
const AD_IDS: Record<number, string> = {
  [AdPos.GOLD]: 'ad-web-gold',
  [AdPos.SUMMON]: 'ad-web-summon',
  [AdPos.AFK_RWD]: 'ad-web-reward',
  [AdPos.TOWN_BOX]: 'ad-web-town-box',
  [AdPos.STAGE_RWD]: 'ad-web-stage',
};
/** What the publisher hears of a role, by number. */
const Report = { SERVER: 1, CREATED: 2, ENTERED: 3, LEVEL: 4, LOGOUT: 5 } as const;

interface NewRole {
  name: string;
  id: Id;
  created: number;
}

/** A web page that knows who plays, and offers what the publisher's SDK can do. */
export class PfApiWeb extends PfApi {
  override showLogin = true;
  private readonly sdk: WebSdk;

  constructor() {
    super();
    const { pfSDK } = LaunchConfig.page;
    if (!pfSDK) throw new Error('the page has no SDK');
    this.sdk = pfSDK;
    pfSDK.getExtra?.(({ safeAreaTop, pixelRatio }) => {
      UILayer.safeAreaTop = device.android ? safeAreaTop / pixelRatio : safeAreaTop;
    });
  }

  override async initSdkNLogin(): Promise<undefined> {
    const { status, data } = await this.login();
    if (status !== OK || !data?.openid) throw new Error('sdk登录失败');
    const { openid, ts, sign, channelid, runtimePlatCode, seperationVersion, isanti, is_adult, age } = data;
    LoginInfo.userData = { ...data, ver: seperationVersion };
    LoginInfo.qid = openid;
    LoginInfo.channel = channelid;
    LoginInfo.pfSign = sign;
    LoginInfo.verify = isanti === false ? 0 : is_adult ? 3 : age ? 2 : 1;
    this.scene = runtimePlatCode ?? 0;
    this.probe();
    const body = JSON.stringify({ openid, timeStamp: ts, sign });
    const valid = await ask(`${LoginInfo.cp_pfAPIHost}/verification/is_${LoginInfo.appID}.php`, { body });
    if (valid.trim() !== '1') throw new Error('签名验证失败');
  }

  /** Asks what the page can do. Offers appear as it answers. */
  private probe(): void {
    this.sdk.isSupport('share', ({ status }) => {
      this.canShare = status === OK;
    });
    this.sdk.isSupport('isSubscribe', ({ status }) => {
      this.canFollow = status === OK || Number(LaunchConfig.args.showFollow) === 1;
    });
    this.sdk.isSupport('svip', ({ status, data }) => {
      if (status === OK) this.svipRwdIcon = data?.icon;
    });
  }

  private login(): Promise<SdkAnswer<WebLogin>> {
    return new Promise((done) => {
      clock.once(PATIENCE, this, done, { status: 0 });
      this.sdk.login(done);
    });
  }

  /** Does something if the page can. */
  private ifSupported(name: keyof WebSdk, act: () => void, otherwise = () => {}): void {
    this.sdk.isSupport(name, ({ status }) => (status === OK ? act() : otherwise()));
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

  override checkContentSensitive(...question: Parameters<PfApi['checkContentSensitive']>): void {
    checkTextSensi(...question);
  }

  // ---- payment and ads

  override checkRecharge(goods: Goods, exts = ''): Promise<void> {
    const level = KYRRender.logicData?.mainRole?.level ?? 0;
    return super.checkRecharge(goods, [LoginInfo.loginOnlyID, level, exts].join('|'));
  }

  protected override processSDKRecharge(order: object): void {
    this.sdk.pay(order, ({ status, statusText = '支付失败' }) => {
      if (status !== OK) AlertBox.show('提示', statusText);
    });
  }

  override getAdID(position: AdPos): string {
    return AD_IDS[position]!;
  }

  override showAd(position: AdPos, _rewardName: string, watched: () => void): void {
    const id = this.getAdID(position);
    this.submitAd(id, 0, 0);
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
    this.ifSupported('setShareInfo', () =>
      this.sdk.setShareInfo(this.invitation(SLOGAN), ({ status }) => {
        if (status === OK) set?.();
      }),
    );
  }

  override shareGame(_title: string, _content: string, shared: () => void, before?: () => void): void {
    before?.();
    const content = INVITATIONS[Math.floor(Math.random() * INVITATIONS.length)]!;
    this.sdk.share(this.invitation(content), ({ status }) => {
      if (status === OK) shared();
    });
  }

  override follow(done: (followed: boolean) => void): void {
    this.ifSupported('dialog', () => this.sdk.dialog(({ status }) => done(status === OK)));
  }

  override queryFollowState(done: (followed: boolean) => void): void {
    this.ifSupported('isSubscribe', () => this.sdk.isSubscribe(({ status }) => done(status === OK)));
  }

  // ---- what the publisher hears of the player's role

  override sendSelectSvr(): void {
    this.report(Report.SERVER);
  }

  override sendCreateRole(name: string, id: Id, created: number): void {
    this.report(Report.CREATED, { name, id, created });
    const { appID: gameid, sid: serverid, qid: openid, cp_pfAPIHost } = LoginInfo;
    const body = JSON.stringify({ gameid, serverid, openid, rolename: name, sourceid: this.scene });
    ask(`${cp_pfAPIHost}/SendSource.php`, { body }).catch(() => {});
  }

  override sendRoleInfo(): void {
    this.report(Report.ENTERED);
  }
  override sendLevelChange(): void {
    this.report(Report.LEVEL);
  }
  override sendLogout(): void {
    this.report(Report.LOGOUT);
  }

  private async report(datatype: number, role?: NewRole): Promise<void> {
    const { qid: openid, sid: serverid, srvCfg, loginOnlyID, loginRole, loginRoleCT, appID, cp_pfAPIHost } = LoginInfo;
    const { mainRole } = KYRRender.logicData ?? {};
    const body = JSON.stringify({
      props: 1,
      datatype,
      vip: String(mainRole?.feature.btVipLev ?? 0),
      moneynum: String(paidSoFar()),
      openid,
      serverid,
      servername: srvCfg?.name,
      roleid: role?.id ?? loginOnlyID,
      rolename: role?.name ?? loginRole,
      rolelevel: mainRole?.level ?? 0,
      fightvalue: mainRole?.cp ?? 0,
      rolecreatetime: String(role?.created ?? loginRoleCT),
    });
    if (LaunchConfig.isSet('isServerSubmit')) {
      const message = { gameid: Number(appID), openid, datatype, serverid, servername: srvCfg?.name };
      const notice = new TotemNotice(NCNotice.SEND_SESSION_TO_SERVER, message, '1.28');
      Framework.getInstance().totemManager.sendTotemNotice(notice);
    }
    const signed = await askRecord(`${cp_pfAPIHost}/verification/is_check_${appID}.php`, { body }).catch(
      () => undefined,
    );
    if (signed) this.sdk.save(signed);
  }
}
