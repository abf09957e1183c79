/*
 * Shows how many levels beyond the limit the player's heroes allow, and which heroes count for it.
 * The count is worked out from the bag at each call, so nothing is stored; `checkLimitLev` also
 * serves other panels as the cap.
 */
import { StrTools } from '#game/kyr/render/sysTools/StrTools';
import { jiexiantupoguizeUI } from '#ui/jiexiantupoguizeUI';
import { bagCards } from '../card/bagQueries.ts';
import type { Card } from '../card/cardBase/Card.ts';
import { ManagerBase } from '../ManagerBase.ts';
import { CrystalParam, limitRaisers } from './crystalRules.ts';

const RULE_TEXT = 1797;

/** How far beyond the limit the crystal can go, and whom that is owed to. */
export class LCLimitLevDetailPanel extends ManagerBase<jiexiantupoguizeUI> {
  constructor() {
    super(jiexiantupoguizeUI, { free: true });
  }

  private get raisers(): Card[] {
    return limitRaisers(bagCards(), ({ Sign, Star }) => ({ sign: Sign, star: Star }), this.getGpV);
  }

  /**
   * Each counted hero adds the same number of levels: with 3 heroes and 5 levels each, the cap is
   * 15. It is a number of extra levels, not a final level.
   */
  checkLimitLev(): number {
    return this.raisers.length * this.getGpV(CrystalParam.LIMIT_LEVELS_EACH);
  }

  override draw(): void {
    const { view, raisers } = this;
    view.htmlDesc.html = StrTools.formatHTML(StrTools.toStr(RULE_TEXT));
    view.labNum.text = raisers.length;
    // Here the cap is put on top of the level where the limit begins: 240 and 15 would show 255.
    view.labLev.text = this.getGpV(CrystalParam.LIMIT_FROM) + this.checkLimitLev();
    view.listCard.array = raisers;
    view.boxEmptyTip.visible = raisers.length === 0;
  }
}
