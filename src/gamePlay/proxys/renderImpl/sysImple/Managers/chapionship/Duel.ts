/*
 * Draws one match on the controls it is given and starts its replay. The constructor wires the two
 * buttons, then each call of show stores the fight's id, or 0 while the match is undecided. Taps
 * and playOnce go by that stored id, so show has to run before either can start a replay. The
 * video manager does the playing.
 */
import type { Button, Label } from '#engine';
import type { stCrsChampionBriefing } from '#game/kyr/netconnection/command';
import type { Id } from '#game/kyr/netconnection/Id';
import { SendMsgTools } from '#game/kyr/render/sysTools/SendMsgTools';
import { SysRef } from '../../SysRef.ts';
import { FightType, OperType } from '../video/VideoCmd.ts';
import { WinSide } from './ChapionShipCmd.ts';
import type { RaceBox } from './cells/RaceBox.ts';
import { hasWon, isDecided } from './chapionRules.ts';
import { playerOf, sideRecord } from './lineUps.ts';

interface Controls {
  boxLeft: RaceBox;
  boxRight: RaceBox;
  btnLook: Button;
  btnData: Button;
  labRounds: Label;
}

interface Match {
  briefinginfo: stCrsChampionBriefing | null;
  winside: number;
}

/** A match of a server's championship with the ways to watch it, as the live feed and the match's own window show it. */
export class Duel {
  private fightId: Id = 0;
  private lastPlayed: Id = 0;

  constructor(private readonly view: Controls) {
    view.btnLook.on('tap', this, () => this.lookReq(OperType.CHAPIONSHIP));
    view.btnData.on('tap', this, () => this.lookReq(OperType.STATUS));
  }

  /** `rounds` says how long its battle has taken. */
  show(match: Match, rounds: string): void {
    const { view } = this;
    const { leftPlayer, rightPlayer, fightId } = match.briefinginfo!;
    this.fightId = isDecided(match) ? fightId : 0;
    view.boxLeft.dataSource = sideRecord(playerOf(leftPlayer), true, hasWon(match, WinSide.LEFT));
    view.boxRight.dataSource = sideRecord(playerOf(rightPlayer), false, hasWon(match, WinSide.RIGHT));
    // An id of 0 disables both buttons, and lookReq checks for it again before it asks for a
    // replay.
    view.btnLook.disabled = view.btnData.disabled = !this.fightId;
    view.labRounds.text = isDecided(match) ? rounds : '';
  }

  /** Plays it, unless this has played it before. */
  playOnce(): void {
    // Just the latest id is remembered: after fights 7 and 8 have played, 7 would play once more.
    if (this.fightId && this.fightId !== this.lastPlayed) this.lookReq(OperType.CHAPIONSHIP);
  }

  private lookReq(operType: number): void {
    if (!this.fightId) {
      SendMsgTools.message('比赛尚未开始');
      return;
    }
    // Looking at the data does not count as having played the fight, so playOnce may still start
    // it.
    if (operType === OperType.CHAPIONSHIP) this.lastPlayed = this.fightId;
    SysRef.videoManager.replay(FightType.CHAPION, this.fightId, operType);
  }
}
