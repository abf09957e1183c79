import { loader, report, throughWorker } from '#engine';
import { UILayer } from '#game/display/master/UILayer';
import { LaunchConfig } from '#game/kyr/bootstrap/LaunchConfig';
import { StatisticsValue } from '#game/kyr/logic/StatisticsValue';
import { LoginInfo } from '#game/kyr/login/LoginInfo';
import { EventBridge } from '#game/kyr/render/sysTools/EventBridge';
import { Framework } from '#vesk/framework/Framework';
import { TotemNotice } from '#vesk/framework/TotemNotice';
import { Logger } from '#vesk/tools/log/Logger';
import { leaveUnchecked } from '../checkTextSensi.ts';
import type { TextAnswer } from '../PfApi.ts';
import type { Reported } from '../PublisherPf.ts';
import { answerOf, OK, PublisherPf, roleFacts } from '../PublisherPf.ts';
import type { SdkAnswer, WebLogin } from '../WebSdk.ts';
import type { Calls, Failure, MiniSdk, PackageTask } from './MiniRuntime.ts';

const REQUEST_WORKER = 'workers/request/index';

export const log = (text: string) => Logger.getMe().info(text);
export const reasonOf = (error?: Failure) => error?.errMsg ?? '';
export const tellSceneChange = () => EventBridge.getMe().emit('sceneChange');
export const gameNumber = () => Number.parseInt(LoginInfo.appID, 10);

export function needOnPage<Thing>(thing: Thing | undefined): Thing {
  if (!thing) throw new Error('the host has no SDK');
  return thing;
}

/** How a call went: with a result, with an error, or with neither when the host stays silent. */
export async function outcomeOf<Result>(call: (calls: Required<Calls<Result>>) => void) {
  type Outcome = { ok: boolean; result?: Result; error?: Failure };
  const outcome = await answerOf<Outcome>((done) =>
    call({ success: (result) => done({ ok: true, result }), fail: (error) => done({ ok: false, error }) }),
  );
  return { ok: false, ...outcome, isSilent: !outcome };
}

/** What the six mini-game hosts have in common. Each says only how it differs. */
export abstract class MiniGamePf extends PublisherPf {
  protected readonly runtime = needOnPage(LaunchConfig.page.runtime);
  protected abstract readonly sdk: MiniSdk;
  /** Under this name a report tells its type. */
  protected readonly reportKey: string = 'type';

  constructor() {
    super();
    LoginInfo.isHttps = true;
    UILayer.safeAreaTop = this.safeTop() || UILayer.safeAreaTop;
    this.runtime.onMemoryWarning(() => {
      const notice = new TotemNotice('throwStatistics', { event: StatisticsValue.EVENT_LOW_MEM_WARN });
      if (LoginInfo.loginOk) Framework.getInstance().totemManager.sendTotemNotice(notice);
    });
  }

  override get wxApp(): boolean {
    return true;
  }

  protected safeTop(): number | undefined {
    return this.runtime.getSystemInfoSync().safeArea?.top;
  }

  /** For a host's constructor: it tells from where the player comes, now and whenever he returns. */
  protected followScene(): void {
    this.scene = this.runtime.getLaunchOptionsSync().scene;
    this.runtime.onShow(({ scene }) => {
      this.scene = scene;
      tellSceneChange();
    });
  }

  /** For a host's constructor: it tells of the errors that it has caught. */
  protected reportErrors(): void {
    if (!LaunchConfig.errorLogURL) return;
    this.runtime.onError(({ message, stack }) => report(Object.assign(new Error(message), { stack }), 'the host'));
  }

  /** For a host's constructor: resources are fetched by a worker, unless the host has none to spare. */
  protected loadByWorker(): void {
    const worker = this.runtime.createWorker?.(REQUEST_WORKER);
    if (worker) loader.transport = throughWorker(worker);
  }

  override alert(text: string): void {
    this.runtime.showToast({ title: text, icon: 'none' });
  }

  // ---- start and end

  /** What the SDK is started with. Without it, it needn't be. */
  protected abstract startOptions(): object | undefined;

  /** By what the publisher knows the signs of this host. */
  protected get signedBy(): string {
    return LoginInfo.appID;
  }

  override async initSdkNLogin(): Promise<undefined> {
    const options = this.startOptions();
    if (options) {
      const { result, error } = await outcomeOf<SdkAnswer>((calls) => this.sdk.init({ ...options, ...calls }));
      if (result?.status !== OK) throw new Error(`初始化失败${reasonOf(error)}`);
    }
    const { result, error } = await outcomeOf<Partial<SdkAnswer<WebLogin>>>((calls) => this.sdk.login(calls));
    if (!result?.data?.openid || (result.status ?? OK) !== OK) throw new Error(`sdk 登录失败${reasonOf(error)}`);
    log('登录成功');
    await this.believe(result.data, result.data.ts, this.signedBy);
    this.loggedIn();
  }

  protected loggedIn(): void {}

  /** Does something if the SDK can. */
  protected ifSupported(apiName: string, success: () => void, fail?: () => void): void {
    this.sdk.isSupport({ apiName, success, fail });
  }

  override loadSubpack(name: string, progress: (share: number) => void): Promise<void> {
    return new Promise((success, fail) => {
      const task = this.fetchPackage({
        name,
        success: () => success(),
        fail: (error) => fail(new Error(`${name} ${reasonOf(error)}`)),
      });
      task.onProgressUpdate((bytes) => progress(bytes.totalBytesWritten / (bytes.totalBytesExpectedToWrite || 1)));
    });
  }

  protected fetchPackage(wish: { name: string } & Calls): PackageTask {
    return this.runtime.loadSubpackage(wish);
  }

  override async reloadGame(): Promise<void> {}
  override get canExit(): boolean {
    return true;
  }
  override sdkExit(): void {
    this.runtime.exitMiniProgram();
  }

  protected copyByHost(data: string): void {
    this.runtime.setClipboardData({ data });
  }

  // ---- payment, sharing, reports

  protected override processSDKRecharge(data: object): void {
    this.sdk.purchase({ data, success: () => log('支付成功回调'), fail: () => log('支付失败回调') });
  }

  protected setPayOpen(isOpen: boolean): void {
    this.payOpen = isOpen;
    EventBridge.getMe().emit('canPayChange');
  }

  /** For hosts that can share. `complain` hears of failures. */
  protected setShareMenu(title: string, icon: string, complain = log): void {
    const fail = (error: Failure) => complain(`设置分享失败${reasonOf(error)}`);
    this.sdk.setShare({ title, icon, query: this.shareArgs, success: () => log('设置分享成功'), fail });
  }

  protected shareByHost(title: string, icon: string, shared: () => void, complain = log): void {
    const success = () => {
      log('分享成功');
      shared();
    };
    this.sdk.share({ title, icon, query: this.shareArgs, success, fail: () => complain('分享失败') });
  }

  protected reportOf(type: number, role?: Reported): Record<string, unknown> {
    const { openid, serverid, servername, roleid, rolename, rolelevel, fightvalue, rolecreatetime } = roleFacts(role);
    return {
      [this.reportKey]: type,
      openid,
      serverid: String(serverid),
      servername,
      roleid: String(roleid),
      rolename,
      rolelevel: String(rolelevel),
      fightvalue: String(fightvalue),
      rolecreatetime,
    };
  }

  protected override report(type: number, role?: Reported): void {
    this.sdk.save(this.reportOf(type, role));
  }

  // ---- texts

  /** Asks the SDK about a text, if it can tell. `passed` is what follows when it has nothing against it. */
  protected async checkBySdk(content: string, done: TextAnswer, passed: () => void): Promise<void> {
    const support = await outcomeOf((calls) =>
      this.ifSupported(
        'msgCheck',
        () => calls.success(true),
        () => calls.fail({}),
      ),
    );
    log(support.ok ? '支持敏感词检测' : '不支持');
    const verdict = support.ok
      ? await outcomeOf<number>((calls) => this.sdk.msgCheck?.({ content, ...calls }))
      : undefined;
    if (support.isSilent || verdict?.ok === false) leaveUnchecked(content, done);
    else if (verdict && verdict.result !== OK) done(true, content);
    else passed();
  }
}
