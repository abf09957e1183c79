/*
 * Lists the skills on offer for the type of one slot and hands the chosen one to the caller. A row
 * opens SummitSkillTips, whose button leads back to `choose`; that passes the skill to `take` and
 * closes the list. This panel never changes the slot itself.
 */
import type { Touch } from '#engine';
import type { stBaseItemInfo } from '#game/kyr/netconnection/command';
import { SendMsgTools } from '#game/kyr/render/sysTools/SendMsgTools';
import { dianfengzhizhanskillUI } from '#ui/dianfengzhizhanskillUI';
import { TipsBase } from '../../Others/TipsBase.ts';
import { offeredSkills } from '../summitRules.ts';
import { SummitSkillTips } from './SummitSkillTips.ts';
import { getTypeName, type SkillSlot, skillRow } from './skillSlots.ts';

interface Choice {
  slot: SkillSlot;
  /** All of the hero's. */
  slots: readonly SkillSlot[];
  /**
   * Called without its object, so it can't rely on `this`.
   */
  take(skill: stBaseItemInfo): void;
}

/** The skills that one place of a limited hero can take. */
export class SummitChooseSkillPanel extends TipsBase<dianfengzhizhanskillUI, Choice> {
  constructor() {
    super(dianfengzhizhanskillUI, { single: false });
  }

  override renderInfo(): void {
    const { listGem } = this.view;
    const { slot, slots } = this._info;
    listGem.array = offeredSkills(slot.type).flatMap((offer) => {
      const skill = skillRow(offer);
      // An offer whose id and level have no row in the tables is left out.
      if (!skill) return [];
      const isTaken = slot.skill?.itemid === offer.itemid;
      const tip = { skillinfo: skill, typeName: getTypeName(slot.type), isTaken, clickWear: () => this.choose(offer) };
      // True for any slot of the hero, this one included. It is only shown: a skill worn elsewhere
      // can still be chosen, and just `isTaken` stands in the way.
      const isWorn = slots.some((one) => one.skill?.itemid === offer.itemid);
      return { skill, isWorn, choose: () => SummitSkillTips.getMe().open(tip) };
    });
  }

  /** All of a row does what its button does. */
  override mouse_click({ target }: Touch): void {
    const cell = this.view.listGem.cells.find((one) => one.contains(target));
    // A tap on the button is left to the button, or the tip would be opened twice.
    if (cell && !cell.btnClick.contains(target)) cell.dataSource?.choose();
  }

  private choose(skill: stBaseItemInfo): void {
    const { slot, take } = this._info;
    if (slot.skill?.itemid === skill.itemid) {
      SendMsgTools.message('已经装备这个技能');
      return;
    }
    take(skill);
    this.closeMe();
  }
}
