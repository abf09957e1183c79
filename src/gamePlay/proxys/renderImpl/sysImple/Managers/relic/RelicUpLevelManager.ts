/*
 * Compares a relic's level row with the one after it and asks for the upgrade at the cost in that
 * next row, which holds what it takes to reach it. Each draw also hands the current level row to
 * the rebirth window. Without a next row the page turns to its full-level look.
 */
import { AttrType } from '#gamePlay/proxys/logicImpl/AttrType';
import { shenqi2UI } from '#ui/shenqi2UI';
import { RelicCmd, RelicTab } from './RelicCmd.ts';
import { RelicPage } from './RelicPage.ts';
import { RelicRebornManager } from './RelicRebornManager.ts';
import { levelCost, nextLevelOf } from './relicRules.ts';
import { showCosts } from './shownRelics.ts';

/** A relic's next level, and the way to its rebirth. */
export class RelicUpLevelManager extends RelicPage<shenqi2UI> {
  constructor() {
    super(shenqi2UI, RelicTab.LEVEL, 'boxUpLevel');
  }

  override initPanel(): void {
    const { btnUpLevel, btnReborn } = this.view;
    btnUpLevel.on('tap', this, () => {
      const next = nextLevelOf(this.relic);
      // At the last level next is undefined, and so is the cost that raise gets.
      this.raise(RelicCmd.LEV, next && levelCost(next));
    });
    btnReborn.on('tap', this, () => RelicRebornManager.getMe().open(this.relic.levTpl));
  }

  override draw(): void {
    const { view, relic } = this;
    const { level, levelAttr, relicAtk } = relic.levTpl;
    const next = nextLevelOf(relic);
    view.labLevel.text = view.labMaxLevel.text = `${level}级`;
    view.labNextLevel.text = `${level + 1}级`;
    view.labAtk.text = relicAtk;
    // From the level rows alone, without the star's attack: 120 now and 150 next gives +30.
    view.labAtkAdd.text = next ? `+${next.relicAtk - relicAtk}` : '';
    view.listAttr.array = AttrType.makeUpgradeAttrArr(levelAttr, AttrType.arr2Dic(next?.levelAttr ?? []));
    view.boxNext.visible = view.btnUpLevel.visible = next !== undefined;
    view.labMaxLevel.visible = view.labFull.visible = !next;
    view.btnReborn.visible = level > 0;
    RelicRebornManager.getMe().renew(relic.levTpl);
    // The empty list at the last level hides both boxes.
    showCosts([view.boxCost1, view.boxCost2], next ? levelCost(next) : []);
    view.imgTip.visible = this.marks.level;
  }
}
