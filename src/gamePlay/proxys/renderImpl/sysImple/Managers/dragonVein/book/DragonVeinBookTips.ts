import { StrTools } from '#game/kyr/render/sysTools/StrTools';
import { longmai9UI } from '#ui/longmai9UI';
import { TipsBase } from '../../Others/TipsBase.ts';
import { ATLAS } from '../mineView.ts';

export const BookTip = { TASKS: 1, BOOK: 2 } as const;
/** What the paid war book brings. */
export const BOOK_TEXTS = [1485, 1488] as const;

const TASKS_TOP = 123;

/** How points are earned, or what the paid war book is good for. */
export class DragonVeinBookTips extends TipsBase<longmai9UI, { arr: readonly string[]; type: number }> {
  constructor() {
    super(longmai9UI, { atlas: ATLAS });
  }

  override renderInfo(): void {
    const { imgBookTitle, imgTaskTitle, boxBook, listDesc } = this.view;
    const isBook = this._info.type === BookTip.BOOK;
    imgBookTitle.visible = boxBook.visible = isBook;
    imgTaskTitle.visible = !isBook;
    listDesc.top = isBook ? boxBook.y + boxBook.height + listDesc.spaceY : TASKS_TOP;
    listDesc.array = this._info.arr.map((line) => ({ desc: { html: StrTools.formatHTML(line) } }));
  }
}
