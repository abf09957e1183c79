/*
 * Shows a grimoire's attributes, paired skills and level effects, and leads to the panels that
 * change, raise or reset it. The info is the grimoire plus, if it was opened from a slot, the
 * fields of that slot; gridTpl tells the two cases apart. A bag refresh swaps in the latest
 * grimoire, and the tap handlers read this._info when they run, so they pass on the current one.
 */
import { StrTools } from '#game/kyr/render/sysTools/StrTools';
import type { Item } from '#gamePlay/proxys/logicImpl/Item';
import { modianxiangqingUI } from '#ui/modianxiangqingUI';
import { SysRef } from '../../../SysRef.ts';
import { isSaid } from '../../bag/bagRules.ts';
import { WearableTip } from '../../card/WearableTip.ts';
import { IntroPanel } from '../../Others/IntroPanel.ts';
import { levelsOf } from '../../tips/SkillLevPanel.ts';
import { effectOf } from '../talentLooks.ts';
import { type Grimoire, type GrimoireSlot, initGrimoires, NOBODYS } from './Grimoire.ts';
import { GrimoiresChangePanel } from './GrimoiresChangePanel.ts';
import { GrimoiresCmd } from './GrimoiresCmd.ts';
import { GrimoiresResetPanel } from './GrimoiresResetPanel.ts';
import { GrimoiresUpLevelPanel } from './GrimoiresUpLevelPanel.ts';
import { bookRow, bookRows, canLevelUp, skillsIn } from './grimoireRules.ts';

/** With the slot, if it was opened from one. */
type Info = { itemObj: Grimoire } & Partial<GrimoireSlot>;

const HELP = 2029;
const Enhancement = { ON: '#f4f4f4', OFF: '#8d93ab', SIZE: 20 } as const;

/** A grimoire: what it gives now and at later levels, and what can be done with it. */
export class GrimoiresTips extends WearableTip<modianxiangqingUI, Info> {
  constructor() {
    super(modianxiangqingUI);
  }

  override initManager(): void {
    this.follow(GrimoiresCmd.GRIMOIRES_BAG_REFRESH, (info) => {
      const itemObj = SysRef.grimoiresManager.latest(info.itemObj);
      // The spread keeps the slot's fields; without gridTpl the buttons to change and take off
      // would vanish at the first refresh.
      return itemObj && { ...info, itemObj };
    });
  }

  /** One of the bag, or one that a shop or a reward only shows. */
  openItem(item: Item | Grimoire, canOper: boolean): void {
    // An item without an onlyid is turned into a grimoire that belongs to nobody, at level 1 if
    // lev is missing or 0.
    const itemObj =
      'onlyid' in item ? item : initGrimoires({ onlyid: NOBODYS, itemid: item.dwBaseId, lv: item.lev || 1 });
    // NOBODYS is below 0, so such a grimoire can't be operated even if canOper is true.
    this.open({ itemObj }, canOper && itemObj.onlyid > 0);
  }

  override initPanel(): void {
    const { view } = this;
    view.btnIntro.on('tap', this, () => IntroPanel.getMe().showIntro(HELP));
    // The cast relies on renderButtons, which shows this button only when the info has a gridTpl.
    view.btnChange.on('tap', this, () => GrimoiresChangePanel.getMe().open(this._info as GrimoireSlot));
    view.btnUpLevel.on('tap', this, () => GrimoiresUpLevelPanel.getMe().open(this._info.itemObj));
    view.btnReset.on('tap', this, () => GrimoiresResetPanel.getMe().open(this._info.itemObj));
    view.btnTakeOff.on('tap', this, () => {
      SysRef.grimoiresManager.takeOff(this._info.itemObj);
      this.closeMe();
    });
  }

  override renderInfo(): void {
    const { view } = this;
    const book = this._info.itemObj;
    const { attr, skill2 } = book.grimoiresTpl;
    view.boxHead.dataSource = book;
    view.listAttr.array = attr;

    // dwLevel is itself the index, with no 1 taken off: level 3 reads entry 3, which has to exist.
    const pairing = skillsIn(skill2).map(({ dwBaseId, dwLevel }) => levelsOf(dwBaseId)[dwLevel]!);
    view.boxPairing.visible = pairing.length > 0;
    view.listSkill.array = pairing.map((skill) => ({
      imgIcon: { resID: String(skill.resID) },
      labName: `${skill.name} ${skill.level}级`,
      html: { html: effectOf(skill) },
    }));

    // A row needs both texts, since the book's level decides which of them is shown.
    const steps = bookRows(book.itemid).filter(({ skillDesc, offDesc }) => isSaid(skillDesc) && isSaid(offDesc));
    view.boxEnhance.visible = steps.length > 0;
    view.listEnhance.array = steps.map(({ level, skillDesc, offDesc }) => {
      // With the book at level 3, a row of level 3 is on and shows skillDesc, while one of level 5
      // is off and shows offDesc.
      const on = book.lv >= level;
      const html = StrTools.formatHTML(
        on ? skillDesc : offDesc,
        on ? Enhancement.ON : Enhancement.OFF,
        Enhancement.SIZE,
      );
      return { imgOn: { visible: on }, html: { html } };
    });
    this.renderButtons(book);
  }

  private renderButtons(book: Grimoire): void {
    const { boxBtn, btnTakeOff, btnChange, btnUpLevel, btnReset, imgTip } = this.view;
    btnTakeOff.visible = btnChange.visible = this._info.gridTpl !== undefined;
    // No row for the next level means that the grimoire is at its top.
    btnUpLevel.visible = bookRow(book.itemid, book.lv + 1) !== undefined;
    btnReset.visible = book.grimoiresTpl.resetItem.length > 0;
    imgTip.visible = canLevelUp(book, SysRef.grimoiresManager.bag);
    // Comes last because it reads the flags set above. btnChange needn't be asked, as it shares
    // its flag with btnTakeOff.
    boxBtn.visible = this.mayOperate && [btnTakeOff, btnUpLevel, btnReset].some(({ visible }) => visible);
  }
}
