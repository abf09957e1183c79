import { clock } from '#engine';
import type { pbFightResult, stRepeatedFightResult } from '#game/kyr/netconnection/command';
import { SysRef } from '../../SysRef.ts';
import { getInsTpl } from './CombatChlgManager.ts';
import { CombatFieldBase } from './CombatFieldBase.ts';
import type { Played } from './CombatInfoManager.ts';
import type { InsTpl } from './InsTpl.ts';
import { roundsOf } from './report.ts';
import { scoreInWords } from './result/course.ts';

/** One battle of a series. Where a side has no team there is no report, only the side that has won: 0 the left. */
type Bout = Pick<stRepeatedFightResult, 'winside' | 'fightresult'>;

interface Series {
  bouts: readonly Bout[];
  insTpl: InsTpl;
  isReplay: boolean;
  inning: number;
}

const leftHasWon = ({ fightresult, winside }: Bout) => (fightresult ? Boolean(fightresult.win) : winside === 0);

/** How it stands after these, such as "2:1". */
function scoreOf(bouts: readonly Bout[]): string {
  const wins = bouts.filter(leftHasWon).length;
  return `${wins}:${bouts.length - wins}`;
}

/** The field of a mode in which several teams fight one after the other, with a running score and one result for all. */
export abstract class SeriesField extends CombatFieldBase {
  /** `false` where the result has come with the reports. */
  protected readonly asksResult: boolean = true;
  private series?: Series;
  /** The latest one, for its result. */
  private fought: readonly Bout[] = [];

  /** Which battle of the series is played, from 0. */
  get inning(): number {
    return this.series?.inning ?? 0;
  }

  override get outcome(): string[] {
    // a floor that the server has skipped comes without battles
    const fought = this.lastChlgInfo ? this.fought : [];
    const lost = fought.findIndex((bout) => !leftHasWon(bout)) + 1;
    const score = fought.length > 1 ? [scoreInWords(scoreOf(fought))] : [];
    return lost ? [...score, `队伍${lost}战败`] : score;
  }

  /** The last battle is over. Unless it was a replay, the result has been asked for. */
  protected handleSeriesFinish(_leftWins: number, _rightWins: number): void {}

  override setFights(bouts: readonly Bout[], insTpl: InsTpl, isReplay = false): void {
    clock.cancel(this, this.nextFight);
    this.series = { bouts: [...bouts], insTpl, isReplay, inning: 0 };
    this.fought = bouts;
    this.playInning(this.series);
  }

  private playInning({ bouts, insTpl, isReplay, inning }: Series): void {
    const report = bouts[inning]?.fightresult;
    const isLast = inning >= bouts.length - 1;
    if (report && roundsOf(report).length) {
      this.playReport(report, getInsTpl(report.insid) ?? insTpl, isReplay, 0, !isLast || !this.asksResult);
      this.showScore();
      return;
    }
    if (isLast && isReplay) this.checkCloseFieldRelative();
    else if (isLast && this.asksResult) SysRef.combatChlgManager.reqChlgRet(insTpl);
    this.handleChlgFinish(this.isOpen);
  }

  protected override handleChlgFinish(_wasOpen: boolean): void {
    if (this.series) clock.frameOnce(1, this, this.nextFight);
  }

  private nextFight(): void {
    const { series } = this;
    if (!series) return;
    if (++series.inning < series.bouts.length) {
      this.playInning(series);
      return;
    }
    this.showScore();
    this.series = undefined;
    const wins = series.bouts.filter(leftHasWon).length;
    this.handleSeriesFinish(wins, series.bouts.length - wins);
  }

  /** A battle that doesn't belong to the series ends it. */
  override setCombatInfo(
    report: pbFightResult,
    insTpl: InsTpl,
    isReplay = false,
    video = 0,
    nonCallBack = false,
  ): void {
    if (report !== this.series?.bouts[this.inning]?.fightresult) {
      this.series = undefined;
      this.fought = [];
    }
    super.setCombatInfo(report, insTpl, isReplay, video, nonCallBack);
  }

  override finishChlg(keepField = false, noCallBack = false): void {
    if (noCallBack) this.series = undefined;
    super.finishChlg(keepField, noCallBack);
  }

  override afterOpen(): void {
    this.showScore();
    super.afterOpen();
  }

  override afterClose(): void {
    SysRef.combatInfoManager.played = undefined;
    super.afterClose();
  }

  /** The score is this field's only while it is on the screen: it may go on behind another one. */
  private showScore(): void {
    if (this.isOpen) SysRef.combatInfoManager.played = this.played;
  }

  /** What stands over the battle. */
  protected get played(): Played | undefined {
    const { bouts, inning } = this.series ?? {};
    const round = Math.min(this.inning, (bouts?.length ?? 0) - 1);
    return bouts && { res: scoreOf(bouts.slice(0, inning)), round };
  }
}
