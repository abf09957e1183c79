/*
 * Shows one rune's head, attributes and skills, and offers the actions that fit where the rune is.
 * The inherited draw calls renderInfo, which fills the view from _info and ends in refreshBtn, so
 * the buttons are worked out again with every redraw. The tap handlers read _info when they run
 * and pass the rune on to another panel or to a request.
 */
import { StrTools } from '#game/kyr/render/sysTools/StrTools';
import { fuwentipsUI } from '#ui/fuwentipsUI';
import { SysRef } from '../../SysRef.ts';
import { CardTool } from '../card/CardTool.ts';
import { GameAction } from '../Others/GameAction.ts';
import { RuneChangePanel } from './RuneChangePanel.ts';
import { RuneCmd } from './RuneCmd.ts';
import { RuneEquipTip } from './RuneEquipTip.ts';
import { RuneMeltPanel } from './RuneMeltPanel.ts';
import { RuneRefinePanel } from './RuneRefinePanel.ts';
import { RuneSkillPanel } from './RuneSkillPanel.ts';
import { RuneWindow } from './RuneWindow.ts';

const Text = { REFINE: 832, COMPOSE: 833 } as const;

/** A rune, and what can be done with it where it is. */
export class RuneTips extends RuneWindow<fuwentipsUI> {
  constructor() {
    super(fuwentipsUI);
  }

  override initPanel(): void {
    const { view } = this;
    view.btnSkill.on('tap', this, () => RuneSkillPanel.getMe().openMe());
    view.btnMelt.on('tap', this, () => RuneMeltPanel.getMe().openFor(this._info));
    view.btnRecast.on('tap', this, () => RuneChangePanel.getMe().open(this._info));
    view.btnChange.on('tap', this, () => RuneEquipTip.getMe().open(this._info));
    view.btnTakeOff.on('tap', this, this.takeOff);
    view.btnRefine.on('tap', this, this.improve);
  }

  override renderInfo(): void {
    const { view } = this;
    const { attrs, skills } = this._info;
    view.boxHead.dataSource = this._info;
    view.listAttr.array = attrs;
    view.listSkill.array = skills;
    view.boxAttr.visible = attrs.length > 0;
    view.boxSkill.visible = skills.length > 0;
    this.refreshBtn();
  }

  private refreshBtn(): void {
    const { view } = this;
    const { cardOnlyId, runeTpl } = this._info;
    // The crystal manager is asked only if openCardInLev gives something falsy; either one being
    // true hides the whole button box.
    const isLent = CardTool.openCardInLev() || Boolean(SysRef.levCrystalManager.isAdded(cardOnlyId));
    view.boxBtn.visible = this.mayOperate && !SysRef.cardReborn.isOpen && !isLent;
    // A cardOnlyId of 0 means that no card wears the rune: it can then be melted, but not changed
    // or taken off.
    view.btnChange.visible = view.btnTakeOff.visible = cardOnlyId !== 0;
    view.imgTipChange.visible = SysRef.runeManager.hasBetter(this._info);
    view.btnMelt.visible = cardOnlyId === 0;
    view.btnRecast.visible = runeTpl.castCostSrc.length > 0;
    // With refineId 0 and isMax true the button is hidden; with refineId 0 and isMax false it
    // shows the COMPOSE text, 833; with any other refineId it shows REFINE, 832.
    view.btnRefine.visible = runeTpl.refineId !== 0 || !runeTpl.isMax;
    view.btnRefine.label = StrTools.toStr(runeTpl.refineId ? Text.REFINE : Text.COMPOSE);
    view.btnRefine.gray = !runeTpl.refineId && SysRef.runeCom.isClosed;
  }

  private takeOff(): void {
    const { cardOnlyId, onlyid } = this._info;
    this.request(RuneCmd.REQ_DROP, { cardonlyid: Number(cardOnlyId), amuletonlyid: onlyid }, RuneCmd.RET_DROP);
    this.closeMe();
  }

  private improve(): void {
    // The rune is kept here so that way still acts on it if _info has changed by the time it is
    // called.
    const { _info: rune } = this;
    const way = () => (rune.runeTpl.refineId ? RuneRefinePanel.getMe().open(rune) : SysRef.runeCom.openWith(rune));
    GameAction.leaveFor(way, this);
  }
}
