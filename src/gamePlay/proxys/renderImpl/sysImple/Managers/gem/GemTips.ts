/*
 * Shows one gem with its attributes, special attributes and skill, and offers the steps that are
 * possible for it. Opening stores whether the gem is worn, rendering derives each part from the
 * gem's row, and the buttons lead to other windows or send a request. Requests name the gem
 * through the gem manager, whose wearer and curPos decide between a hero's socket and the bag.
 * When the bag changes, the manager is asked for the gem's current record.
 */
import type { List } from '#engine';
import { StrTools } from '#game/kyr/render/sysTools/StrTools';
import type { AttrEntry } from '#game/resource/pattern/attrLists';
import type { GemTpl } from '#game/resource/pattern/GemTpl';
import { AttrType } from '#gamePlay/proxys/logicImpl/AttrType';
import { baoshi1UI } from '#ui/baoshi1UI';
import { SysRef } from '../../SysRef.ts';
import { CardTool } from '../card/CardTool.ts';
import { WearableTip } from '../card/WearableTip.ts';
import { ItemGetPanel } from '../item/ItemGetPanel.ts';
import { levelsOf, SkillLevPanel, TEXT } from '../tips/SkillLevPanel.ts';
import { SkillTips } from '../tips/SkillTips.ts';
import type { Gem } from './Gem.ts';
import { GemAutoPanel } from './GemAutoPanel.ts';
import { GemAwkPanel } from './GemAwkPanel.ts';
import { GemAwkUpLevel } from './GemAwkUpLevel.ts';
import { GemChangeBag } from './GemChangeBag.ts';
import { AwakenOper, GemCmd, GemCode } from './GemCmd.ts';
import { GemResetPanel } from './GemResetPanel.ts';
import { GemStarPanel } from './GemStarPanel.ts';
import { GemUpPanel } from './GemUpPanel.ts';
import { canStarUp, canUpgrade, getGemCanAwakening, getPosTip, isAwakeningOpen } from './gemChecks.ts';
import { bonusText, showPlain } from './gemLooks.ts';
import { AutoTipsBox } from './runtime/AutoTipsBox.ts';
import { gemRow, isSkillGem } from './socketRules.ts';

const SPECIAL = { active: { text: 1077, color: '#ffffff' }, ahead: { text: 1078, color: '#878787' } };

/** What a gem gives, and all that can be done with it. */
export class GemTips extends WearableTip<baoshi1UI, Gem> {
  private equiped = false;

  constructor() {
    super(baoshi1UI);
  }

  override initManager(): void {
    this.closeOnResult(GemCmd.RESULT, GemCode.DONE);
    this.follow('gemsChanged', (gem) => SysRef.gemManager.latest(gem));
  }

  /** `equiped`: it sits in the socket in hand of the hero in the frame. */
  override open(gem: Gem, canOper = true, equiped = false): void {
    // Set before the base opens the window, because renderButtons reads it; a render during
    // opening would otherwise use the value of the gem shown before.
    this.equiped = equiped;
    // what a prize or a rebirth lists; one that comes later takes nothing from him
    const isOnlyShown = ItemGetPanel.getMe().isOpen || SysRef.cardReborn.isOpen;
    super.open(gem, canOper && !isOnlyShown);
  }

  override initPanel(): void {
    const { view } = this;
    // Looked up at the tap and not when the handlers are set, so it belongs to the gem shown at
    // that moment.
    const skill = () => this._info.tpl.skills[0]!;
    view.imgSkill.on('tap', this, () => SkillTips.getMe().open({ ...skill(), act: true }));
    view.labPreview.on('tap', this, () => SkillLevPanel.getMe().showMe(skill()));
    view.btnUp.on('tap', this, this.upgrade);
    view.btnStar.on('tap', this, () => GemStarPanel.getMe().open(this._info));
    view.btnChange.on('tap', this, () => GemChangeBag.getMe().showMe(this._info));
    view.btnOff.on('tap', this, this.takeOff);
    view.btnReset.on('tap', this, this.askToReset);
    view.btnAwaken.on('tap', this, () => isAwakeningOpen(true) && GemAwkPanel.getMe().open(this._info));
  }

  override renderInfo(): void {
    const { view } = this;
    const { tpl, data } = this._info;
    showPlain(view.boxIcon, data);
    view.labName.text = tpl.name;
    view.labType.text = tpl.typeName;
    view.labScore.text = tpl.score;
    view.boxAttr.visible = tpl.attrs.length > 0;
    showAttrs(view.listAttr, tpl.attrs);
    this.renderSpecial(tpl);
    this.renderSkill(tpl);
    this.renderButtons(tpl);
  }

  /** Its own special attributes, or the first that its line gains. */
  private renderSpecial(gem: GemTpl): void {
    const { boxSpecial, listSpecial, labActive } = this.view;
    let holder: GemTpl | undefined = gem;
    // Climbs the line by upId until a row has special attributes or no row follows. For a gem of
    // level 3 whose line first gains them at level 5, holder becomes the level 5 row, and the
    // label names 5 in the colour for what lies ahead. If none has them, the box is hidden.
    while (holder && !holder.speAttr.length) holder = gemRow(holder.upId);
    boxSpecial.visible = holder !== undefined;
    if (!holder) return;
    const { text, color } = holder === gem ? SPECIAL.active : SPECIAL.ahead;
    labActive.text = StrTools.toStr(text, [holder.lev]);
    labActive.color = color;
    showAttrs(listSpecial, holder.speAttr);
  }

  private renderSkill({ skills: [skill] }: GemTpl): void {
    const { view } = this;
    // Undefined both for a gem without a skill and for a level that the skill has no row for;
    // either hides the box.
    const row = skill && levelsOf(skill.dwBaseId)[skill.dwLevel];
    view.boxSkill.visible = row !== undefined;
    if (!row) return;
    view.imgSkill.resID = String(row.resID);
    view.labSkill.text = row.name;
    view.labSkillLev.text = `${row.level}级`;
    view.htmlSkill.html = StrTools.formatHTML(row.effDesc, ...TEXT);
  }

  protected override get mayOperate(): boolean {
    return super.mayOperate && !CardTool.openCardInLev();
  }

  private renderButtons(gem: GemTpl): void {
    const { view, mayOperate } = this;
    const { wearer, curPos } = SysRef.gemManager;
    view.btnUp.visible = mayOperate && gem.upId > 0;
    view.btnStar.visible = mayOperate && gem.starId > 0;
    view.btnChange.visible = view.btnOff.visible = mayOperate && this.equiped;
    view.btnAwaken.visible = mayOperate && gem.awkID > 0;
    view.btnAwaken.gray = !isAwakeningOpen();
    view.btnReset.visible = mayOperate && gem.backItems.length > 0;
    view.boxButtons.getScript(AutoTipsBox)!.refresh();
    // All the buttons are hidden by now, so the marks may keep their old state.
    if (!mayOperate) return;
    view.imgTipChange.visible = wearer !== undefined && !gem.awakening && getPosTip(wearer, curPos);
    view.imgTipUp.visible = wearer !== undefined && canUpgrade(gem, wearer);
    view.imgTipStar.visible = wearer !== undefined && canStarUp(gem, wearer);
    // The only mark that a gem in the bag can get too. Without a wearer one copy of the gem itself
    // is left out of the stock, so of 3 copies 2 count as material.
    view.imgTipAwaken.visible = getGemCanAwakening(gem, wearer);
  }

  private upgrade(): void {
    const gem = this._info;
    // Awakened gems are taken out first, so isSkillGem decides only among ordinary ones.
    if (gem.tpl.awakening) GemAwkUpLevel.getMe().open(gem);
    else if (isSkillGem(gem.tpl)) GemUpPanel.getMe().open(gem);
    else GemAutoPanel.getMe().showMe(gem);
  }

  private takeOff(): void {
    // Taken from the manager's present socket and hero, so it must be built before anything
    // changes curPos or closes the hero's frame.
    const address = SysRef.gemManager.addressOf(this._info);
    this.request(GemCmd.REQ_WEAR, { ...address, isawaken: this._info.tpl.awakening > 0 }, GemCmd.RESULT);
    this.closeMe();
  }

  private askToReset(): void {
    const { tpl } = this._info;
    // Row and address are fixed before the question is asked. If another socket is tapped before
    // the answer, the request still names the gem that the question was about.
    const address = SysRef.gemManager.addressOf(this._info);
    GemResetPanel.getMe().showPanel(tpl, () => {
      if (!tpl.awakening) this.request(GemCmd.REQ_RESET, address, GemCmd.RESULT);
      else this.request(GemCmd.REQ_AWK_OPER, { operate: AwakenOper.AwakenReset, ...address }, GemCmd.RESULT);
      this.closeMe();
    });
  }
}

function showAttrs(list: List, attrs: readonly AttrEntry[]): void {
  list.array = attrs.map((attr) => ({ name: AttrType.toName(attr.type), value: bonusText(attr) }));
}
