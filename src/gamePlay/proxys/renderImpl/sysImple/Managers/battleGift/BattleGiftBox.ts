/*
 * Draws a chest by the state of its goal, and hands itself to the `onTap` of its data when tapped.
 * The data is read at the tap, so a chest given another goal calls the handler of that one.
 */
import type { Touch } from '#engine';
import { getFullResUrl } from '#game/resource/loader/ResType';
import { BattleGiftBoxUI } from '#ui/cells/BattleGiftBoxUI';
import type { Goal } from '../activity/activityRules.ts';

/** The chest for so many rounds. */
export class BattleGiftBox extends BattleGiftBoxUI<Goal & { onTap(chest: BattleGiftBox): void }> {
  override onAwake(): void {
    this.on('tap', this, (touch: Touch) => {
      touch.stop();
      this.dataSource!.onTap(this);
    });
  }

  protected override showData({ tpl, canGet, hasGet }: Goal): void {
    this.labCnt.text = tpl.key1;
    this.imgTipRwd.visible = canGet;
    this.imgBox.skin = getFullResUrl('uiACBase', hasGet ? 'img_box1.png' : 'img_box.png');
  }
}
