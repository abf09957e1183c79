/*
 * Splits a hero's attributes by type into two lists, base ones and others, and explains a single
 * row in a bubble that all rows share. The source holds either finished rows or a card, whose
 * `Attrs` first go through `attrDetails`. Opening, closing, scrolling and clicks outside a row
 * hide the bubble.
 */
import type { Touch } from '#engine';
import type { AttrEntry } from '#game/resource/pattern/attrLists';
import { AttrType } from '#gamePlay/proxys/logicImpl/AttrType';
import { shuxingUI } from '#ui/shuxingUI';
import { AttrCell, type ShownAttr } from '../attr/AttrCell.ts';
import { TipsBase } from '../Others/TipsBase.ts';
import { showAttrBubble } from './attrBubble.ts';
import { CardCmd } from './CardCmd.ts';
import { attrDetails } from './cardMain/attrDetails.ts';

type Source = { attr: readonly ShownAttr[] } | { card: { readonly Attrs: readonly AttrEntry[] } };

/** All attributes of a hero: the four that count most, and the others below them. */
export class CardAttrPanel extends TipsBase<shuxingUI, Source> {
  constructor() {
    super(shuxingUI, { single: false });
  }

  override initManager(): void {
    // A card source is read again here, so new `Attrs` show; an `attr` source gives the same array
    // as before.
    this.listen(CardCmd.BAG_REFRESH, () => void this.renew(this._info));
  }

  override initPanel(): void {
    // The bubble belongs to the view, not to a row, and would stay behind when its row scrolls
    // away.
    this.view.listAttr.scrollBar.on('change', this, this.hideDesc);
  }

  override afterOpen(): void {
    super.afterOpen();
    this.hideDesc();
  }

  override renderInfo(): void {
    const { view, _info } = this;
    const rows = AttrType.getRoundAttrs('attr' in _info ? _info.attr : attrDetails(_info.card.Attrs), Math.floor);
    // Values of one type aren't added up: of two rows with type 12, worth 5 and 8, only the later
    // 8 stays.
    const others = new Map(rows.filter(({ type }) => !AttrType.isBase(type)).map((row) => [row.type, row]));
    view.listBaseAttr.array = rows.filter(({ type }) => AttrType.isBase(type));
    view.listAttr.array = AttrType.filterHideAttr([...others.values()])
      .map(({ type, value, tipDesc }) => ({ type, value, tipDesc }))
      .sort((a, b) => a.type - b.type);
    // Judged after the filter, so hidden attributes alone don't keep the box open.
    view.boxOthers.visible = view.listAttr.array.length > 0;
  }

  showDesc(cell: AttrCell): void {
    if (!this.isOpen) return;
    showAttrBubble(this.view, cell);
  }

  /** A row that has nothing to say leaves the bubble of another one. */
  override mouse_click({ target }: Touch): void {
    if (!(target instanceof AttrCell)) this.hideDesc();
  }

  override afterClose(): void {
    this.hideDesc();
  }

  private hideDesc(): void {
    this.view.imgDesc.visible = false;
  }
}
