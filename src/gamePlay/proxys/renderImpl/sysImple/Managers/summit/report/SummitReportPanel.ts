/*
 * Shows match records on two tabs and keeps a list for each under the operation that asks for it.
 * Opening the panel or turning to a tab asks the server only if that list hasn't come yet, and the
 * answer is stored and drawn through `redraw`. Forgetting what is fresh leaves the lists
 * themselves in place, so older matches can stay on view until the new answer comes.
 */
import type { pbSummitOperate, stSummitSingleBriefing } from '#game/kyr/netconnection/command';
import { dianfengzhizhanzhanbaoUI } from '#ui/dianfengzhizhanzhanbaoUI';
import { ManagerBase } from '../../ManagerBase.ts';
import { SummitCmd as Cmd } from '../SummitCmd.ts';

/** What each tab asks for. */
const TABS: readonly number[] = [Cmd.REQ_SUMMIT_TYPE_MY_BRIEFING, Cmd.REQ_SUMMIT_TYPE_TOP_BRIEFING];

/**
 * Needs at least one battle, which is why `takeList` filters before it sorts.
 */
const timeOf = ({ briefing }: stSummitSingleBriefing) => briefing[0]!.timetick;

/** The matches of the player, and those of the best. */
export class SummitReportPanel extends ManagerBase<dianfengzhizhanzhanbaoUI> {
  private readonly lists = new Map<number, readonly stSummitSingleBriefing[]>();
  /** What has come since it was opened, or since midnight. */
  private readonly fresh = new Set<number>();

  constructor() {
    super(dianfengzhizhanzhanbaoUI, { free: true });
  }

  override initManager(): void {
    this.listen(Cmd.RET_SUMMIT, this.takeList);
  }

  private takeList({ operate, ret, briefing: matches }: pbSummitOperate): void {
    // A failed answer isn't marked fresh, so the next turn to its tab asks again.
    if (ret || !TABS.includes(operate)) return;
    this.fresh.add(operate);
    this.lists.set(
      operate,
      matches.filter(({ briefing }) => briefing.length).sort((a, b) => timeOf(b) - timeOf(a)),
    );
    // An answer for the other tab does no harm, as `draw` looks up the list of the selected one.
    this.redraw();
  }

  private get operate(): number {
    return TABS[this.view.tabReport.selectedIndex]!;
  }

  override initPanel(): void {
    this.view.tabReport.on('change', this, () => this.isOpen && this.turnToTab());
  }

  override preOpen(): void {
    this.view.tabReport.selectedIndex = 0;
  }

  override afterOpen(): void {
    this.view.listReport.scrollTo(0);
  }

  override askServer(): void {
    this.fresh.clear();
    this.askForTab();
  }

  private turnToTab(): void {
    this.askForTab();
    this.draw();
    this.view.listReport.scrollTo(0);
  }

  private askForTab(): void {
    const { operate } = this;
    if (!this.fresh.has(operate)) this.sendRpcNotice(Cmd.REQ_SUMMIT, { operate });
  }

  override draw(): void {
    const matches = this.lists.get(this.operate);
    this.view.listReport.array = matches ?? [];
    // Without an answer `matches` is undefined and the tip stays hidden; only a list that came
    // back empty shows it.
    this.view.boxEmptyTip.visible = matches?.length === 0;
  }
}
