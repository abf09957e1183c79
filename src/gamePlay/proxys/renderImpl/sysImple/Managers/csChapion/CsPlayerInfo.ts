/*
 * Turns the battles of a match into list rows and draws each row with both players, the rounds and
 * two buttons. teamRows settles for the feed and the match window whether a result is withheld,
 * and the cell then hides what would tell it. Both buttons go through one check and differ only in
 * the operation they ask of the replay.
 */
import type { pbFightBriefing, pbFightBriefingPlayer } from '#game/kyr/netconnection/command';
import { SendMsgTools } from '#game/kyr/render/sysTools/SendMsgTools';
import { CsPlayerInfoUI } from '#ui/cells/CsPlayerInfoUI';
import { SysRef } from '../../SysRef.ts';
import { WinSide } from '../chapionship/ChapionShipCmd.ts';
import { hasWon, isDecided } from '../chapionship/chapionRules.ts';
import { sideRecord } from '../chapionship/lineUps.ts';
import { FightType, OperType } from '../video/VideoCmd.ts';

/** The ids of robots are below this. */
const FIRST_PLAYER = 99_999;

interface TeamRow {
  /** From 1. */
  index: number;
  battle: pbFightBriefing;
  /** Its end isn't to be told yet. */
  noResult: boolean;
  /** Robots stand as monsters do. */
  turnsRobots: boolean;
}

/**
 * A battle without a fightindex withholds its result even when isOpen is false.
 */
export const teamRows = (battles: readonly pbFightBriefing[], isOpen: boolean, turnsRobots = false): TeamRow[] =>
  battles.map((battle, i) => ({ index: i + 1, battle, noResult: isOpen || !battle.fightindex, turnsRobots }));

/** One of the three battles of a match, with its replay and its statistics. */
export class CsPlayerInfo extends CsPlayerInfoUI<TeamRow> {
  override onAwake(): void {
    this.btnLook.on('tap', this, () => this.look(OperType.CS_CHAPION));
    this.btnData.on('tap', this, () => this.look(OperType.STATUS));
  }

  protected override showData({ index, battle, noResult, turnsRobots }: TeamRow): void {
    const recordOf = (player: pbFightBriefingPlayer | null, side: number) => {
      // An absent player gives NaN, which is never below the limit, so that side isn't turned.
      const isTurned = turnsRobots && Number(player?.onlyid) < FIRST_PLAYER;
      // Undefined says that the result is withheld; false would be a defeat.
      return sideRecord(player, !isTurned, noResult ? undefined : hasWon(battle, side));
    };
    this.boxLeft.dataSource = recordOf(battle.leftPlayer, WinSide.LEFT);
    this.boxRight.dataSource = recordOf(battle.rightPlayer, WinSide.RIGHT);
    this.teamIndex0.text = this.teamIndex1.text = `队伍${index}`;
    this.labRounds.visible = !noResult;
    this.rounds.text = noResult ? '' : `${battle.rounds}/${battle.roundsmax}`;
    this.btnLook.disabled = this.btnData.disabled = noResult;
  }

  private look(operType: number): void {
    const { battle } = this.dataSource!;
    // A battle can have its fightindex, and so enabled buttons, before it is decided; a tap then
    // gets the message.
    if (battle.fightindex && isDecided(battle))
      SysRef.videoManager.replay(FightType.CS_CHAPION, battle.fightindex, operType);
    else SendMsgTools.message('比赛尚未开始');
  }
}
