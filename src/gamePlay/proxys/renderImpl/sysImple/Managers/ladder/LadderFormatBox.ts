/*
 * Draws one pair of teams into two halves whose fields differ only by the suffix 1 or 2.
 * `showData` sets the common title, then `showSide` fills each half, the rival's as 1 and the
 * player's as 2.
 */
import { StrTools } from '#game/kyr/render/sysTools/StrTools';
import { LadderFormatBoxUI } from '#ui/cells/LadderFormatBoxUI';
import { Camp } from '../card/Camp.ts';
import { relicSkill } from '../card/format/relics.ts';
import { relicsOf, type TeamSide } from '../card/format/teamSides.ts';

/** A side without a team shows empty. */
interface TeamPair {
  other?: TeamSide;
  my?: TeamSide;
}

const NOBODY = Camp.MON_POS.map(() => null);

/** Two teams that will fight each other: the rival's at the left, the player's at the right. */
export class LadderFormatBox extends LadderFormatBoxUI<TeamPair | null> {
  override onAwake(): void {
    this.ground1.array = NOBODY;
    this.ground2.array = NOBODY;
  }

  protected override showData(pair: TeamPair | null): void {
    // The order panel numbers both sides of a pair alike, so either can give the title. Without
    // any side the titles stay blank.
    const index = (pair?.other ?? pair?.my)?.index;
    this.name1.text = this.name2.text = index ? this.titleOf(index) : '';
    this.showSide(1, pair?.other);
    this.showSide(2, pair?.my);
  }

  protected titleOf(index: number): string {
    return `【队伍${index}】`;
  }

  private showSide(half: 1 | 2, side?: TeamSide): void {
    // A relic for which `relicSkill` gives nothing drops out through the empty array, so the
    // length tells whether the list or the label is shown.
    const skills = side ? relicsOf(side).flatMap((relic) => relicSkill(relic) ?? []) : [];
    this[`cp${half}`].text = side ? StrTools.getCurrencyStr(side.cp) : '';
    this[`cards${half}`].array = side?.fmts ?? NOBODY;
    this[`skill${half}`].array = skills;
    this[`skill${half}`].visible = skills.length > 0;
    this[`labSkill${half}`].visible = skills.length === 0;
  }
}
