/*
 * Lays the icons of drawn fates along an arc. Each sets out from a given point and flies to the
 * next place, and its landing calls back, which is how a caller paces a run. Swept icons leave
 * laid at once but remain children of the circle until their flight ends, so clear goes by the
 * children.
 */
import { createView, ease, type Point, type Sprite, stopTweens, tween } from '#engine';
import { previewOf } from './FateEntry.ts';
import { FateTips } from './FateTips.ts';
import { FateIcon } from './runtime/FateIcon.ts';

const PLACES = 10;
const SIZE = 98;
const FLIGHT = 100;
const Degrees = { FIRST: 180, APART: 20 } as const;

/** What was drawn lately, on the upper half of a circle. The eleventh sweeps the others into the bag. */
export class FateArc {
  private laid: FateIcon[] = [];

  constructor(
    private readonly circle: Sprite,
    private readonly bag: Sprite,
  ) {}

  /** `from` is a point of the stage. */
  add(fateId: number, from: Point, landed: () => void): void {
    if (this.laid.length === PLACES) this.sweep();
    const entry = previewOf(fateId);
    const icon = this.circle.addChild(createView(FateIcon));
    const { x, y } = this.circle.toLocal(from);
    // The scale brings any icon to the same width: one of 196 gets 0.5.
    Object.assign(icon, { anchorX: 0.5, anchorY: 0.5, scale: SIZE / icon.width, mouseEnabled: true, x, y });
    icon.dataSource = entry;
    icon.on('tap', this, () => FateTips.getMe().peek(entry));
    tween<Sprite>(icon, this.placeOf(this.laid.length), FLIGHT, { ease: ease.backIn, onDone: landed });
    this.laid.push(icon);
  }

  /** Nothing that is still flying will land. */
  clear(): void {
    for (const icon of [...this.circle.children]) {
      stopTweens(icon);
      icon.destroy();
    }
    this.laid = [];
  }

  private placeOf(index: number): Point {
    const { width, height } = this.circle;
    const radius = Math.floor(width / 2);
    // The angles go from 180 to 360 degrees, where the sine isn't positive, so icons rise from the
    // bottom edge. In a circle 400 wide, index 0 gets x 0 and index 9 gets x 400.
    const angle = ((Degrees.FIRST + Degrees.APART * index) * Math.PI) / 180;
    return { x: Math.floor(width / 2 + radius * Math.cos(angle)), y: Math.floor(height + radius * Math.sin(angle)) };
  }

  private sweep(): void {
    const { bag, circle } = this;
    const { x, y } = circle.toLocal(bag.toGlobal({ x: bag.width / 2, y: bag.height / 2 }));
    for (const icon of this.laid.splice(0))
      tween<Sprite>(icon, { x, y }, FLIGHT, { replace: true, onDone: () => icon.destroy() });
  }
}
