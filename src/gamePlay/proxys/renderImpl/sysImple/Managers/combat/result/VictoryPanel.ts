import { type List, pointer, type Sprite, type View } from '#engine';
import type { Item } from '#gamePlay/proxys/logicImpl/Item';
import { QualityType } from '#gamePlay/proxys/logicImpl/QualityType';
import { QueryTools } from '#gamePlay/proxys/logicImpl/QueryTools';
import { SysRef } from '../../../SysRef.ts';
import type { ItemGetBox } from '../../item/ItemGetBox.ts';
import { EventSoundRes } from '../../sound/EventSoundRes.ts';
import { OutcomeEff } from '../CombatConst.ts';
import { ResultPanel } from './ResultPanel.ts';
import { Unveiling } from './Unveiling.ts';

const COLUMNS = 4;
const CELL_WIDTH = 124;
const HEIGHT = { oneRow: 167, more: 295 };

/** A victory: first its title, then what it brought, one thing after the other. */
export abstract class VictoryPanel<Kind extends View & { btnStatistics: Sprite }> extends ResultPanel<Kind> {
  private loot: readonly Item[] = [];
  private unveiling!: Unveiling;

  /** Where the effect plays, what fades in, and the list of `ItemGetBox`es in that. */
  protected abstract get parts(): { boxEff: Sprite; boxInfo: Sprite; list: List };

  /** The content has come: starts the countdown. */
  protected abstract setTimer(): void;

  protected setLoot(items: readonly Item[]): void {
    this.loot = items.map((item) => ({ ...item }));
    for (const item of this.loot) QueryTools.readItemTemplate(item);
  }

  override initPanel(): void {
    super.initPanel();
    const { boxInfo, list } = this.parts;
    this.unveiling = new Unveiling(boxInfo, list, () => this.setTimer());
    list.renderHandler = (cell, index) => {
      (cell as ItemGetBox).labName.color = QualityType.getColor(this.loot[index]!.baseInfo!.quality);
    };
  }

  override afterOpen(): void {
    const { boxEff, list } = this.parts;
    const columns = Math.max(1, Math.min(COLUMNS, this.loot.length));
    SysRef.soundCtrl.playEffectSound(EventSoundRes.SUCCESS);
    this.playEffect(boxEff, OutcomeEff.WON);
    this.unveiling.begin(this.loot);
    list.repeatX = columns;
    list.width = columns * CELL_WIDTH + (columns - 1) * list.spaceX;
    list.height = this.loot.length > COLUMNS ? HEIGHT.more : HEIGHT.oneRow;
  }

  override afterClose(): void {
    this.unveiling.stop();
    super.afterClose();
  }

  override leaveMe(): void {
    if (this.unveiling.hurry()) return;
    // who taps on since he has skipped the battle doesn't end his climb by that
    if (!this.field?.tower?.climbsUnasked || pointer.means('heavy')) super.leaveMe();
  }
}
