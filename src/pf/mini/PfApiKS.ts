/*
 * Connects the game to a host that offers a desktop shortcut, a list of favourites, subsidies and
 * videos played by the SDK. On construction it asks whether the shortcut and the favourite exist
 * already, and later additions update the same flags. Reports of entering and levelling also make
 * `SdkVideo` look again for videos, which `supportAd` then reads.
 */
import { LaunchConfig } from '#game/kyr/bootstrap/LaunchConfig';
import type { AdPos } from '../AdPos.ts';
import { PfApi } from '../PfApi.ts';
import type { Reported } from '../PublisherPf.ts';
import { Report, roleFacts } from '../PublisherPf.ts';
import { gameNumber, log, MiniGamePf, needOnPage, reasonOf, tellSceneChange } from './MiniGamePf.ts';
import type { Failure } from './MiniRuntime.ts';
import { SdkVideo } from './SdkVideo.ts';

const NOT_SUPPORTED = -10005;

/**
 * Builds a `fail` handler that writes to the log and shows the player nothing. The given text
 * stands for the one code that means the host lacks the feature; other errors log their own
 * reason.
 */
const complain = (unsupported: string) => (error: Failure) =>
  log(error.code === NOT_SUPPORTED ? unsupported : reasonOf(error));

/** Kuaishou, with its shortcut, its favourites and its subsidies. */
export class PfApiKS extends MiniGamePf {
  override canAddDesk = Boolean(this.runtime.checkShortcut) && !LaunchConfig.isSet('hideDesk');
  override canAddCommon = Boolean(this.runtime.checkCommonUse) && !LaunchConfig.isSet('hideCommon');
  protected override readonly sdk = needOnPage(LaunchConfig.page.miniSDK);
  /**
   * Has to stay below `sdk`: fields are set in the order of their declaration, and this one reads
   * it.
   */
  private readonly video = new SdkVideo(this.sdk, (text) => this.alert(text));

  constructor() {
    super();
    this.loadByWorker();
    this.followScene();
    this.reportErrors();
    this.runtime.checkShortcut?.({
      success: ({ installed }) => this.setShortcut(installed),
      fail: complain('暂不支持添加桌面'),
    });
    this.runtime.checkCommonUse?.({
      success: ({ isCommonUse }) => {
        this.commonAdded = isCommonUse;
      },
      fail: complain('暂不支持该功能'),
    });
  }

  protected override startOptions(): object {
    return { gameid: gameNumber() };
  }

  private setShortcut(isThere: boolean): void {
    // The flag is set before the change is told, so that whoever reacts reads the new value.
    this.hasShortcut = isThere;
    tellSceneChange();
  }

  override add2Desktop(): void {
    this.runtime.addShortcut?.({ success: () => this.setShortcut(true), fail: complain('暂不支持添加桌面') });
  }

  override addCommonUse(done: (added: boolean) => void): void {
    const success = () => {
      this.commonAdded = true;
      done(true);
    };
    this.runtime.addCommonUse?.({ success, fail: () => done(false) });
  }

  override get supportAd(): boolean {
    // With `adOpenDay` 3, videos are offered from the server's third day on. Without the setting
    // the limit is 0, which day 0, used while there is no game, already meets.
    return this.video.isReady && Number(LaunchConfig.args.adOpenDay ?? 0) <= (PfApi.game?.openSrvDay() ?? 0);
  }

  override showAd(position: AdPos, _rewardName: string, watched: () => void): void {
    this.video.show(position, watched);
  }

  override getSubsidyInfo(done: (text: string) => void): void {
    const { serverid, servername, roleid, rolename } = roleFacts();
    const data = { serverid: String(serverid), servername, roleid: String(roleid), rolename };
    // The caller gets the answer as JSON text, and an empty text means failure.
    this.sdk.kssubsidy?.({ data, success: (answer) => done(JSON.stringify(answer)), fail: () => done('') });
  }

  protected override report(type: number, role?: Reported): void {
    // A logout is not passed on to the inherited report.
    if (type !== Report.LOGOUT) super.report(type, role);
    if (type === Report.ENTERED || type === Report.LEVEL) this.video.updateSoon();
  }
}
