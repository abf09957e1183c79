/*
 * Shows another hero's talent sheet with the drawing code of `talentSheet`, to which it hands a
 * function that describes one slot at a time. The hero comes from the frame through the inherited
 * `card`, so a redraw is enough to follow it. `preOpen` puts the tabs back to the talents, and a
 * change of tab draws the sheet again.
 */
import { tianfu0UI } from '#ui/tianfu0UI';
import { isSlotOpen, SlotSystem, slotRows } from '../../fate/heroSlots.ts';
import { openSocket } from '../../talent/RuneSockets.ts';
import { getTplByStar, unpackTalent } from '../../talent/talentRules.ts';
import { drawTalentSheet, SubTab } from '../../talent/talentSheet.ts';
import { HeroTab } from '../cardMain/HeroPage.ts';
import { ObservePage } from './ObservePage.ts';

/** The talents, grimoires and runes of an observed hero. */
export class CardObServeTalent extends ObservePage<tianfu0UI> {
  constructor() {
    super(tianfu0UI, HeroTab.TALENT);
  }

  protected forOwner(view: tianfu0UI) {
    const dots = [view.imgTalentTip, view.imgGrimoiresTip, view.boxRune0.imgTip, view.boxRune1.imgTip];
    return [view.btnLibrary, view.btnStudy, view.btnShop, ...dots];
  }

  override initPanel(): void {
    const { view } = this;
    view.tabType.on('change', this, this.redraw);
    // The index from `entries()` is also the rune's position in `card.rune`; an empty position
    // ignores the tap.
    for (const [pos, socket] of [view.boxRune0, view.boxRune1].entries())
      socket.on('tap', this, () => this.card.rune[pos] && openSocket(this.card, pos));
  }

  override preOpen(): void {
    this.view.tabType.selectedIndex = SubTab.TALENTS;
  }

  override draw(): void {
    const { card } = this;
    const rows = slotRows(SlotSystem.TALENT);
    drawTalentSheet(this.view, card, (pos) => {
      // A slot without a talent is unpacked from 0. Its lock is judged separately, by the row at
      // the same position.
      const { id, star } = unpackTalent(card.hero.talents[pos] ?? 0);
      const gridTpl = rows[pos];
      return { lock: !isSlotOpen(gridTpl, card.hero), card, tpl: getTplByStar(id, star), pos, gridTpl };
    });
  }
}
