/*
 * Fills one row of a list with a stored team: its name, tactic icon, relic skills and heroes. The
 * editor travels in the row's data, so a tap hands the team back to it, and it also decides which
 * heroes are grey. A row without a team stays empty and ignores taps.
 */
import { PreFmtCellUI } from '#ui/cells/PreFmtCellUI';
import { SysRef } from '../../../SysRef.ts';
import { getCard } from '../bagQueries.ts';
import type { CardFormatManager } from './CardFormatManager.ts';
import { relicSkill } from './relics.ts';
import { tacticIcon } from './tactical/tacticLooks.ts';
import type { StoredTeam } from './teams.ts';

interface PresetEntry {
  man: CardFormatManager;
  name: string;
  teaminfo?: StoredTeam;
}

/** A preset in the editor. Its heroes are grey where another team has them. */
export class PreFmtCell extends PreFmtCellUI<PresetEntry> {
  override onAwake(): void {
    this.on('tap', this, () => {
      const { man, teaminfo } = this.dataSource!;
      if (teaminfo) man.showTip(teaminfo);
    });
  }

  protected override showData({ man, name, teaminfo }: PresetEntry): void {
    // Heroes who aren't in the bag drop out and the rest close up, so an index here is no cell of
    // the grid.
    const cards = teaminfo?.infos.flatMap(({ cardonlyid }) => getCard(cardonlyid) ?? []) ?? [];
    this.labName.text = name;
    this.labEmpty.visible = !teaminfo;
    this.imgIcon.skin = tacticIcon(teaminfo && SysRef.tacticalManager.rowInUse(teaminfo.zhenfatype));
    this.listSkill.array = teaminfo?.godweapon.map(relicSkill) ?? [];
    this.listCard.array = cards;
    for (const cell of this.listCard.cells) cell.gray = man.exitOtherTeam(cell.card?.OnlyID ?? 0);
  }
}
