/*
 * Edits the skills of the limited heroes on a working copy. `preOpen` builds the slots from what
 * is saved, and a tap on one opens SummitChooseSkillPanel, whose `take` writes the choice into
 * that slot and redraws. `save` sends the complete heroes and names the others in a message.
 */
import type { stBaseItemInfo } from '#game/kyr/netconnection/command';
import { SendMsgTools } from '#game/kyr/render/sysTools/SendMsgTools';
import { dianfengzhizhanskillchoseUI } from '#ui/dianfengzhizhanskillchoseUI';
import { SysRef } from '../../../SysRef.ts';
import type { Card } from '../../card/cardBase/Card.ts';
import { ManagerBase } from '../../ManagerBase.ts';
import { SummitCmd } from '../SummitCmd.ts';
import { SummitChooseSkillPanel } from './SummitChooseSkillPanel.ts';
import { asRecord, isComplete, type SkillSlot, slotsOf } from './skillSlots.ts';

const HEROES_IN_SIGHT = 4;

/** Gives each limited hero of the player's teams its nine skills. What isn't saved is forgotten when it closes. */
export class SummitSetSkillManager extends ManagerBase<dianfengzhizhanskillchoseUI> {
  private heroes: readonly { card: Card; slots: SkillSlot[] }[] = [];
  private selected = 0;

  constructor() {
    // one tap too many beside the list of skills would cost him all nine
    super(dianfengzhizhanskillchoseUI, { free: true, strict4Close: true });
  }

  /**
   * `draw` needs a selected hero, so without limited heroes there is nothing to open.
   */
  override beforeOpen(): boolean {
    return SysRef.summitManager.useLimitCard.length > 0;
  }

  override initPanel(): void {
    const { listCard, btnPrev, btnNext, btnSave, btnBack } = this.view;
    listCard.selectHandler = (index) => this.select(index);
    btnPrev.on('tap', this, () => this.select(this.selected - 1));
    btnNext.on('tap', this, () => this.select(this.selected + 1));
    btnSave.on('tap', this, this.save);
    btnBack.on('tap', this, this.closeMe);
  }

  override preOpen(): void {
    const { useLimitCard, skillOfCard } = SysRef.summitManager;
    // `slotsOf` makes new slot objects, so a choice leaves `skillOfCard` untouched, and the next
    // opening starts again from what is saved.
    this.heroes = useLimitCard.map((card) => ({ card, slots: slotsOf(skillOfCard.get(card.Sign)) }));
    this.selected = 0;
    this.view.listCard.scrollTo(0);
  }

  override draw(): void {
    const { view, heroes, selected } = this;
    const { slots } = heroes[selected]!;
    view.listCard.array = heroes.map(({ card }, i) => ({
      boxCard: card,
      imgChosen: { visible: i === selected },
    }));
    view.listCard.selectedIndex = selected;
    view.btnPrev.disabled = selected === 0;
    view.btnNext.disabled = selected === heroes.length - 1;
    // One complete hero is enough, since `save` leaves out the rest.
    view.btnSave.gray = !heroes.some((hero) => isComplete(hero.slots));
    // The row is a copy, but `change` holds the original slot; a choice written into the copy
    // would be lost at the next draw.
    view.listSkill.array = slots.map((slot) => ({ ...slot, change: () => this.offerSkills(slot, slots) }));
  }

  private select(index: number): void {
    const { listCard } = this.view;
    // At either end the arrows ask for an index without a hero, -1 or the length, and nothing
    // happens. The same index is ignored too, which stops a loop should the list report the
    // `selectedIndex` that `draw` sets.
    if (!this.heroes[index] || index === this.selected) return;
    this.selected = index;
    this.draw();
    // With a start index of 2, heroes 2 to 5 are in sight: choosing 5 leaves the list where it is,
    // 6 or 1 scrolls it.
    if (index < listCard.startIndex || index >= listCard.startIndex + HEROES_IN_SIGHT) listCard.scrollTo(index);
  }

  private offerSkills(slot: SkillSlot, slots: readonly SkillSlot[]): void {
    const take = (skill: stBaseItemInfo) => {
      slot.skill = skill;
      this.redraw();
    };
    SummitChooseSkillPanel.getMe().open({ slot, slots, take });
  }

  /** The server takes only heroes that have all their skills. */
  private save(): void {
    // `flatMap` flattens arrays but not strings, so a name stays whole.
    const lacking = this.heroes.flatMap(({ card, slots }) => (isComplete(slots) ? [] : card.Name));
    const heroSkill = this.heroes.flatMap(({ card, slots }) => (isComplete(slots) ? asRecord(card.Sign, slots) : []));
    if (lacking.length) SendMsgTools.message(`${lacking.join('、')}的技能未选满，无法保存`);
    // One tap can do both: with two complete heroes and one lacking, the message names the one and
    // the request carries the two.
    if (heroSkill.length) this.request(SummitCmd.REQ_SUMMIT, { operate: SummitCmd.REQ_SUMMIT_TYPE_SKILL, heroSkill });
  }
}
