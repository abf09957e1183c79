import type { simpleClanMember } from '#game/kyr/netconnection/command';
import { CBClanTitleCellUI } from '#ui/cells/CBClanTitleCellUI';
import { showMember } from './showMember.ts';

interface Seat {
  mem?: simpleClanMember;
}

/** A seat of a title. Its page hears the taps on an empty one. */
export class CBClanTitleCell extends CBClanTitleCellUI<Seat> {
  protected override showData({ mem }: Seat): void {
    for (const part of [this.head, this.border, this.namebg, this.labName]) part.visible = mem !== undefined;
    this.add.visible = !mem;
    if (mem) showMember(mem, this.head, this.border, this.labName);
  }
}
