/*
 * Shows one fighter's card and a row for each group of his statuses, or a note if there are none.
 */
import type { Cret } from '#gamePlay/proxys/logicImpl/Cret';
import { shengxiaozhuangtaiUI } from '#ui/shengxiaozhuangtaiUI';
import { TipsBase } from '../Others/TipsBase.ts';
import type { BuffInfoCell } from './BuffInfoCell.ts';
import { cardOfUnit } from './cardOfUnit.ts';
import { bearerOf } from './statusBearer.ts';

/** All that lies on one fighter. */
export class CombatBuffPanel extends TipsBase<shengxiaozhuangtaiUI, { cret: Cret }> {
  private readonly rows: BuffInfoCell[] = [];

  constructor() {
    super(shengxiaozhuangtaiUI, { single: false, isGuideUI: true });
  }

  override renderInfo(): void {
    const { labCardName, boxCard, listBuffs, vBox, nPanel, labNone } = this.view;
    // The card comes from the `cret` that `bearerOf` gives back, not from the one handed in.
    const { cret, groups } = bearerOf(this._info.cret);
    const card = cardOfUnit(cret.insData!);
    labCardName.text = card.Name;
    boxCard.dataSource = card;
    labNone.visible = !groups.length;
    // Rows are kept for reuse: after five groups, a fighter with two gets the first two back, and
    // the other three stay detached.
    for (const row of this.rows) row.removeSelf();
    for (const [i, group] of groups.entries()) {
      this.rows[i] ??= listBuffs.createCell() as BuffInfoCell;
      vBox.addChild(this.rows[i]).dataSource = group;
    }
    nPanel.vertical.value = 0;
  }
}
