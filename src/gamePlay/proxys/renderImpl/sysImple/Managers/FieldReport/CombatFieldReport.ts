import type { pbFightResult } from '#game/kyr/netconnection/command';
import { PfApi } from '#pf/PfApi';
import { zhanbaoUI } from '#ui/zhanbaoUI';
import { ManagerBase } from '../ManagerBase.ts';
import { type LogRow, logRows } from './logRows.ts';
import type { FieldReportBox } from './runtime/FieldReportBox.ts';

/** A battle to read, round by round. */
export class CombatFieldReport extends ManagerBase<zhanbaoUI> {
  private report!: pbFightResult;
  /** The row at which each round begins. */
  private headers: number[] = [];
  private _round = 0;

  constructor() {
    super(zhanbaoUI, { atlas: 'zhanbao.json', free: true, special: true });
  }

  open(report: pbFightResult): void {
    this.report = report;
    this.openMe();
  }

  /** The round at the top, from 0. There is none before the first or after the last. */
  get round(): number {
    return this._round;
  }
  set round(round: number) {
    const row = this.headers[round];
    if (row === undefined) return;
    this.view.listReport.scrollTo(row);
    this.markRound(round);
  }

  /** Whoever scrolls by hand goes on from what he reads. */
  private follow(): void {
    const { scrollBar, startIndex } = this.view.listReport;
    const isAtEnd = scrollBar.value >= scrollBar.max;
    this.markRound(isAtEnd ? this.headers.length - 1 : this.headers.findLastIndex((row) => row <= startIndex));
  }

  private markRound(round: number): void {
    this._round = round;
    this.view.btnLast.disabled = round <= 0;
    this.view.btnNext.disabled = round === this.headers.length - 1;
  }

  override initPanel(): void {
    const { listReport, btnLast, btnNext, btnClose } = this.view;
    const ruler = listReport.createCell() as FieldReportBox;
    listReport.asFun = (row: LogRow) => {
      ruler.dataSource = row;
      return ruler.height;
    };
    listReport.scrollBar.on('change', this, this.follow);
    btnLast.on('tap', this, () => this.round--);
    btnNext.on('tap', this, () => this.round++);
    // the host's own buttons lie in that corner
    if (PfApi.getMe().wxApp) btnClose.top = btnClose.top! + 2 * btnClose.height;
  }

  override draw(): void {
    const rows = logRows(this.report);
    this.headers = rows.flatMap(({ isRound }, i) => (isRound ? i : []));
    const { listReport, btnLast, btnNext } = this.view;
    listReport.array = rows;
    btnLast.disabled = btnNext.disabled = true;
    this.round = 0;
  }

  override afterClose(): void {
    this.round = 0;
  }
}
