/*
 * Lets the player pick one of four difficulties and confirm it. `isOpenFor` decides about locks
 * for opening, tapping and drawing alike, from the counts in the manager's `info`. A tap only
 * changes `chosen` and redraws; nothing is sent until the confirm button hands `chosen` to the
 * manager.
 */
import { Filter, type Image } from '#engine';
import { yuanzheng9UI } from '#ui/yuanzheng9UI';
import { SysRef } from '../../SysRef.ts';
import { FunID } from '../funcOpen/FunID.ts';
import { ManagerBase } from '../ManagerBase.ts';
import { isDifficultyOpen } from './expdRules.ts';

const CHOSEN_SCALE = 1.05;

/** The choice of a difficulty. While only the first is open there is nothing to choose. */
export class HeroExpdLevPanel extends ManagerBase<yuanzheng9UI> {
  private chosen = 0;

  constructor() {
    super(yuanzheng9UI, {
      atlas: 'yuanzheng.json',
      funcId: FunID.HERO_EXPEDITION,
      friends: () => [SysRef.trainingManager],
    });
  }

  private get choices() {
    const { img0, img1, img2, img3 } = this.view;
    return [img0, img1, img2, img3];
  }

  private isOpenFor(difficulty: number): boolean {
    // Difficulties count from 1, and each depends on the one below: for 3, the entry at index 1
    // must reach the parameter at index 1 of `CHOICES`, and at least 1. Without `info` the list is
    // empty and only the first is open.
    return isDifficultyOpen(difficulty, SysRef.heroExpdManager.info?.modelchoosenumber ?? [], this.getGpV);
  }

  override beforeOpen(): boolean {
    if (SysRef.heroExpdField.openByCombating() || !super.beforeOpen()) return false;
    // If the second is locked, the first is chosen at once and false keeps this panel shut. This
    // comes after the other checks, so that nothing is chosen when the panel couldn't have opened
    // anyway.
    if (!this.isOpenFor(2)) SysRef.heroExpdManager.choose(1);
    return this.isOpenFor(2);
  }

  override initPanel(): void {
    SysRef.trainingManager.leadBack(this.view.btnClose);
    this.view.btnConfirm.on('tap', this, () => SysRef.heroExpdManager.choose(this.chosen));
    for (const [i, choice] of this.choices.entries()) {
      choice.on('tap', this, () => {
        // A tap on a locked difficulty leaves the earlier choice as it was.
        if (this.isOpenFor(i + 1)) this.chosen = i + 1;
        this.redraw();
      });
    }
  }

  override draw(): void {
    for (const [i, choice] of this.choices.entries()) {
      const picture = choice.getChild<Image>('imgBg')!;
      const isLocked = !this.isOpenFor(i + 1);
      picture.scale = this.chosen === i + 1 ? CHOSEN_SCALE : 1;
      picture.filters = isLocked ? [new Filter().saturation(-40).brightness(-15)] : null;
      choice.getChild('lock')!.visible = isLocked;
      choice.getChild('imgSelect')!.visible = this.chosen === i + 1;
    }
    // 0 means that nothing is chosen yet, and must not be sent as a difficulty.
    this.view.btnConfirm.disabled = !this.chosen;
  }
}
