/*
 * Shows a chapter's reward as a chest, open or closed, which leads to the reward panel when
 * tapped. New data and coming into or leaving sight all end in the same method, which starts or
 * stops the hopping.
 */
import { clock } from '#engine';
import { YYTween } from '#game/kyr/render/sysTools/YYTween';
import { getFullResUrl } from '#game/resource/loader/ResType';
import { StarRwdBoxUI } from '#ui/cells/StarRwdBoxUI';
import { isWaiting, type StarReward } from '../Progress.ts';
import { StarRwdPanel } from '../StarRwdPanel.ts';

const SHAKE = { height: 10, ms: 2000 };

/** A chest for a chapter's stars. It hops while it waits to be opened. */
export class StarRwdBox extends StarRwdBoxUI<StarReward> {
  override onAwake(): void {
    this.on('tap', this, () => StarRwdPanel.getMe().openMe());
    this.on('display', this, this.beckon).on('undisplay', this, this.beckon);
  }

  protected override showData(reward: StarReward): void {
    this.cnt.text = reward.tpl.star;
    this.rwd.skin = getFullResUrl('uiACBase', reward.claimed ? 'img_box1.png' : 'img_box.png');
    this.tip.visible = isWaiting(reward);
    // Must come after the tip is set, since its visibility decides whether the chest hops.
    this.beckon();
  }

  private beckon(): void {
    // The old loop is cancelled first, so that repeated calls never leave two running.
    clock.cancel(this, this.hop);
    YYTween.stopShake(this.rwd);
    if (this.displayed && this.tip.visible) clock.loop(SHAKE.ms, this, this.hop);
  }

  private hop(): void {
    YYTween.shake(this.rwd, 0, -SHAKE.height, SHAKE.ms);
  }
}
