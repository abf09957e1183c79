import { clock, type List } from '#engine';
import { placesItself } from '../tabsAndBars.ts';
import type { ChatLine } from './ChatCmd.ts';
import type { ChatBox } from './cells/ChatBox.ts';

/** A list of lines that follows the talk, unless the player has scrolled back to read. */
export class LineList {
  /** Each line is measured once, on a cell that nobody sees. */
  private readonly heights = new WeakMap<ChatLine, number>();
  private readonly ruler: ChatBox;
  private lines: readonly ChatLine[] = [];

  constructor(private readonly list: List) {
    this.ruler = list.createCell() as ChatBox;
    list.rowSize = (line: ChatLine) => this.heightOf(line);
    placesItself(list.scrollBar);
  }

  show(lines: readonly ChatLine[], fromNewest: boolean): void {
    const { list, lines: before } = this;
    const { scrollBar } = list;
    const { value, max } = scrollBar;
    this.lines = lines;
    if (lines !== before) list.array = lines;
    if (fromNewest || value >= max - 1) scrollBar.value = scrollBar.max;
  }

  /** As soon as the list has its size. */
  toNewest(): void {
    clock.frameOnce(1, this, this.scrollToEnd);
  }

  private scrollToEnd(): void {
    this.list.scrollBar.value = this.list.scrollBar.max;
  }

  private heightOf(line: ChatLine): number {
    if (!this.heights.has(line)) this.heights.set(line, this.ruler.measure(line));
    return this.heights.get(line)!;
  }
}
