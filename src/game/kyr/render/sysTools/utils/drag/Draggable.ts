import { clock, Script, type Touch } from '#engine';
import { DragType } from './DragType.ts';

const ON_TOP = 999;

/** Lets its owner be dragged to a `DropListener`. */
export class Draggable extends Script {
  /** Goes back to where it was, wherever it was dropped. */
  backAfterFinish = true;
  /** Which targets take it. */
  dragType = -1;
  /** Ends the drag in its own way. */
  finishDragFunc: ((touch: Touch) => void) | null = null;
  /** Moves something itself; the owner then stays where it is. */
  onMouseDownHandler: ((touch: Touch) => void) | null = null;

  private dragging = false;
  private x = 0;
  private y = 0;
  private zOrder = 0;

  override onPress(touch: Touch): void {
    const { owner } = this;
    DragType.curTarget = owner;
    DragType.curType = this.dragType;
    this.zOrder = owner.zOrder;
    this.dragging = true;
    if (this.onMouseDownHandler) {
      this.onMouseDownHandler(touch);
      return;
    }
    this.x = owner.x;
    this.y = owner.y;
    owner.startDrag();
    owner.zOrder = ON_TOP;
  }

  /** What is dragged itself goes with the finger, a little behind it: only what stays in its place can be left. */
  override onOut(touch: Touch): void {
    if (!this.dragging || !this.onMouseDownHandler || this.owner.hits(touch.x, touch.y)) return;
    if (this.finishDragFunc) this.finishDragFunc(touch);
    else this.finish();
  }

  override onRelease(touch: Touch): void {
    // when all targets have had their chance
    if (DragType.curTarget === this.owner) clock.later(this, this.letGo);
    if (!this.dragging) return;
    if (this.finishDragFunc) {
      this.finishDragFunc(touch);
      this.dragging = false;
      this.owner.zOrder = this.zOrder;
    } else this.finish();
  }

  private finish(): void {
    if (!this.dragging) return;
    const { owner } = this;
    this.dragging = false;
    owner.stopDrag();
    owner.zOrder = this.zOrder;
    if (this.backAfterFinish && !this.onMouseDownHandler) owner.pos(this.x, this.y);
  }

  /** What nobody took must not go with the next tap. */
  private letGo(): void {
    if (DragType.curTarget !== this.owner) return;
    DragType.curTarget = null;
    DragType.curType = -1;
  }
}
