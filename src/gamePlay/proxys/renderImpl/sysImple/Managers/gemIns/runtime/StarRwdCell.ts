/*
 * Shows one star reward with its progress and items, and hands a tap on its button to whatever
 * handler the owning list has set.
 */
import { gild } from '#game/kyr/render/sysTools/gild';
import { StarRwdCellUI } from '#ui/cells/StarRwdCellUI';
import type { StarReward } from '../Progress.ts';

/** What so many stars of a chapter bring. */
export class StarRwdCell extends StarRwdCellUI<StarReward> {
  override onAwake(): void {
    this.btn.on('tap', this, () => this.pressed?.(this.dataSource!));
  }

  /**
   * Set from outside; until then a tap does nothing.
   */
  pressed?: (reward: StarReward) => void;

  protected override showData({ tpl, total, reachable, claimed }: StarReward): void {
    this.labName.text = `达成${tpl.star}个星级条件 (${total}/${tpl.star})`;
    this.rwd.array = tpl.rwd;
    this.finish.visible = claimed;
    // A claimed reward loses its button, so it can't be asked for twice.
    this.btn.visible = !claimed;
    this.btn.label = reachable ? '领取' : '前往';
    gild(this.btn, reachable);
  }
}
