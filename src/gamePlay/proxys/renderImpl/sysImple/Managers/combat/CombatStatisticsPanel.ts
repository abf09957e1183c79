/*
 * Compares both sides of a finished battle, fighter by fighter. `showStatistics` keeps the report
 * and opens the panel, and `draw` fills everything from that kept report. A change of tab only
 * asks for a redraw, which sorts both lists anew by the chosen value.
 */
import type { pbFightResult } from '#game/kyr/netconnection/command';
import { SendMsgTools } from '#game/kyr/render/sysTools/SendMsgTools';
import { StrTools } from '#game/kyr/render/sysTools/StrTools';
import { getFullResUrl } from '#game/resource/loader/ResType';
import { PK10UI } from '#ui/PK10UI';
import { CombatFieldReport } from '../FieldReport/CombatFieldReport.ts';
import { ManagerBase } from '../ManagerBase.ts';
import { getInsTpl } from './CombatChlgManager.ts';
import { roundsOf } from './report.ts';
import { statisticsOf } from './statistics.ts';

const Text = { ROUNDS: 43, NO_STATISTICS: 1518 } as const;

/** What the tabs sort by. */
const VALUES = ['dmg', 'heal', 'suffer'] as const;

const verdict = (won: boolean) => getFullResUrl('uiACBase', won ? 'img_sheng.png' : 'img_bai.png');

/** What each fighter of a battle has dealt, healed and taken. */
export class CombatStatisticsPanel extends ManagerBase<PK10UI> {
  private report!: pbFightResult;

  constructor() {
    super(PK10UI, { atlas: 'zhandou.json', standsAlone: true, free: true });
  }

  /** A battle that the server has skipped left none. */
  showStatistics(report?: pbFightResult): void {
    if (!report || !roundsOf(report).length) {
      SendMsgTools.msgByID(Text.NO_STATISTICS);
      return;
    }
    // Has to be set before the panel opens: `draw` and the report button use it without a check.
    this.report = report;
    this.openMe();
  }

  override initPanel(): void {
    const { btnConfirm, btnReport, tabValueType } = this.view;
    btnConfirm.on('tap', this, this.closeMe);
    // The report is looked up at the tap, so the button follows whichever one was shown last.
    btnReport.on('tap', this, () => CombatFieldReport.getMe().open(this.report));
    // Chosen before the listener is added, so that this doesn't itself set off a redraw.
    tabValueType.selectedIndex = 0;
    tabValueType.on('change', this, this.redraw);
  }

  override draw(): void {
    const { view, report } = this;
    view.boxMy.dataSource = report.leftside;
    view.boxFoe.dataSource = report.rightside;
    view.boxMy.visible = Boolean(report.leftside);
    view.boxFoe.visible = Boolean(report.rightside);
    view.imgMyState.skin = verdict(report.win);
    view.imgFoeState.skin = verdict(!report.win);
    view.labRound.text = StrTools.toStr(Text.ROUNDS, [roundsOf(report).length, getInsTpl(report.insid)?.maxRound]);
    // An index without an entry, such as -1, falls back to damage.
    const value = VALUES[view.tabValueType.selectedIndex] ?? VALUES[0];
    // Highest first: 300 against 500 gives 200, which puts the 500 ahead. `toSorted` sorts a copy,
    // and equal fighters keep their order.
    const [own, foes] = statisticsOf(report).map((side) => side.toSorted((a, b) => b[value] - a[value]));
    view.listSelf.array = own!;
    view.listTarget.array = foes!;
  }
}
