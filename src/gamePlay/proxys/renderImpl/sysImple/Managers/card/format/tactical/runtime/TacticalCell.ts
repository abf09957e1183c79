/*
 * Draws a tactic as a list cell, dimmed while it isn't owned, with a mark when a star or a level
 * can be had.
 */
import { TacticalCellUI } from '#ui/cells/TacticalCellUI';
import { getTxMarkRes } from '../../../rarities.ts';
import { TacticalTip } from '../TacticalTip.ts';
import { canLevelUp, canStarUp } from '../tacticCosts.ts';
import type { TacticEntry } from '../tacticRules.ts';

/** A tactic in a list; a tap opens its tip. */
export class TacticalCell extends TacticalCellUI<TacticEntry> {
  override onAwake(): void {
    this.on('tap', this, () => this.tapped(this.dataSource!));
  }

  protected override showData(entry: TacticEntry): void {
    const { info, tpl } = entry;
    // Quality 3 takes bg_pz1 and quality 1 takes bg_pz3; 0 is raised to 1 and shares the latter.
    this.imgBg.skin = `ui/zhandou/bg_pz${4 - Math.max(1, tpl.quality)}.png`;
    this.imgQuality.skin = getTxMarkRes(tpl.quality);
    this.board.dataSource = tpl;
    this.labName.text = tpl.name;
    this.labLevel.text = info ? `Lv.${info.lev}` : '';
    // An unowned tactic shows no stars, though its row is that of star 1.
    this.listStar.Star = info?.star ?? 0;
    // Quality 0 gets no mark.
    this.tip.visible = tpl.quality > 0 && (canStarUp(entry) || canLevelUp(entry));
    this.showLock(!info);
  }

  protected showLock(locked: boolean): void {
    this.imgLock.visible = locked;
    this.board.alpha = locked ? 0.4 : 1;
  }

  protected tapped(entry: TacticEntry): void {
    TacticalTip.getMe().open(entry);
  }
}
