import { ease, type List, Script, type Sprite, type Tween, tween } from '#engine';

const MS = 300;
const GAP = 60;
/** From how far, in cells. */
const WAY = 1.5;

interface Slide {
  cell: Sprite;
  home: number;
  tween: Tween;
}

/** Lets the cells of a list slide into their places, one after the other. */
export abstract class ListSlide extends Script {
  declare owner: List;
  private slides: Slide[] = [];

  /** Along which axis it comes, and from which end. */
  protected abstract readonly axis: 'x' | 'y';
  protected abstract readonly from: 1 | -1;

  override onEnable(): void {
    this.exe();
  }

  /** Does it again, for a list that was filled anew. */
  exe(): void {
    const { owner, axis, slides } = this;
    for (const { cell, home, tween } of slides) {
      if (!tween.running) continue;
      tween.stop();
      cell[axis] = home;
    }
    this.slides = owner.cells.map((cell, n) => this.start(cell, n));
  }

  private start(cell: Sprite, n: number): Slide {
    const { owner, axis } = this;
    const index = owner.startIndex + n;
    const home = cell[axis];
    const way = this.from * WAY * (axis === 'x' ? cell.width : cell.height);
    const state = { left: 1 };
    const onStep = () => {
      // a cell that was scrolled away stands elsewhere by now
      if (owner.getCell(index) === cell) cell[axis] = home + way * state.left;
      else slide.tween.stop();
    };
    const slide = { cell, home, tween: tween(state, { left: 0 }, MS, { ease: ease.backOut, delay: GAP * n, onStep }) };
    cell[axis] = home + way;
    return slide;
  }
}
