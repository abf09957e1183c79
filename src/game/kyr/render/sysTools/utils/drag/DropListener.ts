/*
 * On a release over its owner, passes the sprite that Draggable put into DragType on press to the
 * handler for its type.
 */
import { Script, type Sprite, type Touch } from '#engine';
import { DragType } from './DragType.ts';

type DropHandler = (dragType: number, dragged: Sprite, target: Sprite) => void;

/** Takes what is dropped on its owner, by the type of what is dragged. */
export class DropListener extends Script {
  private readonly handlers = new Map<number, DropHandler>();

  addType(dragType: number, handler: DropHandler): void {
    // A second handler for the same type replaces the first.
    this.handlers.set(dragType, handler);
  }

  removeType(dragType: number): void {
    this.handlers.delete(dragType);
  }

  override onRelease({ x, y }: Touch): void {
    const { curTarget, curType } = DragType;
    const handler = this.handlers.get(curType);
    if (!handler || !curTarget || curTarget === this.owner || !this.owner.hits(x, y)) return;
    handler(curType, curTarget, this.owner);
    // Once cleared, no other listener takes the same drop, and Draggable's delayed letGo finds
    // nothing left to reset.
    DragType.curTarget = null;
    DragType.curType = -1;
  }
}
