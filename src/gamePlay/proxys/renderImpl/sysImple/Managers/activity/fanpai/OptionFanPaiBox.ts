/*
 * Draws one round of the choice window: a heading with its number, a lock while the round is still
 * to come, and its prizes, whose taps `OptionFanPaiBoxGrid` handles.
 */
import { StrTools } from '#game/kyr/render/sysTools/StrTools';
import { OptionFanPaiBoxUI } from '#ui/cells/OptionFanPaiBoxUI';
import type { PrizeOption } from './OptionFanPaiBoxGrid.ts';

interface Round {
  loop: number;
  isLocked: boolean;
  options: readonly PrizeOption[];
}

/** The big prizes that a round unlocks. */
export class OptionFanPaiBox extends OptionFanPaiBoxUI<Round> {
  protected override showData({ loop, isLocked, options }: Round): void {
    this.labLoop.text = `【第${StrTools.uint2Chinese(loop)}轮${isLocked ? '解锁' : ''}】`;
    this.imglock.visible = isLocked;
    this.listItem.array = options;
  }
}
