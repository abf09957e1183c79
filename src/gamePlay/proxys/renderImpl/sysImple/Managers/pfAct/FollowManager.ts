/*
 * Offers the follow reward through a city button, a red dot and a window, all judged by what the
 * host supports and whether the row is claimed. The inherited claim sends the request and closes
 * the window. New claims from the server lead back to checkShow, which settles button and dot
 * again.
 */
import { LaunchConfig } from '#game/kyr/bootstrap/LaunchConfig';
import { SendMsgTools } from '#game/kyr/render/sysTools/SendMsgTools';
import { getFullResUrl } from '#game/resource/loader/ResType';
import { PfApi } from '#pf/PfApi';
import { wechat2UI } from '#ui/wechat2UI';
import { RDBinder } from '../redDot/RDBinder.ts';
import { RDType } from '../redDot/RDType.ts';
import { FavourPanel } from './FavourPanel.ts';
import { PfButton, PfRow } from './PfActCmd.ts';

/** The reward for following the game's account on the host. */
export class FollowManager extends FavourPanel<wechat2UI> {
  constructor() {
    super(wechat2UI, PfRow.FOLLOW, PfButton.FOLLOW);
  }

  /**
   * A host without followDisAfterRwd keeps the button even after the claim; with it, the button
   * goes once the reward is claimed.
   */
  protected override get isOffered(): boolean {
    const { canFollow, followDisAfterRwd } = PfApi.getMe();
    return canFollow && !(followDisAfterRwd && this.isClaimed);
  }

  override checkShow(): void {
    super.checkShow();
    // Stricter than the button: the dot goes with the claim even where the button stays.
    RDBinder.sendTip(this, RDType.FOLLOW, this.isOffered && !this.isClaimed);
  }

  override initPanel(): void {
    const { view } = this;
    const { followDisAfterRwd: canTell } = PfApi.getMe();
    const code = LaunchConfig.text('followCode');
    view.listRwd.array = view.listRwd1.array = this.row.rwd;
    view.btnClose.visible = view.listRwd.visible = !LaunchConfig.isSet('hideFollowClose');
    if (code) view.imgBg.skin = getFullResUrl('uiCommon', code);
    view.boxCanCheck.visible = canTell;
    view.boxNoCheck.visible = !canTell;
    view.btnClose1.on('tap', this, () => this.closeMe());
    view.btnGetRwd.on('tap', this, this.claim);
    view.btnGetRwd1.on('tap', this, this.followAndClaim);
  }

  private followAndClaim(): void {
    const host = PfApi.getMe();
    const claim = (follows: boolean) => (follows ? this.claim() : SendMsgTools.message('还没有关注，关注后就能领取'));
    // Somebody who follows already claims at once. Otherwise the host is asked to follow, and its
    // answer decides between the claim and a hint.
    host.queryFollowState((follows) => (follows ? this.claim() : host.follow(claim)));
  }
}
