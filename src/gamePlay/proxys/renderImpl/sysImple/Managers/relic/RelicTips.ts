/*
 * A popup that shows one relic with its figure, skill, attack and attributes. Without an `action`
 * it offers to unlock the relic or leads to the pages that raise it; with one, the caller's button
 * takes the place of those ways. Opening and `relicsChanged` both fill it through `renderInfo`,
 * which looks the relic up by its sign each time, so an unlocked relic changes the buttons without
 * reopening.
 */
import { StrTools } from '#game/kyr/render/sysTools/StrTools';
import { splitAsItem } from '#game/resource/pattern/itemLists';
import { shenqi4UI } from '#ui/shenqi4UI';
import { SysRef } from '../../SysRef.ts';
import type { ManagerBase } from '../ManagerBase.ts';
import { TipsBase } from '../Others/TipsBase.ts';
import { tellShortage } from '../shop/money.ts';
import { SkillLevPanel } from '../tips/SkillLevPanel.ts';
import { RelicCmd } from './RelicCmd.ts';
import { attackOf, grownAttrs, unlockCost } from './relicRules.ts';
import { orZeros, RELIC_PANEL, RelicText, relicPicture, showCosts, showFigure, skillOfRelic } from './shownRelics.ts';

interface Shown {
  sign: number;
  /** The one thing that it offers, in place of the ways to raise the relic. */
  action?: { btnText: string; callBack(): void };
}

/** A relic at a glance, with the ways on from there. */
export class RelicTips extends TipsBase<shenqi4UI, Shown> {
  constructor() {
    super(shenqi4UI, RELIC_PANEL);
  }

  override initManager(): void {
    this.listen('relicsChanged', this.redraw);
  }

  override initPanel(): void {
    const { view } = this;
    view.btnUnlock.on('tap', this, this.unlock);
    view.btnUpLevel.on('tap', this, () => this.goTo(SysRef.relicUpLevel));
    view.btnUpStar.on('tap', this, () => this.goTo(SysRef.relicUpStar));
    view.btnRefinement.on('tap', this, () => this.goTo(SysRef.relicRefinement));
    view.labAttr.on('tap', this, () => SkillLevPanel.getMe().showMe(view.boxSkill.dataSource!));
    view.btnAction.on('tap', this, () => {
      // `action` is there whenever this can be tapped, as the button is hidden without one.
      this._info.action!.callBack();
      this.closeMe();
    });
  }

  private unlock(): void {
    const { sign } = this._info;
    const { starTpl } = SysRef.relicmanager.getEntry(sign)!;
    // The tips stay open after the request; the answer brings a redraw in which the unlock box
    // gives way.
    if (!tellShortage(unlockCost(starTpl))) SysRef.relicmanager.reqUpRelic(sign, RelicCmd.ACTIVE);
  }

  override draw(): void {
    this.renderInfo();
  }

  override renderInfo(): void {
    const { view } = this;
    const { sign, action } = this._info;
    const entry = SysRef.relicmanager.getEntry(sign);
    if (!entry) return;
    const { info, starTpl, levTpl } = entry;
    const skill = skillOfRelic(starTpl);
    // The parser takes an id and a count joined by an underscore, so item 500 is passed as
    // `500_1`. Only the name is used.
    view.labName.text = splitAsItem(`${starTpl.itemID}_1`).baseInfo.name;
    view.imgBack.skin = relicPicture(starTpl.bgRes);
    showFigure(view.figure, starTpl);
    view.labLevel.text = `${levTpl.level}${StrTools.toStr(RelicText.LEVEL)}`;
    view.labAtk.text = attackOf(entry);
    view.boxAttr.visible = !action;
    view.listAttr.array = orZeros(grownAttrs(entry));
    view.boxSkill.dataSource = skill;
    // A relic may have no skill, or a skill without a cooldown text; the field is then emptied and
    // hidden.
    view.htmlCd.html = StrTools.formatHTML(skill?.baseInfo.cdDesc ?? '');
    view.htmlCd.visible = Boolean(skill?.baseInfo.cdDesc);

    view.btnAction.visible = Boolean(action);
    view.btnAction.label = action?.btnText ?? '';
    // A relic not owned shows the unlock box; an owned one shows the raise box, unless an action
    // takes its place.
    view.boxUnlock.visible = !info;
    showCosts([view.boxCost], unlockCost(starTpl));
    view.boxRaise.visible = Boolean(info) && !action;
    view.btnRefinement.visible = starTpl.canReinement !== 0;
    const marks = SysRef.relicmanager.marksOf(entry);
    view.imgTipUnlock.visible = marks.unlock;
    view.imgTipLevel.visible = marks.level;
    view.imgTipStar.visible = marks.star;
    view.imgTipRefinement.visible = marks.refinement;
  }

  private goTo(page: ManagerBase): void {
    const relics = SysRef.relicmanager;
    // The order counts. The window is closed first so that it opens afresh on this relic, and
    // since its opening selects the skill tab, the wanted page has to come after it.
    relics.closeMe();
    relics.openByRelicSign(this._info.sign);
    page.openMe();
    this.closeMe();
  }
}
