/*
 * Tells of a won battle and its loot, and closes by itself if the player does nothing. `showInfo`
 * stores what is to be shown and then opens the panel, so `draw` and the timer find it in place.
 * The buttons all leave through `closeTowards`, with a flag that tells the ways apart.
 */
import type { Item } from '#gamePlay/proxys/logicImpl/Item';
import { jiesuan2UI } from '#ui/jiesuan2UI';
import { MapActType } from '../map/MapActType.ts';
import { NO_INS } from './result/ResultPanel.ts';
import { VictoryPanel } from './result/VictoryPanel.ts';

const CLOSE_AFTER = 10_000;

/** The victory that the campaign's own derives from. */
export class ChlgSucPanel extends VictoryPanel<jiesuan2UI> {
  /** For those that derive from it: it shows none of this itself. */
  protected info = { oldLevel: 0, oldExp: 0, addExp: 0, inGuide: false };

  constructor() {
    super(jiesuan2UI);
  }

  showInfo(
    oldLevel: number,
    oldExp: number,
    addExp: number,
    items: readonly Item[],
    insID = NO_INS,
    mapActType: number = MapActType.CHAPTER,
    inGuide = false,
  ): void {
    this.info = { oldLevel, oldExp, addExp, inGuide };
    this.insID = insID;
    this.mapActType = mapActType;
    this.setLoot(items);
    this.openMe();
  }

  protected override get parts() {
    const { boxEff, boxHuntInfo, listItems } = this.view;
    return { boxEff, boxInfo: boxHuntInfo, list: listItems };
  }

  override initPanel(): void {
    super.initPanel();
    const { btnConfirm, btnClose, btnBack } = this.view;
    // it has more to say than that the panel closes
    btnClose.off('tap', this, this.closeMe);
    // Both ways pass `true`, while the confirm button passes `false` by way of `goOn`.
    for (const way of [btnClose, btnBack]) way.on('tap', this, () => this.closeTowards(true));
    btnConfirm.on('tap', this, () => this.goOn());
  }

  override draw(): void {
    const { labMapType, labCourse } = this.view;
    labMapType.text = this.insName;
    this.tellCourse(labCourse);
  }

  protected override setTimer(): void {
    // When the time runs out it is plain `closeMe`, so neither way of `closeTowards` is taken.
    this.countDown(CLOSE_AFTER, this.view.labCloseCD, '[s]秒后关闭', () => this.closeMe());
  }

  /**
   * The button calls this through an arrow function, so an override in a subclass takes effect
   * without binding the button again.
   */
  protected goOn(): void {
    this.closeTowards(false);
  }
}
