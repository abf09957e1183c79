/*
 * Connects the game to a host where rewarded videos come from the runtime, and sharing and the
 * desktop icon from the SDK. What the SDK supports is asked after login, and the answers switch on
 * `canAddDesk` and `canShare`, which later calls check. Reports drive two extras: a new role sends
 * its source, and entering the game publishes the role's power at most once a day.
 */
import { deviceDate, localStore } from '#engine';
import { device } from '#game/kyr/bootstrap/device';
import { LaunchConfig } from '#game/kyr/bootstrap/LaunchConfig';
import { LoginInfo } from '#game/kyr/login/LoginInfo';
import { TimerServer } from '#game/kyr/render/sysTools/TimerServer';
import { getAbResUrl } from '#game/resource/loader/loadRes';
import { AD_NAMES, AdPos } from '../AdPos.ts';
import { PfApi } from '../PfApi.ts';
import type { Reported } from '../PublisherPf.ts';
import { Report, roleFacts } from '../PublisherPf.ts';
import { MiniGamePf, needOnPage } from './MiniGamePf.ts';
import type { VideoAd } from './MiniRuntime.ts';
import { updateByHost } from './updates.ts';

/** The scene of a start by the shortcut on the desktop. */
const FROM_DESKTOP = 1023;

/** QQ, which plays its videos itself, and shows friends each other's power. */
export class PfApiQQ extends MiniGamePf {
  protected override readonly sdk = needOnPage(LaunchConfig.page.miniSDK);
  /** By their units: the host keeps one for each, with all listeners that it was ever given. */
  private readonly videos = new Map<string, VideoAd | undefined>();
  /**
   * The reward of the video shown last. There is one for all units, because a new `showAd`
   * replaces it.
   */
  private watched?: () => void;

  constructor() {
    super();
    this.followScene();
  }

  override get deskAdded(): boolean {
    // There is no query for the icon here: it counts as added when the game was started from it.
    return this.scene === FROM_DESKTOP;
  }

  protected override startOptions(): object {
    return { isProduction: !LaunchConfig.isAudit, gameid: LoginInfo.appID };
  }

  protected override ifSupported(name: string, success: () => void, fail?: () => void): void {
    this.sdk.isSupport({ name, success, fail });
  }

  protected override loggedIn(): void {
    this.ifSupported('addDesktopIcon', () => {
      this.canAddDesk = true;
    });
    this.ifSupported('setShare', () => {
      this.canShare = true;
    });
    // Payment is closed only if both hold, an iOS device and `hidePay`; either alone leaves it
    // open.
    this.setPayOpen(!(device.ios && LaunchConfig.isSet('hidePay')));
  }

  override checkUpdateGame(): Promise<void> {
    return updateByHost(this.runtime, () => super.checkUpdateGame());
  }

  override getAdID(position: AdPos): string {
    return position === AdPos.STAGE_RWD ? 'unit-stage-reward' : `unit-${AD_NAMES[position]}`;
  }

  override showAd(position: AdPos, _rewardName: string, watched: () => void): void {
    const adUnitId = this.getAdID(position);
    // The listener is added once for each unit. Adding it at each show would pile up listeners on
    // the same video. An undefined video is stored too, so a host without videos is not asked
    // again for that unit.
    if (!this.videos.has(adUnitId)) {
      const video = this.runtime.createRewardedVideoAd?.({ adUnitId });
      video?.onClose(({ isEnded }) => this.closed(isEnded));
      this.videos.set(adUnitId, video);
    }
    // Set before `show`, so that the reward is in place whenever the close is told.
    this.watched = watched;
    this.videos.get(adUnitId)?.show();
  }

  private closed(isEnded: boolean): void {
    const { watched } = this;
    // Cleared before the reward is given, so a second close finds nothing to pay. A video that was
    // broken off loses its reward as well.
    this.watched = undefined;
    if (isEnded) watched?.();
  }

  override get gameIcon(): string {
    // The random query makes a new address at each read, so a cached picture is not reused.
    return `${getAbResUrl('icon', 'bg_share.jpg')}?v=${Math.random()}`;
  }

  override initShareConfig(title: string): void {
    if (this.canShare) this.setShareMenu(title, this.gameIcon);
  }

  override shareGame(title: string, _content: string, shared: () => void): void {
    this.shareByHost(title, this.gameIcon, shared);
  }

  override add2Desktop(): void {
    if (this.canAddDesk)
      PfApi.game?.confirm('添加成功后从桌面图标进入游戏即可领取奖励', () => this.sdk.addDesktopIcon?.({}));
  }

  override copyStr(text: string): void {
    this.copyByHost(text);
  }

  protected override reportOf(type: number, role?: Reported): Record<string, unknown> {
    // Takes the account and the role's birth time out of the inherited record; the underscored
    // names exist just to leave them out.
    const { openid: _account, rolecreatetime: _born, ...rest } = super.reportOf(type, role);
    return rest;
  }

  protected override report(type: number, role?: Reported): void {
    super.report(type, role);
    if (type === Report.CREATED) this.sendSource(role!.name);
    if (type === Report.ENTERED) this.showFriendsOnceADay();
  }

  private showFriendsOnceADay(): void {
    // The key joins the date with the player's id, so another day or another player on the same
    // device counts afresh.
    const key = `${TimerServer.formatByMiniSec('[yy]_[momo]_[dd]', deviceDate())}_${LoginInfo.qidWithOS}`;
    if (localStore.get(key)) return;
    this.runtime.setUserCloudStorage?.({ KVDataList: [{ combatValuex: String(roleFacts().fightvalue) }] });
    // Marked after the call to the host, so if that call throws, the next entry tries again.
    localStore.set(key, '1');
  }
}
