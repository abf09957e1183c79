/*
 * Shows one level of a track, normally its first, with what buying gives at once and what it
 * promises. The level is a snapshot, so each message about the tracks rebuilds it from the
 * manager's state or closes the dialog.
 */
import { zhanling1UI } from '#ui/zhanling1UI';
import { SysRef } from '../../SysRef.ts';
import { TipsBase } from '../Others/TipsBase.ts';
import { EconomySrv } from '../recharge/EconomySrv.ts';
import { RechargeCoinIcon } from '../recharge/RechargeCoinIcon.ts';
import { RewardCmd } from './RewardCmd.ts';
import { levelsOf, type TrackLevel } from './trackRules.ts';

/** Sells the paid part of a track. It follows the track by itself, whichever panel has opened it. */
export class RewardBuy extends TipsBase<zhanling1UI, TrackLevel> {
  constructor() {
    super(zhanling1UI, { forToday: true });
  }

  override initManager(): void {
    this.listen(RewardCmd.MSG_INFO, this.follow);
  }

  /** Takes the first level of the track. */
  showMe(first?: TrackLevel): void {
    // A track without a state has no first level, and then nothing opens.
    if (first) this.open(first);
  }

  private follow(): void {
    if (!this.isOpenOrComing) return;
    // The score is carried over from the old snapshot, because an event's track counts days, which
    // the manager can't read from a currency. The dialog closes once the track has no state or no
    // current levels.
    const state = SysRef.rewardManager.stateOf(this._info.tpl.type);
    const [first] = state ? levelsOf(state, this._info.score) : [];
    if (first) this.renew(first);
    else this.closeMe();
  }

  override initPanel(): void {
    this.view.btnBuy.on('tap', this, () => EconomySrv.rechargeGoods(this._info.tpl.rechargeid));
  }

  override renderInfo(): void {
    const { boxAtOnce, listRwd, listAllRwd, btnBuy } = this.view;
    const { tpl, pay } = this._info;
    boxAtOnce.visible = tpl.actRwd.length > 0;
    listRwd.array = tpl.actRwd;
    listAllRwd.array = tpl.showRwd;
    btnBuy.disabled = pay;
    const price = RechargeCoinIcon.of(btnBuy);
    price.hasGet = pay;
    price.giftID = tpl.rechargeid;
  }
}
