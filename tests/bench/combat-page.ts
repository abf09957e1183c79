import { Container, NineSliceSprite, Sprite as PixiSprite, Texture, WebGLRenderer } from 'pixi.js';
import { advance, BitmapLabel, battleClock, Image, Label, Skeleton, type Sprite, stage } from '#engine';
import { SysRef } from '#gamePlay/proxys/renderImpl/sysImple/SysRef';
import { BareFigure, drawNothing } from './bare-page.ts';

const FRAME = 1000 / 60;
const BLOCK = 50;

export interface Frames {
  ours: number[];
  bare: number[];
}

type Change = () => void;

interface Twin {
  box: Container;
  /** What it draws itself, and what that was made from. */
  drawn?: Container;
  from: unknown[];
  place: number[];
  children: Container[];
}

const isSame = (some: readonly unknown[], others: readonly unknown[]) =>
  some.length === others.length && some.every((one, i) => one === others[i]);

/** The stage in the bare renderer's own nodes. All that a frame changes is found and made beforehand, so it has only to be done. */
class Mirror {
  readonly root = new Container();
  private readonly twins = new Map<Sprite, Twin>();
  private changes: Change[] = [];

  constructor(private readonly renderer: WebGLRenderer) {
    for (const change of this.follow()) change();
  }

  /** What has changed on the stage since this was last asked. */
  follow(): Change[] {
    this.changes = [];
    const box = this.twinOf(stage);
    if (!box.parent) this.root.addChild(box);
    return this.changes;
  }

  destroy(): void {
    for (const { box, drawn } of this.twins.values()) for (const one of [drawn, box]) one?.destroy();
    this.root.destroy();
  }

  private twinOf(node: Sprite): Container {
    const { twins, changes } = this;
    const twin = twins.get(node) ?? { box: new Container(), from: [], place: [], children: [] };
    twins.set(node, twin);
    const { box } = twin;
    const { x, y, scaleX, scaleY, rotation, alpha, blend } = node;
    const place = [x, y, scaleX, scaleY, rotation, alpha];
    if (!isSame(place, twin.place)) {
      twin.place = place;
      changes.push(() => {
        box.position.set(x, y);
        box.scale.set(scaleX, scaleY);
        box.angle = rotation;
        box.alpha = alpha;
      });
    }
    if (box.blendMode !== blend) box.blendMode = blend;
    this.draw(node, twin);
    const { drawn } = twin;
    if (drawn instanceof BareFigure) changes.push(() => drawn.next());
    const children = node.inDrawingOrder.filter(({ visible }) => visible).map((child) => this.twinOf(child));
    if (drawn) children.unshift(drawn);
    const before = twin.children;
    if (isSame(children, before)) return box;
    const gone = before.filter((one) => !children.includes(one));
    const came = [...children.entries()].filter(([, one]) => !before.includes(one));
    twin.children = children;
    changes.push(() => {
      for (const one of gone) box.removeChild(one);
      for (const [i, one] of came) box.addChildAt(one, Math.min(i, box.children.length));
    });
    return box;
  }

  private draw(node: Sprite, twin: Twin): void {
    const isFigure = node instanceof Skeleton && node.template?.textures && node.template.motion(node.motion);
    const isText = node instanceof Label || node instanceof BitmapLabel;
    const from = isFigure
      ? [node.template, node.motion]
      : node instanceof Image && node.texture
        ? [node.texture, node.borders]
        : isText
          ? [String(node.text).length]
          : [];
    if (isSame(from, twin.from)) return;
    twin.from = from;
    if (isFigure) twin.drawn = new BareFigure(node.template!, node.motion);
    else if (node instanceof Image && node.texture) {
      twin.drawn = node.borders ? new NineSliceSprite(node.texture) : new PixiSprite(node.texture);
    } else if (isText) {
      twin.drawn = new Container();
      for (const _ of String(node.text)) twin.drawn.addChild(new PixiSprite(Texture.WHITE));
    } else twin.drawn = undefined;
    const parts = isFigure ? twin.drawn!.children : [twin.drawn];
    // the device has ours from the battle's first time
    for (const part of parts) {
      if (part instanceof PixiSprite || part instanceof NineSliceSprite)
        this.renderer.texture.initSource(part.texture.source);
    }
  }
}

function timed(frame: () => void): number {
  const start = performance.now();
  frame();
  return performance.now() - start;
}

/** The running battle at ×5, in ms of script a frame; in turns with the bare renderer doing the same frames again. */
async function measureBattle(): Promise<Frames> {
  const renderer = new WebGLRenderer();
  await renderer.init({ width: stage.width, height: stage.height, resolution: 200 / stage.height });
  drawNothing();
  battleClock.scale = 5;
  const frames: Frames = { ours: [], bare: [] };
  while (SysRef.previewInsField.combating) {
    const mirror = new Mirror(renderer);
    renderer.render(mirror.root);
    const block: Change[][] = [];
    for (let i = 0; i < BLOCK; i++) {
      frames.ours.push(timed(() => advance(FRAME)));
      block.push(mirror.follow());
    }
    for (const changes of block) {
      const frame = () => {
        for (const change of changes) change();
        renderer.render(mirror.root);
      };
      frames.bare.push(timed(frame));
    }
    mirror.destroy();
    await new Promise((next) => setTimeout(next, 20));
  }
  return frames;
}

Object.assign(globalThis, { measureBattle });
