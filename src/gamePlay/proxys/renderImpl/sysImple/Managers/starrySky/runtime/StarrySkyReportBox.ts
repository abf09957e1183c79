/*
 * Draws one fought battle as a list row: both names, line-ups, relic skills and fighting
 * strengths, the time, the rounds and, for some modes, the winner. `showData` fills the left side
 * and then the right through the same helpers. The two buttons read the row's data at the moment
 * of the tap, and both end in a replay request that differs only in its `operType`. The protected
 * methods are the steps that a derived row can replace.
 */
import type { pbFightBriefing, pbFightBriefingObj } from '#game/kyr/netconnection/command';
import { StrTools } from '#game/kyr/render/sysTools/StrTools';
import { TimerServer } from '#game/kyr/render/sysTools/TimerServer';
import { getFullResUrl } from '#game/resource/loader/ResType';
import type { TableSkill } from '#game/resource/pattern/itemLists';
import { StarrySkyReportBoxUI } from '#ui/cells/StarrySkyReportBoxUI';
import { SysRef } from '../../../SysRef.ts';
import { briefedGrid, briefedName, briefedRelics } from '../../video/briefings.ts';
import { OperType } from '../../video/VideoCmd.ts';

const ROUNDS_TEXT = 1037;
/** The modes whose rows mark the winner. */
const MARKED: readonly number[] = [OperType.DRAGON_VEIN, OperType.TEAM_ARENA, OperType.CLAN_WAR_PLUNDER];

/** `opertype` is where its replay leads back to, if not to the temple. */
export type ShownBriefing = pbFightBriefing & { opertype?: number };

/** A battle in brief, with its replay and its statistics. The rows of other modes derive from it. */
export class StarrySkyReportBox<Briefing extends ShownBriefing = ShownBriefing> extends StarrySkyReportBoxUI<Briefing> {
  override onAwake(): void {
    // A missing `opertype` and one of 0 both lead back to the temple, since `||` passes over 0 as
    // well.
    this.btnVedio.on('tap', this, () => this.onClick(this.dataSource!.opertype || OperType.STARRYSKY));
    this.btnData.on('tap', this, () => this.onClick(OperType.STATUS));
  }

  protected override showData(briefing: Briefing): void {
    const { timetick, rounds, roundsmax, winside, opertype = 0 } = briefing;
    const [left, right] = [briefing.leftPlayer, briefing.rightPlayer];
    this.showName(briefing);
    this.setFmtCards(left?.fightobjs ?? []);
    this.setFmtCards(right?.fightobjs ?? [], false);
    this.labMyCP.text = StrTools.getCurrencyStr(Number(left?.fightscore ?? 0));
    this.labFoeCP.text = StrTools.getCurrencyStr(Number(right?.fightscore ?? 0));
    // `timetick` counts seconds and the formatter takes milliseconds, so 90 is passed as 90000.
    this.labTime.text = TimerServer.formatByMiniSec('[yy]-[momo]-[dd] [hh]:[mm]', timetick * 1000);
    this.labRound.text = `${rounds}/${roundsmax}${StrTools.toStr(ROUNDS_TEXT)}`;
    // A `winside` of 0 means that the left side won. In a mode outside `MARKED`, `undefined` is
    // passed instead of `false`, which hides both marks rather than showing a defeat.
    this.showWinner(MARKED.includes(opertype) ? winside === 0 : undefined);
  }

  protected showName({ leftPlayer, rightPlayer }: Briefing): void {
    this.labMyName.text = leftPlayer ? briefedName(leftPlayer) : '';
    this.labStageName.text = rightPlayer ? briefedName(rightPlayer) : '';
  }

  /** Without a word on it, neither side is marked. */
  protected showWinner(leftWon?: boolean): void {
    const mark = (won?: boolean) => getFullResUrl('uiClip', 'xingkong', won ? 'img_sheng.png' : 'img_bai.png');
    this.imgLeft.visible = this.imgRigth.visible = leftWon !== undefined;
    if (leftWon === undefined) return;
    this.imgLeft.skin = mark(leftWon);
    this.imgRigth.skin = mark(!leftWon);
  }

  /**
   * `own` picks the widgets of the left or the right side, and also goes to `briefedGrid`, which
   * lays the heroes out for that side.
   */
  protected setFmtCards(objs: readonly pbFightBriefingObj[], own = true): void {
    const [heroes, skills, none] = own
      ? [this.listMyFmt, this.listMySkill, this.labMySkill]
      : [this.listTargets, this.listFoeSkill, this.labFoeSkill];
    heroes.array = briefedGrid(objs, own);
    skills.array = this.getRelicSkill(objs);
    none.visible = !skills.array.length;
  }

  protected getRelicSkill(objs: readonly pbFightBriefingObj[]): (TableSkill | null)[] {
    return briefedRelics(objs);
  }

  protected onClick(operType: number): void {
    const { resulttype, fightindex } = this.dataSource!;
    SysRef.videoManager.replay(resulttype, fightindex, operType);
  }
}
