/*
 * Connects the game to WeChat, using the SDK for payment, videos and sharing and the runtime for
 * subscriptions, settings and the club button. Payment starts closed; reports of entering or
 * levelling ask the SDK again and also refresh the videos. Optional features are asked for through
 * `ifSupported` before use. The club button is drawn by the host above the canvas, so its place
 * has to be converted from stage to window units.
 */
import { stage } from '#engine';
import { LaunchConfig } from '#game/kyr/bootstrap/LaunchConfig';
import { LoginInfo } from '#game/kyr/login/LoginInfo';
import type { AdPos } from '../AdPos.ts';
import type { ClubData, ClubDoor, PfApi } from '../PfApi.ts';
import type { Reported } from '../PublisherPf.ts';
import { Report, roleFacts } from '../PublisherPf.ts';
import { log, MiniGamePf, needOnPage, reasonOf } from './MiniGamePf.ts';
import type { Settings } from './MiniRuntime.ts';
import { SdkVideo } from './SdkVideo.ts';
import { updateByHost } from './updates.ts';

const CLUB_BUTTON = { left: 10, top: 300, width: 40, height: 40 };

/** WeChat. Whether a role may pay here, and whether it is shown videos, the SDK decides anew at each level. */
export class PfApiWX extends MiniGamePf {
  override canShare = true;
  override canFollow = !LaunchConfig.isSet('hideFollow');
  protected override payOpen = false;
  protected override readonly sdk = needOnPage(LaunchConfig.page.miniSDK);
  /**
   * Reads `sdk`, so it must be declared after it.
   */
  private readonly video = new SdkVideo(this.sdk, (text) => this.alert(text));

  constructor() {
    super();
    this.loadByWorker();
    this.followScene();
    this.reportErrors();
  }

  protected override startOptions(): object {
    // Production needs exactly 'release'. A host that can't name its edition counts as 'debug' and
    // so as not production.
    const environment = this.runtime.getAccountInfoSync?.().miniProgram.envVersion ?? 'debug';
    return { isProduction: environment === 'release', gameid: LoginInfo.appID };
  }

  protected override loggedIn(): void {
    // Each button gets its own copy of the style, because `createClubDoor` writes new positions
    // into a button's style.
    this.ifSupported('gameClub', () =>
      this.runtime.createGameClubButton?.({ type: 'image', icon: 'light', style: { ...CLUB_BUTTON } }),
    );
    this.ifSupported('jumpService', () => {
      this.canService = true;
    });
  }

  override checkUpdateGame(): Promise<void> {
    return updateByHost(this.runtime, () => super.checkUpdateGame());
  }

  override kicked(): void {
    this.sdkExit();
  }

  protected override report(type: number, role?: Reported): void {
    super.report(type, role);
    // The role's level and power matter to the SDK's decisions, so only the two reports that can
    // change them go on from here.
    if (type !== Report.ENTERED && type !== Report.LEVEL) return;
    this.updateCanPay();
    this.video.updateSoon();
  }

  private updateCanPay(): void {
    // The SDK wants the facts under its own names: `vip` becomes `rolevip` and `fightvalue`
    // becomes `rolepower`.
    const { roleid, rolename, serverid, servername, vip: rolevip, fightvalue: rolepower, rolelevel } = roleFacts();
    // Makes the handler for either outcome, so success opens payment and failure closes it again,
    // even if an earlier level had opened it.
    const answer = (isOpen: boolean) => () => {
      log(isOpen ? '可以开放充值' : '不开放充值');
      this.setPayOpen(isOpen);
    };
    const role = { roleid, rolename, serverid, servername, rolevip, rolepower, rolelevel };
    this.sdk.check?.({ ...role, success: answer(true), fail: answer(false) });
  }

  override get supportAd(): boolean {
    return this.video.isReady;
  }

  override showAd(position: AdPos, _rewardName: string, watched: () => void): void {
    this.video.show(position, watched);
  }

  override initShareConfig(title: string): void {
    this.setShareMenu(title, '');
  }

  override shareGame(title: string, _content: string, shared: () => void): void {
    this.shareByHost(title, '', shared);
  }

  override querySubscribe(done: (states: Record<string, string>) => void): void {
    // Without any stored choices the caller gets an empty record, not undefined.
    const success = ({ subscriptionsSetting }: Settings) => done(subscriptionsSetting?.itemSettings ?? {});
    this.runtime.getSetting?.({ withSubscriptions: true, success });
  }

  override reqSubscribe(templates: string | string[], success: (states: Record<string, string>) => void): void {
    this.runtime.requestSubscribeMessage?.({
      tmplIds: [templates].flat(),
      success,
      fail: (error) => log(reasonOf(error)),
    });
  }

  override navi2Service(): void {
    this.sdk.jumpService?.({ title: '', path: '', img: '' });
  }

  override submitEvent2Pf(eventName: string): void {
    this.ifSupported('reportEvent', () => this.sdk.reportEvent?.({ eventName }));
  }

  override copyStr(text: string): void {
    this.copyByHost(text);
  }

  override checkContentSensitive(...question: Parameters<PfApi['checkContentSensitive']>): void {
    const [text, done] = question;
    // The inherited check is the fallback, and it gets the whole original question, not just the
    // two parts used here.
    this.checkBySdk(text, done, () => super.checkContentSensitive(...question));
  }

  // ---- the game club

  override createClubDoor(): ClubDoor | undefined {
    const button = this.runtime.createGameClubButton?.({ type: 'text', style: { ...CLUB_BUTTON } });
    if (!button) return undefined;
    button.hide();
    return (place) => {
      if (!place) return button.hide();
      // Read anew at each placing, since the window's size may have changed.
      const { windowWidth, windowHeight } = this.runtime.getSystemInfoSync();
      // Window units for each stage unit. With a stage 1280 wide in a window of 640, `across` is
      // 0.5, so an x of 100 becomes a left of 50.
      const [across, down] = [windowWidth / stage.width, windowHeight / stage.height];
      const { x, y, width, height } = place;
      Object.assign(button.style, { left: x * across, top: y * down, width: width * across, height: height * down });
      button.show();
    };
  }

  override mayReadClub(done: (isAllowed: boolean) => void): void {
    // A permission that was never asked for is missing from the settings and counts as not
    // allowed.
    this.runtime.getSetting?.({ success: ({ authSetting }) => done(Boolean(authSetting?.['scope.gameClubData'])) });
  }

  override updateGameClubData(
    dataTypeList: number[],
    type: string | undefined,
    done: (ok: boolean, result?: ClubData) => void,
  ): void {
    this.ifSupported('getGameClubData', () =>
      this.sdk.getGameClubData?.({
        type,
        dataTypeList,
        success: (result) => done(true, result),
        fail: () => done(false),
      }),
    );
  }
}
