import type { View } from '#engine';
import { kuafujingji2UI } from '#ui/kuafujingji2UI';
import { SysRef } from '../../../SysRef.ts';
import type { ViewClass } from '../../../UIApe.ts';
import { ManagerBase } from '../../ManagerBase.ts';
import { RecordType } from '../LadderCmd.ts';
import { isMe, robotRow } from '../rivals.ts';
import { LadderVideoPanel } from './LadderVideoPanel.ts';
import {
  type Report,
  type ReportRow,
  type ReportSide,
  type RobotLook,
  rankOutcome,
  scoreOutcome,
} from './reportRows.ts';

/** A layout without tabs lists only the player's own. */
type ReportView = View &
  Pick<kuafujingji2UI, 'listReport' | 'boxEmptyTip'> &
  Partial<Pick<kuafujingji2UI, 'tabReport'>>;

const newestFirst = (reports: readonly Report[]) => reports.toSorted((a, b) => b.thetime - a.thetime);

/**
 * The reports of series between players: the player's own, and those of the top players. Another mode derives from it, and
 * has its own `videoPanel`, `robotOf` and `reqTop`.
 */
export class LadderReportPanel extends ManagerBase<ReportView> {
  private myRecord: readonly Report[] = [];
  /** Unknown until the first answer. */
  private dazenRecord?: readonly Report[];

  constructor(uiClass: ViewClass<ReportView> = kuafujingji2UI) {
    super(uiClass, { free: true, single: false });
  }

  /** With `refresh` it is only drawn again. */
  showMe(mine: readonly Report[], top?: readonly Report[], refresh = false): void {
    this.myRecord = newestFirst(mine);
    this.dazenRecord = top && newestFirst(top);
    if (refresh) this.redraw();
    else this.openMe();
  }

  protected get videoPanel(): LadderVideoPanel {
    return LadderVideoPanel.getMe();
  }

  protected robotOf(botid: number): RobotLook | undefined {
    return robotRow(botid);
  }

  /** Its answer is to come through `showMe`. */
  protected reqTop(): void {
    SysRef.ladderManager.reqRecords(RecordType.TOP);
  }

  override initPanel(): void {
    this.view.tabReport?.on('change', this, this.reqInfo);
  }

  override preOpen(): void {
    const { tabReport, listReport } = this.view;
    if (tabReport) tabReport.selectedIndex = RecordType.MINE;
    listReport.scrollTo(0);
  }

  private get showsTop(): boolean {
    return this.view.tabReport?.selectedIndex === RecordType.TOP;
  }

  private reqInfo(): void {
    if (this.showsTop) this.reqTop();
    this.draw();
    this.view.listReport.scrollTo(0);
  }

  override draw(): void {
    const reports = this.showsTop ? this.dazenRecord : this.myRecord;
    this.view.listReport.array = reports?.flatMap((report) => this.rowOf(report) ?? []);
    this.view.boxEmptyTip.visible = reports?.length === 0;
  }

  /** In his own list the player stands at the left, in the other the winner. */
  private rowOf(report: Report): ReportRow | undefined {
    const { attacker, target, attackerwin, thetime, changescore } = report;
    if (!attacker || !target) return undefined;
    const sideOf = (who: typeof attacker, win: boolean, change: number): ReportSide => ({
      ...who,
      win,
      robot: who.botid ? this.robotOf(who.botid) : undefined,
      outcome: changescore === undefined ? rankOutcome(who.rank) : scoreOutcome(change, win),
    });
    const sides = [sideOf(attacker, attackerwin, changescore ?? 0), sideOf(target, !attackerwin, 0)];
    const [left, right] = (this.showsTop ? attackerwin : isMe(attacker.onlyid)) ? sides : sides.reverse();
    return { thetime, left: left!, right: right!, look: () => this.videoPanel.openPanel(report) };
  }
}
