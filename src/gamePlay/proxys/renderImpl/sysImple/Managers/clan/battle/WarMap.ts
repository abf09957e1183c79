import { stopTweens, tween } from '#engine';
import type { guildPKUI } from '#ui/guildPKUI';
import type { CBCityBox } from './runtime/CBCityBox.ts';

const FIRST_X = -375;
const CENTRING = 500;

const within = (value: number, least: number) => Math.min(0, Math.max(least, value));

/** The land under the finger, with its cities. Those that are out of sight are neither drawn nor animated. */
export class WarMap {
  private readonly boxes = new Map<number, CBCityBox>();
  /** The one whose ring was last toggled. */
  private tapped?: CBCityBox;

  constructor(
    private readonly view: guildPKUI,
    cityIds: Iterable<number>,
  ) {
    const { boxMap, imgMap } = view;
    for (const id of cityIds) {
      const box = imgMap.getChild(`city${id}`) as CBCityBox | undefined;
      if (box) this.boxes.set(id, box);
    }
    imgMap.pos(FIRST_X, 0);
    imgMap.on('press', this, this.grab);
    imgMap.on('drag', this, this.cull);
    boxMap.on('resize', this, this.fit);
    this.fit();
  }

  boxOf(cityId: number): CBCityBox | undefined {
    return this.boxes.get(cityId);
  }

  /** How far the map can be pulled to the left, and upwards. */
  private get least(): { x: number; y: number } {
    const { boxMap, imgMap } = this.view;
    return { x: boxMap.width - imgMap.width, y: boxMap.height - imgMap.height };
  }

  private fit(): void {
    const { boxMap, imgMap } = this.view;
    boxMap.clip = { x: 0, y: 0, width: boxMap.width, height: boxMap.height };
    imgMap.y = within(imgMap.y, this.least.y);
    this.cull();
  }

  private grab(): void {
    const { x, y } = this.least;
    stopTweens(this.view.imgMap);
    this.view.imgMap.startDrag({ bounds: { x, y, width: -x, height: -y }, inertia: true });
  }

  centreOn(cityId: number): void {
    const { boxMap, imgMap } = this.view;
    const { boxes, least } = this;
    const box = boxes.get(cityId);
    if (!box) return;
    const to = { x: within(boxMap.width / 2 - box.x, least.x), y: within(boxMap.height / 2 - box.y, least.y) };
    imgMap.stopDrag();
    tween(imgMap, to, CENTRING, { replace: true, onStep: () => this.cull() });
  }

  cull(): void {
    const { boxMap, imgMap } = this.view;
    for (const box of this.boxes.values()) {
      const [left, top] = [imgMap.x + box.x - box.pivotX, imgMap.y + box.y - box.pivotY];
      box.inSight = left < boxMap.width && left + box.width > 0 && top < boxMap.height && top + box.height > 0;
    }
  }

  /** At most one ring is open. Gives whether this one is now. */
  toggleRing(box: CBCityBox): boolean {
    const opens = !box.isRingOpen;
    this.closeRing();
    this.tapped = box;
    box.isRingOpen = opens;
    return opens;
  }

  closeRing(): void {
    if (this.tapped) this.tapped.isRingOpen = false;
    this.tapped = undefined;
  }

  /** Until the next `cull`. */
  rest(): void {
    this.closeRing();
    this.view.imgMap.stopDrag();
    stopTweens(this.view.imgMap);
    for (const box of this.boxes.values()) box.inSight = false;
  }
}
