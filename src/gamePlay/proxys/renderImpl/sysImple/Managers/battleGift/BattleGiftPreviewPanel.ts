/*
 * Lists the prizes of an event band by band, grand prizes before the pool, and marks the band the
 * given round falls in. showMe stores the event and the round before it opens the window, because
 * draw takes both from the fields.
 */
import { StrTools } from '#game/kyr/render/sysTools/StrTools';
import { taofazengli1UI } from '#ui/taofazengli1UI';
import { ManagerBase } from '../ManagerBase.ts';
import { heightOfBand } from './BattleGiftBand.ts';
import { bandAt, bandsOf, labelOf } from './battleGiftRules.ts';
import { nextHeroText } from './battleGiftView.ts';

/** The prizes of all rounds of a draw. */
export class BattleGiftPreviewPanel extends ManagerBase<taofazengli1UI> {
  private event = 0;
  private round = 1;

  constructor() {
    super(taofazengli1UI, { free: true, forToday: true });
  }

  showMe(event: number, round: number): void {
    this.event = event;
    this.round = round;
    this.openMe();
  }

  override initPanel(): void {
    this.view.listBest.rowSize = heightOfBand;
  }

  override draw(): void {
    const { htmlDesc, listBest } = this.view;
    const bands = bandsOf(this.event);
    const current = bandAt(bands, this.round);
    htmlDesc.html = StrTools.formatHTML(nextHeroText(this.event, this.round), '#ffe7a8');
    listBest.array = bands.map((band) => ({
      label: labelOf(band),
      items: [...band.grand, ...band.pool],
      isCurrent: band === current,
    }));
    // bandAt falls back on the first band, so nothing is found only when the event has no bands;
    // the list is then empty.
    if (current) listBest.scrollTo(bands.indexOf(current));
  }
}
