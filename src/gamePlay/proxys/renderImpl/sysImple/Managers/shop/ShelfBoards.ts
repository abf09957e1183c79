import { clock, type List, Script } from '#engine';

const ROW_HEIGHT = 232;
/** Less of a row than this has no room for goods. */
const LEAST = 200;

/**
 * Keeps the boards of the list "listBg" under the rows of its own list, and fills the room below them with more. On those
 * the shop keeps its stores.
 */
export class ShelfBoards extends Script {
  declare owner: List;

  override onAwake(): void {
    this.owner.scrollBar.on('change', this, this.follow);
    for (const event of ['fill', 'resize'] as const) this.owner.on(event, this, () => clock.later(this, this.build));
  }

  private get boards(): List {
    return this.owner.parent!.getChild<List>('listBg')!;
  }

  private build(): void {
    const { array, repeatX, height } = this.owner;
    const room = Math.floor((height + ROW_HEIGHT - LEAST) / ROW_HEIGHT);
    const rows = Math.ceil(array.length / repeatX);
    const stores = (row: number, kind: number) => ({ visible: rows > 0 && row >= rows && row % 2 === kind });
    this.boards.array = Array.from({ length: Math.max(rows, room) }, (_, row) => ({
      stores0: stores(row, 0),
      stores1: stores(row, 1),
    }));
    this.follow();
  }

  private follow(): void {
    this.boards.scrollBar.value = this.owner.scrollBar.value;
  }
}
