/*
 * Draws one rival in the arena's list and lets the player challenge him. The row keeps nothing of
 * its own: `showData` fills the parts from the rival, and a tap reads `dataSource` at that moment,
 * so a row that has been given another rival challenges the one it now shows.
 */
import type { pbFightTarget } from '#game/kyr/netconnection/command';
import { FontColor } from '#game/kyr/render/sysTools/comp/script/FontColor';
import { StrTools } from '#game/kyr/render/sysTools/StrTools';
import { ArenaRankItemUI } from '#ui/cells/ArenaRankItemUI';
import { SysRef } from '../../../SysRef.ts';
import { getFormatCP } from '../../card/cardBase/lineUps.ts';
import { FmtType } from '../../card/format/FmtType.ts';
import { nameOf } from '../../rank/RankEntry.ts';
import type { Face } from './ArenaHead.ts';

const Text = { FREE: 321, POWER: 322, POINTS: 323 };

/** A rival with what the list shows of him, whether he is a player or a robot. */
export interface Rival {
  target: pbFightTarget;
  face: Face;
  level: number;
  power: number;
  /** The player's free challenges. */
  leftTime: number;
}

export class ArenaRankItem extends ArenaRankItemUI<Rival> {
  override onAwake(): void {
    this.btnCha.on('tap', this, () => SysRef.arenaManager.challenge(this.dataSource!.target));
  }

  protected override showData({ target, face, level, power, leftTime }: Rival): void {
    const { persent, ticketIcon } = SysRef.arenaManager;
    this.boxHead.dataSource = face;
    this.labName.text = nameOf(target.name, target.onlyid);
    this.labLev.text = `${level}级`;
    this.labCP.text = StrTools.toStr(Text.POWER, [power]);
    // The state is 1 once the rival's power reaches that of the HUNT_ATK line-up times `persent`,
    // and 0 below it. With a line-up of 1000 and a `persent` of 0.5, a rival of 500 gives 1 and
    // one of 499 gives 0.
    FontColor.of(this.labCP).colorState = Number(power >= getFormatCP(FmtType.HUNT_ATK) * persent);
    this.labScore.text = StrTools.toStr(Text.POINTS, [target.racepoint]);
    // With no free challenges left the label is emptied, and the ticket box shows in its stead.
    this.btnCha.label = leftTime ? StrTools.toStr(Text.FREE) : '';
    this.boxTicket.visible = !leftTime;
    this.imgTicket.resID = ticketIcon;
  }
}
