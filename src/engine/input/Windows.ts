import { frames } from '../display/frames.ts';
import type { Point } from '../display/Rect.ts';
import type { Sprite } from '../display/Sprite.ts';
import { hitTest, isHit } from './hitTest.ts';

/** Whatever stands on a layer of the stage. */
interface Window {
  node: Sprite;
  layer: Sprite;
}

/** One that has stood before others, and has gone or been put behind them. */
interface Former extends Window {
  above: Window[];
  goneIn: number;
}

/** The windows on the stage, and those that have lately laid bare what was beneath them. */
export class Windows {
  /** As the last frame has them, from back to front. */
  private standing: Window[] = [];
  private former: Former[] = [];

  /** With each frame, before it is drawn. */
  update(root: Sprite): void {
    const before = this.standing;
    const now = windowsOn(root);
    this.standing = now;
    if (now.length !== before.length || now.some(({ node }, i) => node !== before[i]!.node)) this.compare(before, now);
    if (this.former.length) this.former = this.former.filter(({ goneIn }) => !frames.isOld(goneIn));
  }

  private compare(before: Window[], now: Window[]): void {
    const places = new Map(now.map(({ node }, place) => [node, place]));
    // where the foremost stands of those that were behind
    let foremost = -1;
    for (const [i, window] of before.entries()) {
      const place = places.get(window.node) ?? -1;
      if (place < 0 || place < foremost)
        this.former.push({ ...window, above: before.slice(i + 1), goneIn: frames.next });
      foremost = Math.max(foremost, place);
    }
  }

  /**
   * The frame with which the last one has gone that lay over a target at this point of the stage. 0 if the player has read
   * all that came with that frame: to look for what a window covered takes long.
   */
  baredIn(target: Sprite, at: Readonly<Point>, isRead: (frame: number) => boolean): number {
    let frame = 0;
    for (const { node, layer, above, goneIn } of this.former) {
      if (goneIn <= frame || isRead(goneIn) || above.some((one) => one.node.contains(target))) continue;
      const point = node.fromParent(layer.toLocal(at));
      const covered = node.inDrawingOrder.some((child) => hitTest(child, point.x, point.y));
      if (covered || (node.takesPointer && isHit(node, point))) frame = goneIn;
    }
    return frame;
  }
}

function windowsOn(root: Sprite): Window[] {
  const windows: Window[] = [];
  for (const layer of root.inDrawingOrder) {
    if (!isThere(layer)) continue;
    for (const node of layer.inDrawingOrder) if (isThere(node)) windows.push({ node, layer });
  }
  return windows;
}

const isThere = ({ visible, mouseEnabled }: Sprite): boolean => visible && mouseEnabled !== false;
