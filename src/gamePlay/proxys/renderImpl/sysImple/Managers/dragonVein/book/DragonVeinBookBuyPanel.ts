/*
 * Offers the paid part of the war book for purchase and shows the rewards it brings. The rewards,
 * the recharge id and the paid state come from the first level of the track, which speaks for the
 * whole book. The buy button starts the recharge and closes the panel; a reward message redraws it
 * with the current state.
 */
import { StrTools } from '#game/kyr/render/sysTools/StrTools';
import { longmai7UI } from '#ui/longmai7UI';
import { SysRef } from '../../../SysRef.ts';
import { ManagerBase } from '../../ManagerBase.ts';
import { EconomySrv } from '../../recharge/EconomySrv.ts';
import { RechargeCoinIcon } from '../../recharge/RechargeCoinIcon.ts';
import { RewardCmd } from '../../reward/RewardCmd.ts';
import { RewardType } from '../../reward/RewardType.ts';
import { ResetCountdown } from '../../reward/trackView.ts';
import { ATLAS } from '../mineView.ts';
import { BOOK_TEXTS } from './DragonVeinBookTips.ts';

const firstLevel = () => SysRef.rewardManager.levelsOf(RewardType.DRAGON_VEIN)[0];

/** Sells the paid part of the war book. */
export class DragonVeinBookBuyPanel extends ManagerBase<longmai7UI> {
  private countdown!: ResetCountdown;

  constructor() {
    super(longmai7UI, { atlas: ATLAS, free: true });
  }

  override initManager(): void {
    // When the track has lost its levels the panel closes instead of redrawing, because draw would
    // fail on the missing first level.
    this.listen(RewardCmd.MSG_INFO, () => (firstLevel() ? this.redraw() : this.closeMe()));
  }

  openPanel(): void {
    this.openMe();
  }

  override beforeOpen(): boolean {
    // Without a first level the panel must not open, since draw and the buy button read it without
    // a check.
    return firstLevel() !== undefined;
  }

  override initPanel(): void {
    const { view } = this;
    this.countdown = new ResetCountdown(view.labTimeStr, view.labTime);
    view.desc1.html = StrTools.formatHTMLById(BOOK_TEXTS[0]);
    view.desc2.html = StrTools.formatHTMLById(BOOK_TEXTS[1]);
    view.btnBuy.on('tap', this, () => {
      EconomySrv.rechargeGoods(firstLevel()!.tpl.rechargeid);
      this.closeMe();
    });
  }

  override draw(): void {
    const { listRwd, listAllRwd, btnBuy } = this.view;
    const { tpl, pay } = firstLevel()!;
    listRwd.array = tpl.actRwd;
    listAllRwd.array = tpl.showRwd;
    btnBuy.disabled = pay;
    Object.assign(RechargeCoinIcon.of(btnBuy), { hasGet: pay, giftID: tpl.rechargeid });
    this.countdown.show(SysRef.rewardManager.stateOf(tpl.type));
  }
}
