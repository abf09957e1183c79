/*
 * Fills one row of the replay list from a record and passes its taps on to the video manager. The
 * row keeps no state: each handler reads dataSource at the moment of the tap, so it acts on the
 * record shown then. Whether a record is liked or collected is asked of the manager at each
 * showData.
 */
import type { pbFightBriefing } from '#game/kyr/netconnection/command';
import { TimerServer } from '#game/kyr/render/sysTools/TimerServer';
import { VideoBoxUI } from '#ui/cells/VideoBoxUI';
import { SysRef } from '../../SysRef.ts';
import { MapActType } from '../map/MapActType.ts';
import { FightType, OperType } from './VideoCmd.ts';

const WHEN = '[yy].[momo].[dd]  [hh]:[mm]:[ss]';

/** A record of the replay hall. */
export class VideoBox extends VideoBoxUI<pbFightBriefing> {
  override onAwake(): void {
    const hall = SysRef.videoManager;
    this.btnShare.on('tap', this, () => hall.showShare(this.dataSource!, this.btnShare));
    this.btnLike.on('tap', this, () => hall.like(this.dataSource!));
    this.btnCollect.on('tap', this, () => hall.toggleCollected(this.dataSource!));
    this.btnData.on('tap', this, () => this.replay(OperType.STATUS));
    this.btnReplay.on('tap', this, () => this.replay(OperType.VIDEO));
  }

  protected override showData(record: pbFightBriefing): void {
    const { fightindex, resulttype, timetick, winside, leftPlayer, rightPlayer } = record;
    const hall = SysRef.videoManager;
    // The record's time is multiplied by 1000 because the formatter counts in milliseconds.
    this.labTime.text = TimerServer.formatByMiniSec(WHEN, timetick * 1000);
    this.labType.text = MapActType.getMapNameBySultType(resulttype);
    this.labLike.text = record.thumbupcount;
    this.labShare.text = record.sharecount;
    this.labRound.text = `${record.rounds}/${record.roundsmax}`;
    // False keeps canLike silent, so drawing rows brings up no message.
    this.imgTip.visible = hall.canLike(false) && !hall.hasLike(fightindex);
    this.btnLike.gray = !this.imgTip.visible;
    this.btnCollect.label = hall.hasCollect(fightindex) ? '已收藏' : '收藏';
    const arena = resulttype === FightType.ARENA;
    // A winside of 0 means the left side has won; any other number gives it to the right.
    this.boxLeft.dataSource = { ...leftPlayer!, arena, left: true, win: !winside };
    this.boxRight.dataSource = { ...rightPlayer!, arena, left: false, win: Boolean(winside) };
  }

  private replay(returnCode: number): void {
    const { resulttype, fightindex } = this.dataSource!;
    SysRef.videoManager.replay(resulttype, fightindex, returnCode);
  }
}
