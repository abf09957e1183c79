import type { pbTiantiRecords } from '#game/kyr/netconnection/command';
import { kuafujingji3UI } from '#ui/kuafujingji3UI';
import { ManagerBase } from '../../ManagerBase.ts';
import { OperType } from '../../video/VideoCmd.ts';
import { scoreOf } from '../ladderRules.ts';
import { sideName } from '../rivals.ts';

/** The fights of one series, each with its replay. Another mode derives from it, and has its own `operType` and `typeName`. */
export class LadderVideoPanel extends ManagerBase<kuafujingji3UI> {
  private report?: pbTiantiRecords;

  constructor() {
    super(kuafujingji3UI, { atlas: 'xingkong.json', free: true, single: false });
  }

  /** Where a replay leads back to. */
  protected get operType(): number {
    return OperType.LADDER;
  }

  protected get typeName(): string {
    return '跨服天梯';
  }

  openPanel(report: pbTiantiRecords): void {
    this.report = report;
    this.openMe();
  }

  override beforeOpen(): boolean {
    return this.report !== undefined;
  }

  override draw(): void {
    const { view, operType: opertype, typeName } = this;
    const { attacker, target, briefings } = this.report!;
    view.labLeftName.text = attacker ? sideName(attacker) : '';
    view.labRightName.text = target ? sideName(target) : '';
    view.labScore.text = scoreOf(briefings);
    view.listReport.array = briefings.map((briefing, i) => ({ ...briefing, teamidx: i + 1, opertype, typeName }));
    view.listReport.scrollTo(0);
  }
}
