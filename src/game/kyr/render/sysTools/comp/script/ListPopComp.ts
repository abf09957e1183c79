import { clock, ease, type List, Script, type Sprite, tween } from '#engine';

/** In ms. */
const ENTRANCE = { ms: 60, apart: 16 };

/** Lets the cells of a list, or a part of each, grow out of nothing, one after the other. */
export function growCells(list: List, partOf = (cell: Sprite) => cell): void {
  const start = clock.now;
  list.eachCell((cell, place) => {
    const part = partOf(cell);
    part.scale = 0;
    const delay = start + ENTRANCE.apart * place - clock.now;
    tween(part, { scale: 1 }, ENTRANCE.ms, { ease: ease.backOut, delay, replace: true });
  });
}

/** Lets the cells of its list grow when that is shown. */
export class ListPopComp extends Script {
  declare owner: List;

  override onEnable(): void {
    this.exe();
  }

  /** Does it again, for a list that was filled anew. */
  exe(): void {
    growCells(this.owner);
  }
}
