import type { pbSyancVideoAD } from '#game/kyr/netconnection/command';
import { QuickListener } from '#game/kyr/render/sysTools/QuickListener';
import { PfApi } from '#pf/PfApi';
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

  override initManager(): void {
    RenderProxy.getInstance().subscribe(AdvCmd.UPDATE_INFO);
    // before the managers, of which those that offer a video come first
    QuickListener.getMe().registerNotice(AdvCmd.UPDATE_INFO, false, this.count, this);
  }

  private count({ infos }: pbSyancVideoAD): void {
    this.used = new Map(infos.map(({ ntype, ndailyUsed }) => [ntype, ndailyUsed]));
  }

  /** How many are left today. */
  getLeftChance(type: number): number {
    if (!PfApi.getMe().supportAd) return 0;
    const chances = AdvertTpl.get(type)?.chance ?? 0;
    return Math.max(0, chances - (this.used.get(type) ?? 0));
  }

  /** A video was watched to its end. */
  submitAd(ntype: number): void {
    this.sendRpcNotice(AdvCmd.REQ_COMPLETE_AD, { ntype });
  }
}
