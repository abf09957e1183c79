/*
 * Runs the game inside a native app by sending named calls with text arguments over a bridge. The
 * constructor sets up the bridge and leaves `checkSdkLogin` for the shell; login waits for that
 * signal, then asks the shell for the account and checks it. Payment may take two orders, and
 * `goods` carries the purchase from the first to the second. Videos and role reports travel as
 * JSON through the same bridge.
 */
import { clock, stage } from '#engine';
import { UILayer } from '#game/display/master/UILayer';
import { device } from '#game/kyr/bootstrap/device';
import { LaunchConfig } from '#game/kyr/bootstrap/LaunchConfig';
import { parseRecord } from '#game/kyr/bootstrap/web';
import type { UserData } from '#game/kyr/login/LoginInfo';
import { LoginInfo } from '#game/kyr/login/LoginInfo';
import { Logger } from '#vesk/tools/log/Logger';
import { AD_NAMES, type AdPos } from '../AdPos.ts';
import type { Goods } from '../PfApi.ts';
import { LEAVING, PfApi } from '../PfApi.ts';
import type { Reported } from '../PublisherPf.ts';
import { answerOf, OK, PublisherPf, roleFacts } from '../PublisherPf.ts';
import { paidSoFar } from '../paidSoFar.ts';
import type { Bridge, NativeRuntime } from './NativeRuntime.ts';

interface Login extends UserData {
  openid: string;
  timeStamp: number;
  sign: string;
  channelid: string;
  antiAddictionStatus: number;
  supportAd?: boolean;
  adAppID?: string;
}

/** By the player's choice: Alipay, WeChat Pay, or the only channel that there is. */
const PAY_TYPES = [115, 103, 112];
const ONLY_CHANNEL = 2;
/** The shell needs a moment after it has said that it is ready, in ms. */
const SETTLING = 1000;
/** The player may have to type his password, in ms. */
const LOGIN_PATIENCE = 180_000;

/** The native app, whose shell is reached over a bridge. */
export class PFApiQNBApp extends PublisherPf {
  override showLogin = true;
  override canFollow = Number(LaunchConfig.args.showFollow) === 1;

  private readonly runtime: NativeRuntime;
  private readonly bridge: Bridge;
  private isReady = false;
  /**
   * Ends the wait in `initSdkNLogin`. It is set there and called by the timer in `checkSdkLogin`.
   */
  private whenReady?: (ready: true) => void;
  private attempts = 0;
  private login?: Login;
  /**
   * What the player is buying, kept for the second order, which names the channel.
   */
  private goods?: Goods;

  constructor() {
    super();
    const runtime = LaunchConfig.page.native;
    if (!runtime) throw new Error('the app has no shell');
    this.runtime = runtime;
    this.bridge = runtime.createBridge(device.ios ? 'JSBridge' : 'demo.JSBridge');
    // Left in place before 'init' is sent, so that the shell finds it even if it answers at once.
    runtime.checkSdkLogin = () => this.checkSdkLogin();
    runtime.onBackPressed(() => this.sdkExit());
    this.callNative('init');
    this.callNative('getDeviceID', undefined, (id) => {
      LoginInfo.imei = id;
    });
    if (device.ios && LaunchConfig.isSet('dealSA')) this.callNative('isNotchScreen', undefined, keepClearOfNotch);
  }

  private callNative(name: string, argument?: string, onReply?: (reply: string) => void): void {
    // On iOS a call with an argument ends in a colon, as Objective-C method names do: 'pay' with
    // an order is sent as 'pay:', while 'login' stays as it is.
    const call = device.ios && argument !== undefined ? `${name}:` : name;
    if (onReply) this.bridge.callWithReply(onReply, call, argument);
    else this.bridge.call(call, argument);
  }

  // ---- start and end

  /** The shell's SDK has started. */
  checkSdkLogin(): void {
    // The shell may say this more than once; later signals must not start another timer.
    if (this.isReady) return;
    this.isReady = true;
    // `whenReady` is looked up when the timer fires, so a login that began to wait during the
    // delay is still woken.
    clock.once(SETTLING, this, () => this.whenReady?.(true));
  }

  override async initSdkNLogin(): Promise<undefined> {
    // `attempts` grows only while the SDK isn't ready. The first try waits in silence, and from
    // the second on the player is told why nothing happens.
    if (!this.isReady && this.attempts++) this.callNative('toastMsg', 'sdk尚未初始化完成无法登录');
    const isReady = this.isReady || (await answerOf<true>((done) => Object.assign(this, { whenReady: done })));
    // No reply in time and an unreadable reply end alike: there is no `openid`, and the login
    // fails with an error.
    const reply =
      isReady && (await answerOf<string>((done) => this.callNative('login', undefined, done), LOGIN_PATIENCE));
    const login = parseRecord<Login>(reply || '');
    if (!login?.openid) throw new Error('sdk登录失败');
    // A login without a version gets '0_0', so later code finds `ver` filled.
    this.login = { ...(login as Login), ver: login.ver ?? '0_0' };
    LoginInfo.verify = this.login.antiAddictionStatus;
    // Comes last, after the login and the age state are stored.
    await this.believe(this.login, login.timeStamp);
  }

  /** Apps can't end themselves on iOS. */
  override get canExit(): boolean {
    return !device.ios;
  }
  override sdkExit(): void {
    this.callNative('exit');
  }
  override sdkLogOut(): void {
    this.callNative('logout');
  }
  /** The shell has the word from then on. */
  override reloadGame(): Promise<void> {
    this.sdkLogOut();
    return LEAVING;
  }
  override sdkSwitchAccount(): void {
    this.callNative(device.ios && this.runtime.isEngine ? 'logout' : 'switchAccount');
  }
  override navi2Service(): void {
    this.callNative('showService');
  }
  override copyStr(text: string): void {
    this.callNative('copyStr', text);
  }

  // ---- payment: a first order asks which channels there are, a second names one

  override checkRecharge(goods: Goods, exts = ''): Promise<void> {
    // Must be kept before the order goes out, because the reply may lead to `extPay`, which needs
    // it.
    this.goods = goods;
    // The leading 1 marks the first order: extras of 'a' are sent as '1|a'. The second order from
    // `extPay` puts a pay type there instead.
    return super.checkRecharge(goods, `1|${exts}`);
  }

  async extPay(choice: number): Promise<void> {
    // Choice 0 sends '115|', and choice 2 sends '112|'. Without a first order there are no goods
    // and nothing happens.
    if (this.goods) await super.checkRecharge(this.goods, `${PAY_TYPES[choice]}|`);
  }

  protected override async takeOrderReply(reply: string): Promise<void> {
    // The order of the cases matters. A reply without a code is the order itself and goes to the
    // shell unchanged; any code but OK is an error to show. After that, data that is no list is an
    // address to open, and a list names the channels: the player chooses among several, otherwise
    // the last pay type is used.
    const order = parseRecord<{ code: number; data: unknown; msg: string }>(reply);
    if (!order) this.alert(`订单json格式错误:${reply}`);
    else if (order.code === undefined) this.callNative('pay', reply);
    else if (order.code !== OK) this.alert(order.msg ?? '充值请求失败');
    else if (!Array.isArray(order.data)) this.callNative('nav2Url', String(order.data));
    else if (order.data.length > 1) PfApi.game?.chooseChannel((choice) => this.extPay(choice));
    else await this.extPay(ONLY_CHANNEL);
  }

  // ---- ads

  override get supportAd(): boolean {
    // Both the account's login and the inherited rule must allow videos, so before login there are
    // none.
    return Boolean(this.login?.supportAd) && super.supportAd;
  }

  override getAdID(position: AdPos): string {
    return `ad-native-${this.login?.adAppID === 'app-native-1' ? 1 : 2}-${AD_NAMES[position]}`;
  }

  override showAd(position: AdPos, rwdName: string, watched: () => void, rwdCnt = 1): void {
    const adID = this.getAdID(position);
    // Counted as asked for here; the end is submitted below with a 1 and the shell's result.
    this.submitAd(adID, 0, 0);
    this.callNative(
      'showAd',
      JSON.stringify({ roleID: String(LoginInfo.loginOnlyID), adID, rwdName, rwdCnt }),
      (reply) => {
        // An unreadable reply becomes an empty record, so it lands in the same log line as one
        // with missing fields.
        const { type, ret } = parseRecord<{ type: number; ret: number }>(reply) ?? {};
        if (type === undefined || ret === undefined) Logger.getMe().info('广告返回格式错误');
        else if (type === 0) {
          this.submitAd(adID, 1, ret);
          if (ret === 0) watched();
        }
      },
    );
  }

  protected override async report(type: number, role?: Reported): Promise<void> {
    const { openid, serverid, roleid, rolelevel, fightvalue, rolename, servername, vip, rolecreatetime } =
      roleFacts(role);
    const record = {
      type: String(type),
      openid,
      serverid,
      roleid: role ? String(roleid) : roleid,
      rolelevel,
      fightvalue: String(fightvalue),
      rolename,
      servername,
      moneynum: String(paidSoFar()),
      vip: String(vip),
      rolecreatetime,
    };
    // Where signing is switched on and gives nothing back, no report is sent.
    const told = LaunchConfig.isSet('subWithSigh') ? await this.signed(record) : record;
    if (told) this.callNative('submitInfo', JSON.stringify(told));
  }
}

/** The same app, in a store that goes by a name of its own. */
export class PfApiHW extends PFApiQNBApp {}

/**
 * Takes the insets as 'top_bottom': '44_34' gives 2 * 44 + 10 = 98 above and 68 below. A missing
 * or unreadable part counts as 0, which still leaves 10 above.
 */
function keepClearOfNotch(reply: string): void {
  const [top = 0, bottom = 0] = reply.split('_').map((part) => Number.parseInt(part, 10) || 0);
  UILayer.safeAreaTop = 2 * top + 10;
  UILayer.safeAreaBot = 2 * bottom;
  // Comes after both areas are set, so that layouts listening for it use the new values.
  stage.emit('resize');
}
