/*
 * Shows a fighter's face and a picture for a battle won or lost.
 */
import type { pbCretSimpleInfo } from '#game/kyr/netconnection/command';
import { getFullResUrl } from '#game/resource/loader/ResType';
import { TeamArenaRecordCellUI } from '#ui/cells/TeamArenaRecordCellUI';
import { showFace } from '../../ladder/rivals.ts';

interface Fighter {
  info: pbCretSimpleInfo | null;
  win: boolean;
}

/** One of the six in a match, and how his battle went. */
export class TeamArenaRecordCell extends TeamArenaRecordCellUI<Fighter> {
  protected override showData({ info, win }: Fighter): void {
    // The info can be null; showFace then gets undefined for both ids, and the picture of the
    // outcome is still set.
    showFace(this.head, this.border, info?.headId, info?.headFrameId);
    this.win.skin = getFullResUrl('uiAtlasClip', 'zudui', win ? 'img_win.png' : 'img_lose.png');
  }
}
