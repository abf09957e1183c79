import { clock, type List, pointer, type Sprite, tween, type View } from '#engine';
import type { Item } from '#gamePlay/proxys/logicImpl/Item';
import { QualityType } from '#gamePlay/proxys/logicImpl/QualityType';
import { QueryTools } from '#gamePlay/proxys/logicImpl/QueryTools';
import { SysRef } from '../../../SysRef.ts';
import type { ItemGetBox, Obtained } from '../../item/ItemGetBox.ts';
import { OneByOne } from '../../item/OneByOne.ts';
import { EventSoundRes } from '../../sound/EventSoundRes.ts';
import { OutcomeEff } from '../CombatConst.ts';
import { ResultPanel } from './ResultPanel.ts';

/** In ms: the title alone, and the fading in of the rest. */
const TIME = { title: 500, fade: 300 };
const COLUMNS = 4;
const CELL_WIDTH = 124;
const HEIGHT = { oneRow: 167, more: 295 };

/** A victory: first its title, then what it brought, one thing after the other. */
export abstract class VictoryPanel<Kind extends View & { btnStatistics: Sprite }> extends ResultPanel<Kind> {
  private loot: readonly Obtained[] = [];
  private coming!: OneByOne<Obtained>;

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
    this.coming = new OneByOne(this.parts.list);
    this.parts.list.renderHandler = (cell, index) => {
      (cell as ItemGetBox).labName.color = QualityType.getColor(this.loot[index]!.baseInfo!.quality);
    };
  }

  override afterOpen(): void {
    const { boxEff, boxInfo, list } = this.parts;
    const columns = Math.max(1, Math.min(COLUMNS, this.loot.length));
    SysRef.soundCtrl?.playEffectSound(EventSoundRes.SUCCESS);
    this.playEffect(boxEff, OutcomeEff.WON);
    // nobody means what he doesn't see yet
    Object.assign(boxInfo, { alpha: 0, mouseEnabled: false });
    list.array = [];
    list.repeatX = columns;
    list.width = columns * CELL_WIDTH + (columns - 1) * list.spaceX;
    list.height = this.loot.length > COLUMNS ? HEIGHT.more : HEIGHT.oneRow;
    this.refreshCloseTip();
    this.coming.stop();
    clock.once(TIME.title, this, this.showContent);
    // what the same battle has brought up stays on top
    for (const popup of [SysRef.levChange, SysRef.hitRwdManager]) if (popup.isOpen) popup.openMe();
  }

  override afterClose(): void {
    clock.cancel(this, this.showContent);
    this.coming.stop();
    super.afterClose();
  }

  /** Who can't wait sees all that he has won at once, and leaves by his next tap. */
  override leaveMe(): void {
    const isTapped = pointer.tapped !== undefined;
    if (isTapped && this.parts.boxInfo.mouseEnabled === false) this.showContent();
    else if (!isTapped || !this.coming.hurry()) super.leaveMe();
  }

  private showContent(): void {
    const { boxInfo } = this.parts;
    clock.cancel(this, this.showContent);
    boxInfo.mouseEnabled = undefined;
    boxInfo.renew();
    tween(boxInfo, { alpha: 1 }, TIME.fade, { replace: true });
    this.coming.begin(this.loot);
    this.setTimer();
  }
}
