import { type Control, stopTweens, tween } from '#engine';
import type { guildPKUI } from '#ui/guildPKUI';
import type { CBCityBox } from './runtime/CBCityBox.ts';
import type { CityPlace } from './runtime/CityPlace.ts';

const FIRST_X = -375;
const SLIDE = 500;
/** How high the tabs are that lie over the map's lower edge. */
const DOCK = 120;
/** How far from the edges nothing else lies over the map. */
const CLEAR = { left: 16, top: 160, right: 130, bottom: 220, sideBottom: 380 };

const within = (value: number, least: number) => Math.min(0, Math.max(least, value));

/** Where the map has to lie for what reaches from one place on it to another to be seen between two edges. */
function into(at: number, from: number, to: number, first: number, last: number): number {
  return at + from < first ? first - from : Math.min(at, last - to);
}

/** The land under the finger, with its cities. Those that are out of sight are neither made, drawn nor animated. */
export class WarMap {
  private readonly places = new Map<number, CityPlace>();
  /** The one whose ring was last toggled. */
  private tapped?: CBCityBox;

  constructor(
    private readonly view: guildPKUI,
    cityIds: Iterable<number>,
  ) {
    const { boxMap, imgMap } = view;
    for (const id of cityIds) {
      const place = imgMap.getChild(`city${id}`) as CityPlace | undefined;
      if (place) this.places.set(id, place);
    }
    imgMap.pos(FIRST_X, 0);
    imgMap.on('press', this, this.grab);
    // a finger that only taps lets it go on to where the ring of a city is clear
    imgMap.on('dragstart', this, () => stopTweens(imgMap));
    imgMap.on('drag', this, this.cull);
    boxMap.on('resize', this, this.fit);
    this.fit();
  }

  placeOf(cityId: number): CityPlace | undefined {
    return this.places.get(cityId);
  }

  /** How far the map can be pulled to the left, and upwards. */
  private get least(): { x: number; y: number } {
    const { boxMap, imgMap } = this.view;
    return { x: boxMap.width - imgMap.width, y: boxMap.height - DOCK - imgMap.height };
  }

  private fit(): void {
    const { boxMap, imgMap } = this.view;
    boxMap.clip = { x: 0, y: 0, width: boxMap.width, height: boxMap.height };
    imgMap.y = within(imgMap.y, this.least.y);
    this.cull();
  }

  private grab(): void {
    const { x, y } = this.least;
    this.view.imgMap.startDrag({ bounds: { x, y, width: -x, height: -y }, inertia: true });
  }

  /** One that the map's edge keeps under the list at the side comes to stand below it. */
  centreOn(cityId: number): void {
    const { boxMap, boxHide } = this.view;
    const place = this.places.get(cityId);
    if (!place) return;
    const isUnderList = this.least.x + place.x > boxHide.x;
    const free = isUnderList ? boxHide.y + boxHide.height + boxMap.height - CLEAR.bottom : boxMap.height;
    this.slideTo(boxMap.width / 2 - place.x, free / 2 - place.y);
  }

  /** Moves just so far that nothing lies over these buttons. */
  clear(buttons: readonly Control[]): void {
    const { boxMap, imgMap } = this.view;
    const corners = buttons.flatMap((one) =>
      [0, 1].map((share) => one.toNode({ x: share * one.width, y: share * one.height }, imgMap)),
    );
    const [xs, ys] = [corners.map(({ x }) => x), corners.map(({ y }) => y)];
    const [right, low] = [Math.max(...xs), Math.max(...ys)];
    const lastX = boxMap.width - CLEAR.right;
    const x = within(into(imgMap.x, Math.min(...xs), right, CLEAR.left, lastX), this.least.x);
    // the map's edge may keep them under the buttons at the side: they go above those
    const lastY = boxMap.height - (x + right > lastX ? CLEAR.sideBottom : CLEAR.bottom);
    const y = into(imgMap.y, Math.min(...ys), low, CLEAR.top, lastY);
    if (x !== imgMap.x || y !== imgMap.y) this.slideTo(x, y);
  }

  private slideTo(x: number, y: number): void {
    const { imgMap } = this.view;
    const { least } = this;
    imgMap.stopDrag();
    const to = { x: within(x, least.x), y: within(y, least.y) };
    tween(imgMap, to, SLIDE, { replace: true, onStep: () => this.cull() });
  }

  cull(): void {
    const { boxMap, imgMap } = this.view;
    for (const place of this.places.values()) {
      const [left, top] = [imgMap.x + place.x - place.pivotX, imgMap.y + place.y - place.pivotY];
      place.inSight = left < boxMap.width && left + place.width > 0 && top < boxMap.height && top + place.height > 0;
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
    for (const place of this.places.values()) place.inSight = false;
  }
}
