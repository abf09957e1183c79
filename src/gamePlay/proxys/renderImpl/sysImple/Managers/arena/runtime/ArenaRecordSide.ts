/*
 * Draws one side of an arena record: who it was, whether he won, and how his points moved. The
 * picture's name is put together from role and outcome, so an attacker who won gets "tx_jgsl.png".
 */
import { getFullResUrl } from '#game/resource/loader/ResType';
import { ArenaRecordSideUI } from '#ui/cells/ArenaRecordSideUI';
import { verdictOf } from '../../video/briefings.ts';
import type { Duellist } from './DuelSide.ts';

interface RecordSide extends Duellist {
  attacks: boolean;
  /** The points that the attacker has taken, if he has won. */
  moved?: number;
}

export class ArenaRecordSide extends ArenaRecordSideUI<RecordSide> {
  protected override showData({ face, name, level, attacks, won, moved }: RecordSide): void {
    this.boxHead.dataSource = face;
    this.labName.text = name;
    this.labLev.text = level;
    this.imgResult.skin = verdictOf(won);
    this.imgState.skin = getFullResUrl('uiACBase', `tx_${attacks ? 'jg' : 'fs'}${won ? 'sl' : 'sb'}.png`);
    // Only undefined means that nothing moved; a `moved` of 0 still reads as a change of 0.
    this.labScore.text = moved === undefined ? '积分不变' : `积分${attacks ? '+' : '-'}${moved}`;
  }
}
