/*
 * Lists the kills of one boss type in a crusade, newest first. Opening shows the window straight
 * away without records and requests them; whoever receives the answer passes it to takeRecords,
 * which stores it in the shown data and redraws.
 */
import type { stTaofaRecordDetail } from '#game/kyr/netconnection/command';
import { huodongzi11UI } from '#ui/huodongzi11UI';
import { EventWindow } from '../base/EventWindow.ts';
import { CrusadeCmd } from './CrusadeCmd.ts';
import type { CrusadeManager } from './CrusadeManager.ts';

interface Asked {
  type: number;
  crusade: CrusadeManager;
  /** Unknown until the server has answered. */
  records?: readonly stTaofaRecordDetail[];
}

/** Who has finished the bosses of one type, and who was lucky to have been there. */
export class CrusadeReportPanel extends EventWindow<huodongzi11UI, Asked> {
  constructor() {
    super(huodongzi11UI);
  }

  open(type: number, crusade: CrusadeManager): void {
    this.show({ type, crusade });
    this.sendRpcNotice(crusade.commands.request, { etVal: CrusadeCmd.OPT_ET_RECORD });
  }

  takeRecords(crusade: CrusadeManager, records: readonly stTaofaRecordDetail[]): void {
    // Records for another crusade than the shown one are dropped, as are those that come while
    // nothing is shown.
    if (crusade !== this.shown?.crusade) return;
    this.shown.records = records;
    this.redraw();
  }

  override draw(): void {
    const { type, crusade, records } = this.shown;
    // filter makes a new array, so the sort leaves the received records in their order.
    const kills = (records ?? []).filter(({ nType }) => nType === type).sort((a, b) => b.nTime - a.nTime);
    this.view.listGuard.array = kills.map((kill) => ({
      ...kill,
      boss: crusade.getBossTpl(type, kill.nLev)?.name ?? '',
    }));
    // While the records are still undefined the tip stays hidden, so that waiting isn't taken for
    // a lack of kills.
    this.view.boxEmptyTip.visible = records !== undefined && !kills.length;
  }
}
