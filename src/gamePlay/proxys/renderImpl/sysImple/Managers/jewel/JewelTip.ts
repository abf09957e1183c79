/*
 * Shows a hero's treasure with its attributes and skill texts, and leads to the windows that raise
 * or reset it. The buttons pass on the card or index of this window, and those windows send the
 * requests. What may be pressed or marked follows from the level, the star and the lock, all
 * worked out again at each redraw.
 */
import { StrTools } from '#game/kyr/render/sysTools/StrTools';
import { AttrType } from '#gamePlay/proxys/logicImpl/AttrType';
import { zhuanshu1UI } from '#ui/zhuanshu1UI';
import type { Card } from '../card/cardBase/Card.ts';
import { IntroPanel } from '../Others/IntroPanel.ts';
import { stackCells } from '../Others/stackCells.ts';
import { CoinType } from '../shop/CoinType.ts';
import { JewelAttrTips } from './JewelAttrTips.ts';
import { JewelPanel } from './JewelPanel.ts';
import { JewelResetTip } from './JewelResetTip.ts';
import { JewelStarTip } from './JewelStarTip.ts';
import { JewelUpTip } from './JewelUpTip.ts';
import { canLevelUp, canStarUp, type Jewel, jewelOf, skillTextsOf, starAttrsOf, unlockStar } from './jewelRules.ts';
import { JewelSkillDescBox } from './runtime/JewelSkillDescBox.ts';

const Text = { OPENS_AT: 367, HELP: 570 } as const;

/** A hero's treasure: what it gives, and the ways to raise it. */
export class JewelTip extends JewelPanel<zhuanshu1UI> {
  constructor() {
    super(zhuanshu1UI, { single: false });
  }

  /** Without buttons for a hero that is only looked at. */
  openTips(card: Card, showBtn = true): void {
    this.open(card, showBtn);
  }

  override initPanel(): void {
    const { view } = this;
    view.btnHelp.on('tap', this, () => IntroPanel.getMe().showIntro(Text.HELP));
    // Looked up at the tap, so the index belongs to the card shown now, not to the one at set-up.
    view.btnAll.on('tap', this, () => JewelAttrTips.getMe().open(jewelOf(this._info.hero)!.index));
    view.btnUp.on('tap', this, () => JewelUpTip.getMe().open(this._info));
    view.btnStar.on('tap', this, () => JewelStarTip.getMe().open(this._info));
    view.btnReset.on('tap', this, () => {
      JewelResetTip.getMe().open(this._info);
      // Only the reset closes this window; the other buttons leave it open.
      this.closeMe();
    });
  }

  protected drawJewel(jewel: Jewel, card: Card): void {
    const { view } = this;
    const { row, level, star, locked } = jewel;
    view.head.dataSource = { jewel, card };
    // Level and star give attributes separately; at star 0 the second list is empty.
    view.listAttr.array = AttrType.combineAttrs(row.attr, starAttrsOf(jewel));
    stackCells(view.boxEffect, JewelSkillDescBox, skillTextsOf(jewel));

    view.boxBtn.visible = this._canOper;
    // At level 0 and star 0 there is nothing to take back.
    view.btnReset.visible = level > 0 || star > 0;
    // The raising buttons and the lock notice exclude each other.
    view.btnUp.visible = view.btnStar.visible = !locked;
    view.boxLock.visible = locked;
    view.labLock.text = StrTools.toStr(Text.OPENS_AT, [unlockStar()]);
    // Both checks are false for a locked treasure, so no mark is left on while the buttons are
    // hidden.
    view.imgTipUp.visible = canLevelUp(jewel, CoinType.getItemNum);
    view.imgTipStar.visible = canStarUp(jewel, CoinType.getItemNum);
  }
}
