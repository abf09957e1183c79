/*
 * Shows one candidate for vassalage, with his lord, strength, stage and time away, and lets the
 * player look closer at him. A tap passes on two ids: whom he wants, and who has to be beaten for
 * it.
 */
import type { pbCretSimpleInfo, stLordAndSlave } from '#game/kyr/netconnection/command';
import { DAY, MINUTE } from '#game/kyr/render/sysTools/durations';
import { serverTime } from '#game/kyr/render/sysTools/serverTime';
import { TimerServer } from '#game/kyr/render/sysTools/TimerServer';
import { DilaoRecCellUI } from '#ui/cells/DilaoRecCellUI';
import { SysRef } from '../../SysRef.ts';
import { DilaoCmd, DilaoQuery } from './DilaoCmd.ts';
import { picture, Sign, showFace } from './dilaoViews.ts';
import { TarInfoPanel } from './TarInfoPanel.ts';

export interface Candidate {
  info: stLordAndSlave;
  role: pbCretSimpleInfo;
  /**
   * Missing if he is free.
   */
  lord?: pbCretSimpleInfo;
}

/** Somebody who could be a vassal. If he has a lord, it is that one who has to be beaten. */
export class DilaoRecCell extends DilaoRecCellUI<Candidate> {
  override onAwake(): void {
    this.cha.on('tap', this, () => {
      // who has asked for others chooses among those
      if (SysRef.dilaoManager.isOnItsWay(DilaoCmd.REQ_OPER, { qType: DilaoQuery.EQ_REC })) return;
      // For a free man `lordOnlyId` is falsy, and he is his own rival; a vassal of another gives
      // his lord's id.
      const { onlyId, lordOnlyId } = this.dataSource!.info;
      TarInfoPanel.getMe().ask(onlyId, lordOnlyId || onlyId);
    });
  }

  protected override showData({ info, role, lord }: Candidate): void {
    // In seconds, and never negative, should `offlineTime` lie ahead of the server time known
    // here.
    const away = Math.max(0, serverTime() - info.offlineTime);
    showFace(this.head, this.border, role.headId, role.headFrameId);
    this.labName.text = role.szName;
    this.name1.text = lord?.szName ?? '暂无领主';
    this.sign.skin = picture(info.lordOnlyId ? Sign.HELD : Sign.FREE);
    this.labAway.text = away < MINUTE ? '在线' : '离线';
    this.time.visible = away >= MINUTE;
    // The formatter takes milliseconds. Three days away read as days and hours, two hours as hours
    // and minutes.
    this.time.text = TimerServer.formatByMiniSec(away >= DAY ? '[day]天[hh]时' : '[hh]时[mm]分', away * 1000, true);
    this.cp.text = info.scoreVal;
    this.labStage.text = `【关卡：${info.nVal}】`;
  }
}
