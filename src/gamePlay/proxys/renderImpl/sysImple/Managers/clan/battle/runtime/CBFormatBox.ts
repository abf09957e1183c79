/*
 * Shows a team with its cards, power and relic skills, or clears itself when there is none.
 */
import { CBFormatBoxUI } from '#ui/cells/CBFormatBoxUI';
import { relicSkill } from '../../../card/format/relics.ts';
import type { TeamGrid } from '../city/cityTeams.ts';

/** The team at the front of one side of a city. */
export class CBFormatBox extends CBFormatBoxUI<TeamGrid | null> {
  protected override showData(team: TeamGrid | null): void {
    const relics = team?.godweapon;
    // Stays three long even with gaps, so that each skill keeps the place of its relic.
    const skills = [relics?.pos1, relics?.pos2, relics?.pos3].map((relic) => relicSkill(relic));
    this.labName.text = team?.name ?? '';
    this.cards.array = team?.fmts ?? [];
    this.boxCP.visible = team !== null;
    this.boxCP.cp = team?.cp ?? 0;
    this.skill.visible = skills.some(Boolean);
    this.skill.array = this.skill.visible ? skills : [];
    // Tells a team without relic skills from a missing team, for which neither the skills nor this
    // note appear.
    this.noRelic.visible = team !== null && !this.skill.visible;
  }
}
