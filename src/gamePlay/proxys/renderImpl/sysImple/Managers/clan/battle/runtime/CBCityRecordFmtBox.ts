/*
 * Shows a fight over a city with both teams, their kills and a button that replays it. Both halves
 * are filled by the same method, which picks its fields by the prefix left or right.
 */
import type { pbFightBriefingPlayer, stClanWarRecordBriefing } from '#game/kyr/netconnection/command';
import { getFullResUrl } from '#game/resource/loader/ResType';
import { CBCityRecordFmtBoxUI } from '#ui/cells/CBCityRecordFmtBoxUI';
import { SysRef } from '../../../../SysRef.ts';
import { briefedCard } from '../../../video/briefings.ts';
import { OperType } from '../../../video/VideoCmd.ts';
import { asDate, fighterName } from '../city/cityWords.ts';

/** One fight over a city. */
export class CBCityRecordFmtBox extends CBCityRecordFmtBoxUI<stClanWarRecordBriefing> {
  override onAwake(): void {
    this.btnLook.on('tap', this, () => {
      const briefing = this.dataSource?.briefing;
      if (briefing) SysRef.videoManager.replay(briefing.resulttype, briefing.fightindex, OperType.CLAN_WAR);
    });
  }

  protected override showData({ briefing, leftVal, rightVal }: stClanWarRecordBriefing): void {
    // A briefing without a left player is treated as no briefing at all: no replay button, no date
    // and both halves hidden, while the kill counts still show.
    const shown = briefing?.leftPlayer ? briefing : null;
    this.btnLook.visible = shown !== null;
    this.labYear.text = shown ? asDate('[yy]-[momo]-[dd] [hh]:[mm]', shown.timetick) : '';
    this.labLeftKill.text = leftVal;
    this.labRightKill.text = rightVal;
    // Side 0 means that the left has won; any other value gives the win to the right, so one side
    // is always the winner.
    this.showSide('left', shown?.leftPlayer, shown?.winside === 0);
    this.showSide('right', shown?.rightPlayer, shown?.winside !== 0);
  }

  private showSide(side: 'left' | 'right', player: pbFightBriefingPlayer | null | undefined, hasWon: boolean): void {
    this[`${side}Half`].visible = Boolean(player);
    if (!player) return;
    this[`${side}Name`].text = fighterName(player);
    this[`${side}BoxCP`].cp = Number(player.fightscore);
    this[`${side}Win`].skin = getFullResUrl('uiACBase', hasWon ? 'img_sheng.png' : 'img_bai.png');
    // Members with a negative position are left out: positions 0, 3 and -1 give two cards.
    this[`${side}Cards`].array = player.fightobjs.filter(({ fightpos }) => fightpos >= 0).map(briefedCard);
  }
}
