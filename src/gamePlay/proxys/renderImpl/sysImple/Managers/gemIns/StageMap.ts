import { type Box, stopTweens, tween } from '#engine';
import type { guanfuxuanshangUI } from '#ui/guanfuxuanshangUI';
import type { Stage } from './Progress.ts';
import type { GemStageBox } from './runtime/GemStageBox.ts';
import type { GemInsTpl } from './tpl/GemInsTpl.ts';

const PLACES = [0, 1, 2, 3, 4, 5, 6, 7, 8, 9] as const;
/** A lower screen can't show a whole chapter: its trail is dragged, between showing its foot and its head. */
const Trail = { ROOM: 1541, FOOT: -316, HEAD: 88 } as const;
const WIDTH = 750;
const Time = { SLIDE: 500, FOLLOW: 100 } as const;
/** Where the pointer stands in a stage's box. */
const POINTER = { usual: [90, 10], last: [116, -20] } as const;

/** The trail of a chapter's stages, and those of its neighbours as they slide by. */
export class StageMap {
  isSliding = false;
  private readonly view: guanfuxuanshangUI;
  private stages: readonly Stage[] = [];
  private pointed?: GemInsTpl;

  constructor(view: guanfuxuanshangUI, tapped: (stage: Stage) => void) {
    this.view = view;
    for (const box of this.boxes('box')) box.on('tap', this, () => this.isSliding || tapped(box.dataSource!));
    view.boxMap.on('press', this, this.drag);
    view.on('resize', this, () => this.point(this.pointed));
    this.rest();
  }

  private boxes(name: 'box' | 'boxLeft' | 'boxRight'): GemStageBox[] {
    return PLACES.map((place) => this.view[`${name}${place}`]);
  }

  private get isCramped(): boolean {
    return this.view.height < Trail.ROOM;
  }

  show(stages: readonly Stage[], pointed: GemInsTpl | undefined): void {
    this.stages = stages;
    fill(this.boxes('box'), stages);
    this.point(pointed);
  }

  /** Marks a stage, and brings it into sight. */
  point(row: GemInsTpl | undefined): void {
    const { imgSelectBox, boxMid } = this.view;
    this.pointed = row;
    const place = this.stages.findIndex(({ tpl }) => tpl === row);
    const box = this.boxes('box')[place];
    imgSelectBox.visible = box !== undefined;
    if (!box) return;
    const [x, y] = place === this.stages.length - 1 ? POINTER.last : POINTER.usual;
    box.addChild(imgSelectBox).pos(x, y);
    const isLow = this.isCramped && place < PLACES.length / 2;
    tween(boxMid, { y: isLow ? Trail.FOOT : Trail.HEAD }, Time.FOLLOW);
  }

  /** The chapter that is left slides out to one side, and the one that is shown next comes in from the other. */
  slide(step: -1 | 1, left: readonly Stage[]): void {
    const { boxMid, boxLeft, boxRight } = this.view;
    const leaving: Box = step > 0 ? boxLeft : boxRight;
    fill(this.boxes(step > 0 ? 'boxLeft' : 'boxRight'), left);
    this.isSliding = leaving.visible = true;
    leaving.pos(0, boxMid.y);
    boxMid.x = step * WIDTH;
    tween(leaving, { x: -step * WIDTH }, Time.SLIDE);
    tween(boxMid, { x: 0 }, Time.SLIDE, { onDone: () => this.rest() });
  }

  rest(): void {
    const { boxMid, boxLeft, boxRight } = this.view;
    for (const box of [boxMid, boxLeft, boxRight]) stopTweens(box);
    this.isSliding = boxLeft.visible = boxRight.visible = false;
    boxMid.x = 0;
  }

  private drag(): void {
    const bounds = { x: 0, y: Trail.FOOT, width: 0, height: Trail.HEAD - Trail.FOOT };
    if (this.isCramped && !this.isSliding) this.view.boxMid.startDrag({ bounds, inertia: true });
  }
}

function fill(boxes: readonly GemStageBox[], stages: readonly Stage[]): void {
  for (const [place, box] of boxes.entries()) {
    const stage = stages[place];
    box.visible = stage !== undefined;
    if (stage) box.dataSource = stage;
  }
}
