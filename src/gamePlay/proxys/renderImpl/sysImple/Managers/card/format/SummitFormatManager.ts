import { SpecialFormatManager } from './SpecialFormatManager.ts';

/** The editor of modes that field several teams: as many as `teamCnt` says. */
export class SummitFormatManager extends SpecialFormatManager {
  override get isMultiTeam(): boolean {
    return Boolean(this.args.teamCnt);
  }
}
