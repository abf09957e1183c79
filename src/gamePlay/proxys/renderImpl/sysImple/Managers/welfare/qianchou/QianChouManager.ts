import type { stQianChouSync } from '#game/kyr/netconnection/command';
import { qianchouUI } from '#ui/qianchouUI';
import { SysRef } from '../../../SysRef.ts';
import { ManagerBase } from '../../ManagerBase.ts';
import { RDBinder } from '../../redDot/RDBinder.ts';
import { RDType } from '../../redDot/RDType.ts';
import { QianChou, WelfareCmd } from '../WelfareCmd.ts';
import type { DrawDay } from './QianChouRwdBox.ts';

/** Tickets for a thousand draws, some each day. A day that was missed can be made up. */
export class QianChouManager extends ManagerBase<qianchouUI> {
  private info?: stQianChouSync;

  constructor() {
    super(qianchouUI, { free: true });
  }

  override initManager(): void {
    SysRef.welfareManager.addPage('qckh', this);
    this.listen(WelfareCmd.QIANCHOU_INFO, (info) => {
      this.info = info;
      this.redraw();
      RDBinder.recheck(this);
    });
    RDBinder.watch(this, RDType.QIANCHOU, () => this.days.some(({ canGet }) => canGet));
  }

  /** There is nothing left of it, and it has no tab. */
  get isallget(): boolean {
    return Boolean(this.info?.isallget ?? true);
  }

  private get days(): DrawDay[] {
    if (!this.info) return [];
    const { unlockIndex, gotmaxindex, missindex } = this.info;
    const item = { dwBaseId: this.getGpV(QianChou.ITEM), dwCount: this.getGpV(QianChou.COUNT) };
    return Array.from({ length: this.getGpV(QianChou.DAYS) }, (_, at) => {
      const day = at + 1;
      const isLeft = day > gotmaxindex || missindex.includes(day);
      return { day, item, canGet: day <= unlockIndex && isLeft, hasGet: day <= unlockIndex && !isLeft };
    });
  }

  override draw(): void {
    const { days, view } = this;
    view.listRwd.array = days;
    view.labTaken.text = `${days.filter(({ hasGet }) => hasGet).length}/${days.length}`;
  }

  override afterOpen(): void {
    const { days } = this;
    // the days that can be claimed come before those that are locked
    const first = days.findIndex(({ hasGet }) => !hasGet);
    this.view.listRwd.scrollTo(first < 0 ? days.length - 1 : first);
  }

  claim(day: number): void {
    this.request(WelfareCmd.QIANCHOU_CLAIM, { index: day }, WelfareCmd.QIANCHOU_INFO);
  }
}
