/*
 * Shows one refinement entry, either open with its attribute and lock, or closed with the relic
 * level that it asks for. Taps are passed to SysRef.relicRefinement, and the lock box goes back to
 * the state in the entry until new data is drawn.
 */
import { StrTools } from '#game/kyr/render/sysTools/StrTools';
import { AttrType } from '#gamePlay/proxys/logicImpl/AttrType';
import { RelicRefinementCellUI } from '#ui/cells/RelicRefinementCellUI';
import { SysRef } from '../../../SysRef.ts';
import { isLocked, isPerfect, type RefinementSlot } from '../relicRules.ts';
import { RelicText, relicPicture } from '../shownRelics.ts';

interface ShownSlot extends RefinementSlot {
  isReady: boolean;
  canOpen: boolean;
}

export class RelicRefinementCell extends RelicRefinementCellUI<ShownSlot> {
  override onAwake(): void {
    this.btnOpen.on('tap', this, () => SysRef.relicRefinement.openSlot(this.dataSource!));
    // The box is visible only for an open entry, so nowInfo is there when it changes.
    this.checkLock.on('change', this, () => {
      const entry = this.dataSource!.nowInfo!;
      // the tick follows the server
      this.checkLock.selected = isLocked(entry);
      SysRef.relicRefinement.toggleLock(entry);
    });
  }

  protected override showData({ nowInfo, level, isAttack, isReady, canOpen }: ShownSlot): void {
    // Only the first attribute is shown; an entry without one gets the text with the required
    // level, closed or not.
    const attr = nowInfo?.attrs[0];
    this.imgBg.skin = relicPicture(isAttack ? 'img_gongjibg.png' : 'img_fangyuBG.png');
    this.btnOpen.visible = !nowInfo;
    this.btnOpen.gray = !isReady;
    this.imgTip.visible = canOpen;
    this.checkLock.visible = Boolean(nowInfo);
    this.showLock(Boolean(nowInfo && isLocked(nowInfo)));
    this.imgPerfect.visible = Boolean(nowInfo && isPerfect(nowInfo));
    this.labAttr.color = nowInfo ? '#f4f4f4' : '#bebebe';
    this.labAttr.text = attr
      ? `${AttrType.toName(attr.attrtype)}：+${AttrType.toStr(attr.attrtype, attr.attrvalue)}`
      : `${StrTools.toStr(RelicText.RELIC)}${level}${StrTools.toStr(RelicText.OPENS)}`;
  }

  /** A tap that was on its way as the answer came wasn't meant to take it back. */
  private showLock(locked: boolean): void {
    // A redraw with an unchanged lock skips the renewal, so it leaves a tap under way alone.
    if (this.checkLock.selected !== locked) this.checkLock.renew();
    this.checkLock.selected = locked;
  }
}
