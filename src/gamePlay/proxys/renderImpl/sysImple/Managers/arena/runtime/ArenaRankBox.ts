/*
 * Draws one chest with its fight count, a mark while it is due and another picture once opened.
 * Taps are passed on through `onTap`.
 */
import { getFullResUrl } from '#game/resource/loader/ResType';
import { ArenaRankBoxUI } from '#ui/cells/ArenaRankBoxUI';
import type { ArenaChest } from '../arenaRules.ts';
import { isDue } from '../arenaRules.ts';

/** A chest of a season. Its `ChestStrip` answers taps. */
export class ArenaRankBox extends ArenaRankBoxUI<ArenaChest> {
  /**
   * Set by the strip as it renders its list; until then a tap does nothing.
   */
  onTap?: (box: ArenaRankBox) => void;

  override onAwake(): void {
    this.btnBox.on('tap', this, () => this.onTap?.(this));
  }

  protected override showData(chest: ArenaChest): void {
    this.labCnt.text = chest.tpl.cnt;
    this.imgTip.visible = isDue(chest);
    this.btnBox.skin = getFullResUrl('uiACBase', chest.hasGet ? 'img_box1.png' : 'img_box.png');
  }
}
