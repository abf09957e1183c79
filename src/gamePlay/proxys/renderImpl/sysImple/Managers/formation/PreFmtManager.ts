import { CardFormatManager } from '../card/format/CardFormatManager.ts';
import { FmtType } from '../card/format/FmtType.ts';
import { type EditedTeam, toFormation } from '../card/format/teams.ts';
import { FormationCmd, PresetOper } from './FormationCmd.ts';

/** The editor of a preset, which the store keeps like any line-up. It stays open after a save. */
export class PreFmtManager extends CardFormatManager {
  openPreset(index: number): void {
    this.openID(FmtType.PRESET + index);
  }

  protected override sendTeam(team: EditedTeam, type: number): void {
    const wish = { operate: PresetOper.SET_TEAM, index: type - FmtType.PRESET, formation: toFormation(team, type) };
    this.request(FormationCmd.REQ_SET, wish, FormationCmd.MSG_FORMAT);
  }
}
