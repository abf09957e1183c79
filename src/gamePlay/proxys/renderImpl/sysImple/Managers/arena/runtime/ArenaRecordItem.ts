/*
 * Turns one entry of the fight log, which is told from the player's view, into two sides told from
 * the attacker's. `showData` works out who attacked and who won, builds the player and the other
 * as equal shapes, and hands them to the left and right boxes. The button replays the fight by the
 * log's index.
 */
import { LoginInfo } from '#game/kyr/login/LoginInfo';
import type { pbRaceFightLog } from '#game/kyr/netconnection/command';
import { TimerServer } from '#game/kyr/render/sysTools/TimerServer';
import { MyLogicData } from '#gamePlay/proxys/renderImpl/MyLogicData';
import { ArenaRecordItemUI } from '#ui/cells/ArenaRecordItemUI';
import { SysRef } from '../../../SysRef.ts';
import { nameOf } from '../../rank/RankEntry.ts';
import { FightType, OperType } from '../../video/VideoCmd.ts';
import { LogResult } from '../ArenaCmd.ts';

const WHEN = '[yy]-[momo]-[dd] [hh]:[mm]:[ss]';

/** A fight of the arena: the attacker at the left, the defender at the right. */
export class ArenaRecordItem extends ArenaRecordItemUI<pbRaceFightLog> {
  override onAwake(): void {
    this.btnLook.on('tap', this, () =>
      SysRef.videoManager.replay(FightType.ARENA, this.dataSource!.fightindex, OperType.ARENA),
    );
  }

  protected override showData(log: pbRaceFightLog): void {
    const { resulttype, changepoing: moved, targetonlyid } = log;
    const attacked = resulttype === LogResult.ATTACK_WON || resulttype === LogResult.ATTACK_LOST;
    // True if the defender lost, whichever of the two the player was. With DEFENCE_LOST the player
    // defended: `attacked` is false, so the other stands at the left as winner and the player at
    // the right as loser.
    const fell = resulttype === LogResult.ATTACK_WON || resulttype === LogResult.DEFENCE_LOST;
    // Head, frame and level come from the log, but the name is the one the player has now.
    const own = {
      face: { id: LoginInfo.loginOnlyID, head: log.myheadId, border: log.myheadframeid },
      name: MyLogicData.name,
      level: log.mylevel,
    };
    const other = {
      face: { id: targetonlyid, head: log.targetheadId, border: log.targetheadframeid },
      name: nameOf(log.targetname, targetonlyid),
      level: log.targetlevel,
    };
    this.boxLeft.dataSource = {
      ...(attacked ? own : other),
      attacks: true,
      won: fell,
      moved: fell ? moved : undefined,
    };
    this.boxRight.dataSource = {
      ...(attacked ? other : own),
      attacks: false,
      won: !fell,
      moved: fell ? moved : undefined,
    };
    // The log counts in seconds, the formatter in milliseconds.
    this.labTime.text = TimerServer.formatByMiniSec(WHEN, log.thetime * 1000);
  }
}
