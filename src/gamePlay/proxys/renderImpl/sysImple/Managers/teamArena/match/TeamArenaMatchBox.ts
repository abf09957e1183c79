/*
 * Shows one fighter of a match, or hides the whole box when the place is empty. A hidden fighter
 * keeps his face and border, but question marks replace his name and strength.
 */
import type { pbTeamraceMember } from '#game/kyr/netconnection/command';
import { TeamArenaMatchBoxUI } from '#ui/cells/TeamArenaMatchBoxUI';
import { SysRef } from '../../../SysRef.ts';
import { showFace } from '../../ladder/rivals.ts';

const SECRET = '???';

type Member = pbTeamraceMember & { hide?: boolean };

/** One of the six in a match. A robot's id is negative. */
export class TeamArenaMatchBox extends TeamArenaMatchBoxUI<Member | null> {
  protected override showData(member: Member | null): void {
    this.visible = member !== null;
    if (!member) return;
    const { szName, onlyId, scoreVal, headId, headframeId, hide } = member;
    // A robot's name is shown just as it comes; only a player's goes through getPlatformName.
    const name = Number(onlyId) < 0 ? szName : SysRef.othersManager.getPlatformName(szName, onlyId);
    this.labName.text = hide ? SECRET : name;
    this.labCP.text = hide ? SECRET : scoreVal;
    showFace(this.head, this.border, headId, headframeId);
  }
}
