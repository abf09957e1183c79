import { clock, type Ease, ease, HBox, type Point, type Sprite, stopTweens, tween } from '#engine';

/** Where buttons go when they are folded away, and how much is seen of them there. */
interface FoldPoint extends Point {
  alpha: number;
}

const MS = 200;
/** When those that stay come out again. */
const PAUSE = 260;

/**
 * The entrances of the main screen: in rows from the right edge, in the order of their tags. They can be folded away, but
 * for those that stay.
 */
export class GridBox extends HBox {
  /** Which buttons stay when the others are folded away. */
  isPinned: (button: Sprite) => boolean = () => false;
  /** Told the new height whenever they have been placed. */
  changeHandler: ((height: number) => void) | null = null;

  private _cols: readonly { num?: number }[] = [{}];
  private _spaceX = 10;
  private _spaceY = 10;
  private homes = new Map<Sprite, Point>();
  private folded = false;
  private moving = false;

  /** A record a row, with how many buttons it holds. The last row takes the rest. */
  get Cols(): readonly { num?: number }[] {
    return this._cols;
  }
  set Cols(rows: readonly { num?: number }[]) {
    this._cols = rows;
    this.changeItems();
  }
  get Row(): number {
    return this._cols.length;
  }

  get SpaceX(): number {
    return this._spaceX;
  }
  set SpaceX(space: number) {
    this._spaceX = space;
    this.changeItems();
  }

  get SpaceY(): number {
    return this._spaceY;
  }
  set SpaceY(space: number) {
    this._spaceY = space;
    this.changeItems();
  }

  changeItems(): void {
    this.placeChildren();
  }

  /** Folds them away to the right, or brings them back. */
  fold(folded = true): void {
    this.turn(folded, { x: 678, y: -8, alpha: 0 });
  }

  /** The same to the left. */
  fold2(folded = true): void {
    this.turn(folded, { x: 86, y: -8, alpha: Math.max(0, (120 - this.height) / 90) });
  }

  /** Who leaves while they are folded, or on their way, comes back whole. */
  override removeChild<Child extends Sprite>(child: Child): Child {
    if (child.parent === this) arrive(child);
    this.homes.delete(child);
    return super.removeChild(child);
  }

  override placeChildren(): void {
    if (!this.moving) super.placeChildren();
  }

  protected override place(buttons: Sprite[]): void {
    this.findHomes(buttons);
    for (const button of buttons) button.pos(this.homes.get(button)!.x, this.homes.get(button)!.y);
  }

  private findHomes(buttons: Sprite[]): void {
    const highest = Math.max(0, ...buttons.map((button) => button.shownHeight));
    let row = 0;
    let inRow = 0;
    let right = this.width;
    let height = 0;
    for (const button of [...buttons].sort((a, b) => Number(a.tag) - Number(b.tag))) {
      if (inRow >= (this._cols[row]?.num ?? Number.POSITIVE_INFINITY)) {
        row++;
        inRow = 0;
        right = this.width;
      }
      inRow++;
      const top = row * (highest + this._spaceY);
      const x = right - button.shownWidth + (button.x - button.leftEdge);
      this.homes.set(button, { x, y: top + (button.y - button.topEdge) });
      right -= button.shownWidth + this._spaceX;
      height = top + button.shownHeight;
    }
    this.height = height;
    this.changeHandler?.(height);
  }

  private turn(folded: boolean, to: FoldPoint): void {
    // those that stayed make room for the others first
    const gather = folded || (this.folded && this.children.some((button) => this.isPinned(button)));
    this.folded = folded;
    clock.cancel(this, this.eject);
    clock.cancel(this, this.rest);
    if (gather) this.takeBack(to, !folded);
    else this.eject(true);
  }

  private takeBack(to: FoldPoint, all: boolean): void {
    this.moving = true;
    for (const button of this.children) {
      this.move(button, to, ease.linear, () => {
        button.visible = all || this.isPinned(button);
      });
    }
    clock.once(PAUSE, this, this.eject, all);
  }

  private eject(all: boolean): void {
    const buttons = this.children.filter((button) => all || this.isPinned(button));
    this.moving = buttons.length > 0;
    if (!this.moving) return;
    for (const button of buttons) button.visible = true;
    this.findHomes(buttons);
    for (const button of buttons) this.move(button, { ...this.homes.get(button)!, alpha: 1 }, ease.backOut);
    clock.once(MS, this, this.rest);
  }

  /** Some may have come or gone meanwhile. */
  private rest(): void {
    for (const button of this.children) if (button.visible) arrive(button);
    this.moving = false;
    this.placeChildren();
  }

  /** On their way they can't be tapped. */
  private move(button: Sprite, to: FoldPoint, how: Ease, onDone?: () => void): void {
    button.mouseEnabled = false;
    tween(button, { x: to.x, y: to.y, alpha: to.alpha }, MS, { ease: how, replace: true, onDone });
  }
}

function arrive(button: Sprite): void {
  stopTweens(button);
  button.alpha = 1;
  button.mouseEnabled = undefined;
}
