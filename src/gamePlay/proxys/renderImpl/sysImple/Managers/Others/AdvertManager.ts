import { pointer } from '#engine';
import type { pbSyancVideoAD } from '#game/kyr/netconnection/command';
import { QuickListener } from '#game/kyr/render/sysTools/QuickListener';
import type { AdPos } from '#pf/AdPos';
import { PfApi } from '#pf/PfApi';
import { goOnFrom, tappedPath } from '../../HeldButtons.ts';
import { RenderProxy } from '../../RenderProxy.ts';
import { ManagerBase } from '../ManagerBase.ts';
import { AdvCmd } from './AdvCmd.ts';
import { AdvertTpl } from './AdvertTpl.ts';

/**
 * Counts the chances that players get by watching a video. Whoever offers one shows its button while there are any, and
 * hears `UPDATE_INFO` when their number has changed.
 */
export class AdvertManager extends ManagerBase {
  private used = new Map<number, number>();
  /** The video that was watched last, until the server has counted it beside those `before` it. */
  private watched?: { ntype: number; before: number };

  override initManager(): void {
    RenderProxy.getInstance().subscribe(AdvCmd.UPDATE_INFO);
    // before the managers, of which those that offer a video come first
    QuickListener.getMe().registerNotice(AdvCmd.UPDATE_INFO, false, this.count, this);
  }

  private count({ infos }: pbSyancVideoAD): void {
    this.used = new Map(infos.map(({ ntype, ndailyUsed }) => [ntype, ndailyUsed]));
    const { watched } = this;
    this.watched = undefined;
    // many a host lets the line break meanwhile: the player is back, and the server knows nothing of it
    if (watched && this.usedOf(watched.ntype) <= watched.before) this.submitAd(watched.ntype);
  }

  private usedOf(type: number): number {
    return this.used.get(type) ?? 0;
  }

  /** How many are left today. */
  getLeftChance(type: number): number {
    if (!PfApi.getMe().supportAd) return 0;
    const chances = AdvertTpl.get(type)?.chance ?? 0;
    return Math.max(0, chances - this.usedOf(type));
  }

  /**
   * Shows a video for one of the chances. While the last one is yet to be counted there may be none left, or nothing that it
   * could double. `ended` hears that he has seen all of it.
   */
  watch(ntype: number, position: AdPos, reward: string, ended?: () => void): void {
    if (this.isOnItsWay(AdvCmd.REQ_COMPLETE_AD, { ntype })) return;
    const path = tappedPath();
    this.show(position, reward, () =>
      goOnFrom(path, () => {
        ended?.();
        this.submitAd(ntype);
      }),
    );
  }

  /** Has the host show a video. It may take a moment to come: who taps on until then doesn't ask for a second one. */
  show(position: AdPos, reward: string, watched: () => void): void {
    let isAwaited = true;
    pointer.expect(() => isAwaited);
    PfApi.getMe().showAd(position, reward, () => {
      isAwaited = false;
      watched();
    });
  }

  /** A video was watched to its end. */
  submitAd(ntype: number): void {
    this.watched = { ntype, before: this.usedOf(ntype) };
    this.request(AdvCmd.REQ_COMPLETE_AD, { ntype }, AdvCmd.UPDATE_INFO);
  }
}
