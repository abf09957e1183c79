/*
 * Adds to the floor shop a header with the progress towards the next floor, a featured item, and a
 * button for gift packs. The header is written anew with the panel, from the event's rows and the
 * server's info.
 */
import { StrTools } from '#game/kyr/render/sysTools/StrTools';
import { nameOf } from '../../shop/money.ts';
import { ActGiftManager } from '../ActGiftManager.ts';
import { GrainRainRow } from './exchangeRules.ts';
import { FloorExchange } from './FloorExchange.ts';

const Text = { PROGRESS: 1668, ALL_OPEN: 1669 } as const;

/** The exchange in which exchanging opens the next floor. It shows the best of the floor, and sells packs. */
export class GrainRainExchangeManager extends FloorExchange {
  override initPanel(): void {
    super.initPanel();
    this.view.btnRank.visible = this.view.imgRwdTip.visible = false;
    this.view.btnGift.on('tap', this, this.openGift);
  }

  protected override renderHeader(): void {
    const { view, topFloor } = this;
    const floors = this.rowsOf(GrainRainRow.EXCHANGE);
    // If no row has the current floor the last one stands in; without any rows there is no
    // featured item either.
    const row = floors.find(({ subID }) => subID === topFloor) ?? floors.at(-1);
    const [featured] = row?.showRwd ?? [];
    // The last floor is the one whose number equals the count of rows: of 4 floors, floor 2 shows
    // the progress towards floor 3, and floor 4 that everything is open.
    const words =
      !row || topFloor === floors.length
        ? StrTools.toStr(Text.ALL_OPEN)
        : StrTools.toStr(Text.PROGRESS, [topFloor, this.info.value2, row.key1, topFloor + 1]);
    view.htmlDesc.html = StrTools.formatHTML(words, '#f4f4f4');
    view.boxItem.visible = view.labName.visible = featured !== undefined;
    view.boxItem.dataSource = featured;
    view.labName.text = featured ? nameOf(featured.dwBaseId) : '';
  }

  private openGift(): void {
    const [row] = this.rowsOf(GrainRainRow.GIFT);
    if (row) ActGiftManager.getMe().open(row.rmbGift, row.key2, 'tx_qmlb.png');
  }
}
