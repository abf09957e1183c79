import { clock, type List, Script } from '#engine';

const ROW_HEIGHT = 232;

/** Keeps the boards of the list "listBg" under the rows of its own list, and fills the room below them with more. */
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
    const length = Math.ceil(Math.max(array.length / repeatX, height / ROW_HEIGHT));
    this.boards.array = Array.from({ length }, () => ({}));
    this.follow();
  }

  private follow(): void {
    this.boards.scrollBar.value = this.owner.scrollBar.value;
  }
}
