import { Box } from '#engine';
import type { Id } from '#game/kyr/netconnection/Id';
import { hasWon } from '../chapionRules.ts';
import type { Entrant } from '../entrants.ts';
import type { GroupRoleBox } from './GroupRoleBox.ts';

interface Slot {
  battleTmpId?: Id;
  winside: number;
  leftSide?: Entrant;
  rightSide?: Entrant;
}

/** A match of a bracket: the seats "left" and "right", and their ways on, "line1" and "line2", of which the winner's is lit. */
export class GroupBox extends Box<Slot | undefined> {
  protected override showData(slot?: Slot): void {
    for (const [side, seat] of (['left', 'right'] as const).entries()) {
      const [entrant, won] = [slot?.[`${seat}Side`], slot && hasWon(slot, side)];
      this.getChild<GroupRoleBox>(seat)!.dataSource = entrant && { ...entrant, isOut: won === false };
      this.getChild(`line${side + 1}`)!.visible = won === true;
    }
  }
}
