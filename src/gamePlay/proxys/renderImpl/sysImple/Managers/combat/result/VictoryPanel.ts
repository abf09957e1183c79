import { clock, type List, type Sprite, tween, type View } from '#engine';
import type { Item } from '#gamePlay/proxys/logicImpl/Item';
import { QualityType } from '#gamePlay/proxys/logicImpl/QualityType';
import { QueryTools } from '#gamePlay/proxys/logicImpl/QueryTools';
import { SysRef } from '../../../SysRef.ts';
import type { ItemGetBox, Obtained } from '../../item/ItemGetBox.ts';
import { returnToFirst } from '../../item/returnToFirst.ts';
import { EventSoundRes } from '../../sound/EventSoundRes.ts';
import { ResultPanel } from './ResultPanel.ts';

const RAYS = 1028;
/** In ms: the title alone, the fading in of the rest, and from one item to the next. */
const TIME = { title: 500, fade: 300, item: 100 };
const COLUMNS = 4;
const CELL_WIDTH = 124;
const HEIGHT = { oneRow: 167, more: 295 };

/** A victory: first its title, then what it brought, one thing after the other. */
export abstract class VictoryPanel<Kind extends View & { btnStatistics: Sprite }> extends ResultPanel<Kind> {
  private loot: readonly Obtained[] = [];

  /** Where the effect plays, what fades in, and the list of `ItemGetBox`es in that. */
  protected abstract get parts(): { boxEff: Sprite; boxInfo: Sprite; list: List };

  /** The content has come: starts the countdown. */
  protected abstract setTimer(): void;

  protected setLoot(items: readonly Item[]): void {
    this.loot = items.map((item) => ({ ...item, aniPlay: true }));
    for (const item of this.loot) QueryTools.readItemTemplate(item);
  }

  override initPanel(): void {
    super.initPanel();
    this.parts.list.renderHandler = (cell, index) => {
      (cell as ItemGetBox).labName.color = QualityType.getColor(this.loot[index]!.baseInfo!.quality);
    };
  }

  override afterOpen(): void {
    const { boxEff, boxInfo, list } = this.parts;
    const columns = Math.max(1, Math.min(COLUMNS, this.loot.length));
    SysRef.soundCtrl?.playEffectSound(EventSoundRes.SUCCESS);
    this.playEffect(boxEff, RAYS);
    boxInfo.alpha = 0;
    list.array = [];
    list.repeatX = columns;
    list.width = columns * CELL_WIDTH + (columns - 1) * list.spaceX;
    list.height = this.loot.length > COLUMNS ? HEIGHT.more : HEIGHT.oneRow;
    this.refreshCloseTip();
    clock.cancel(this, this.addItem);
    clock.once(TIME.title, this, this.showContent);
    // what the same battle has brought up stays on top
    for (const popup of [SysRef.levChange, SysRef.hitRwdManager]) if (popup.isOpen) popup.openMe();
  }

  override afterClose(): void {
    clock.cancel(this, this.showContent);
    clock.cancel(this, this.addItem);
    super.afterClose();
  }

  private showContent(): void {
    tween(this.parts.boxInfo, { alpha: 1 }, TIME.fade, { replace: true });
    clock.once(TIME.item, this, this.addItem);
    this.setTimer();
  }

  private addItem(): void {
    const { list } = this.parts;
    const shown = list.array.length + 1;
    list.array = this.loot.slice(0, shown);
    list.scrollBar.value = list.scrollBar.max;
    if (shown < this.loot.length) clock.once(TIME.item, this, this.addItem);
    else returnToFirst(list);
  }
}
