import type { SkillTpl } from '#game/resource/pattern/SkillTpl';
import { RelicTurnCellUI } from '#ui/cells/RelicTurnCellUI';

interface RelicTurn {
  /** None where the place is empty. */
  skillTpl?: SkillTpl;
  /** Until its turn. */
  rounds: number;
}

/** A relic's skill in a battle: lit when it is next, and otherwise dark with the rounds that it still waits. */
export class RelicTurnCell extends RelicTurnCellUI<RelicTurn> {
  protected override showData({ skillTpl, rounds }: RelicTurn): void {
    this.effBox.visible = rounds === 0;
    this.imgSkill.resID = String(skillTpl?.resID ?? '');
    this.imgCD.visible = skillTpl !== undefined && rounds > 0;
    this.labCD.text = rounds;
  }
}
